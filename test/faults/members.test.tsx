import { act } from '@testing-library/react-native';
import { type FaultApp, testFaults } from './faultTable';

const { store } = globalThis.standIn;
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
  stored: (variant) => Number(!memberOf(members[variant])),
  failureText: /^“(Cy Diaz|Dee Evans)” was not removed/,
  isRepeated: true,
});
