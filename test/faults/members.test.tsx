/*
 * Runs the shared fault table against three changes to a team's members, then walks by hand
 * through a picture whose save fails while its editor is open a second time. Each testFaults entry
 * names the request to disturb, has prepare go up to the last button and return its name, and
 * counts the result straight from the store. The variant selects one of two names or values.
 */
import { act, screen } from '@testing-library/react-native';
import { type FaultApp, openApp, testFaults, untilQuiet } from './faultTable';

const { store } = globalThis.standIn;
/**
 * The user has to exist, but the member may be missing, which the removal test relies on.
 */
const memberOf = (name: string) => store.find('members', { userId: store.find('users', { name })!.id });
const members = ['Cy Diaz', 'Dee Evans'] as const;

async function openEditor({ actions, open, press }: FaultApp, name: string) {
  await act(() => actions.fetchTeamMembers());
  await open('teamMembers');
  await press(new RegExp(`^${name}`));
  await press('Edit');
}

const guests = ['Gil', 'Hal'] as const;
testFaults('a new guest', {
  call: /POST .*\/teamMembers$/,
  lookUp: /GET .*teamMembersAndGuestsByTypes/,
  async prepare({ actions, open, press, type }, variant) {
    await act(() => actions.fetchGuests());
    await open('guests');
    await press('Add');
    await type('Nickname', guests[variant]);
    return 'SAVE';
  },
  stored: (variant) => store.where('members', { name: guests[variant], role: 'guest' }).length,
  failureText: /^The member “(Gil|Hal)” was not saved/,
  field: { name: 'name', value: guests[0] },
});

const positions = ['Umpire', 'Mascot'] as const;
testFaults('an edited member', {
  call: /PUT .*\/teamMembers\/\d+$/,
  lookUp: /GET .*\/teamMembers\/\d+/,
  async prepare(app, variant) {
    await openEditor(app, members[variant]);
    await app.type('Position', positions[variant]);
    return 'SAVE';
  },
  stored: (variant) => Number(memberOf(members[variant])?.position === positions[variant]),
  failureText: /^The member “(Cy Diaz|Dee Evans)” was not saved/,
  field: { name: 'position', value: positions[0] },
});

testFaults('a removed member', {
  call: /DELETE .*\/teamMembers\/\d+/,
  async prepare(app, variant) {
    await openEditor(app, members[variant]);
    await app.press('Remove Member from Your Team');
    await app.press('Delete Directly');
    return 'OK';
  },
  // A missing member gives 1 and a present one 0, so a removal is counted like an added row.
  stored: (variant) => Number(!memberOf(members[variant])),
  failureText: /^“(Cy Diaz|Dee Evans)” was not removed/,
  isRepeated: true,
});

test('a picture that could not be sent is saved by the editor that was opened again meanwhile', async () => {
  const { standIn } = globalThis;
  const app = await openApp();
  const teamMemberId = memberOf(members[0])!.id;
  const open = async () => {
    await app.openModal('editTeamMember', { teamMemberId });
    await untilQuiet();
  };
  await open();
  await act(() => app.actions.readFile({ path: 'data:image/png;base64,AA==', filename: 'cy.png', mime: 'image/png' }));
  standIn.failNext(/PUT .*teamMembers/, 'offline');
  // Keeps the failing PUT unanswered until the editor has been opened again.
  const release = standIn.holdNext(/PUT .*teamMembers/);
  await app.press('SAVE');
  await open();
  await act(async () => release());
  await untilQuiet();
  // This save comes from the second editor, yet it has to bring along the picture chosen in the
  // first.
  await app.press('SAVE');
  await untilQuiet();
  expect(memberOf(members[0])!.profileImage).toMatch(/cy\.png$/);
  expect(screen.queryByText('Retry')).toBeNull();
});
