/*
 * Drives the member screens through the mounted app, by pressing and typing, against a simulated
 * server called `standIn`. The tests read and change its tables directly through `store`, so they
 * can compare what the screen says with what was really saved. Failures, refusals and held replies
 * are set up for requests that are yet to come, so they have to be in place before the press that
 * sends one.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { Contact, requestPermissionsAsync } from 'expo-contacts';
import { storage } from '@/api/storage';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';

// Replaces the phone's contacts for the whole suite. Access is refused unless a test grants it,
// and getAllDetails gives nothing until a test supplies people.
jest.mock('expo-contacts', () => ({
  ContactField: {},
  Contact: { getAllDetails: jest.fn() },
  requestPermissionsAsync: jest.fn(async () => ({ granted: false })),
}));

const { standIn } = globalThis;
const { store } = standIn;

/**
 * Mounts the app, as the given user or else the default one, and opens the list of members. The
 * helpers of the mounted app are passed on to the test.
 */
async function openMembers(as?: string) {
  const app = await mountApp({ as });
  const { press } = app;
  // Waits until the button is gone, so that the next step can't meet a dialog that is still
  // closing.
  const pressOk = async () => {
    await press('OK');
    await waitFor(() => expect(screen.queryByRole('button', { name: 'OK' })).toBeNull());
  };
  await app.open('teamMembers');
  return { ...app, pressOk };
}
/**
 * A member's own name wins; one without it is found by the name of the user account. Undefined
 * means there is no such row, which the tests use as proof of a removal.
 */
const memberCalled = (name: string) =>
  store.rows('members').find((member) => (member.name || store.get('users', member.userId)?.name) === name);
const names = () => screen.getAllByRole('heading').map((heading) => heading.children.join());

test('an administrator changes a member; what the server did not take is sent again', async () => {
  const { press, user } = await openMembers();
  // The user has a row above the groups and is filtered out of them, so the name may occur just
  // once.
  expect(screen.getAllByText('Ann Baker')).toHaveLength(1);
  await press(/Bob Cole/);
  await press('Edit');
  const number = await screen.findByLabelText('Number');
  await user.clear(number);
  // Four digits are typed but only three get in: further down, both the screen and the server have
  // 123.
  await user.type(number, '1234');
  standIn.refuseNext(/PUT .*teamMembers/, 503, { message: 'Back in a minute' });
  await press('SAVE');
  await screen.findByText('Back in a minute');
  // With the save refused, the screen shows 12 and not the typed 123, which appears only after the
  // retry.
  expect(screen.getByText('12')).toBeOnTheScreen();
  await press('Retry');
  await screen.findByText('123');
  // The position wasn't edited; it is checked to make sure that the save leaves other fields as
  // they were.
  expect(memberCalled('Bob Cole')).toMatchObject({ number: '123', position: 'Catcher' });
  expect(await screen.findByText('AVG')).toBeOnTheScreen();
});

test('nobody is removed before the team’s equipment has loaded, as they may own some', async () => {
  const { press, pressEnabled } = await openMembers();
  await press(/Kit Lopez/);
  // removeMember looks for an owner in the equipment that has been loaded. If loading failed, it
  // would find none and let an owner go, so the button has to stay disabled until the retry
  // succeeds.
  standIn.failNext(/GET .*equipments/, 'offline');
  await press('Edit');
  await screen.findByText('Network request failed');
  expect(screen.getByRole('button', { name: 'Remove Member from Your Team' })).toBeDisabled();
  await press('Retry');
  await pressEnabled('Remove Member from Your Team');
  await press('Delete Directly');
  await screen.findByText(/owns some of your team's equipments/);
});

test('whoever owns equipment stays; others leave, and may go on as followers', async () => {
  const { press, pressOk } = await openMembers();
  // Goes from the list through profile and editor to the question, and picks the answer that keeps
  // the person as a follower.
  const remove = async (name: RegExp) => {
    await press(name);
    await press('Edit');
    await press('Remove Member from Your Team');
    await press('Become a Follower and Remove');
  };
  await remove(/Kit Lopez/);
  await screen.findByText(/owns some of your team's equipments/);
  await pressOk();
  // The refusal leaves editor and profile open, so both have to be closed by hand before the next
  // member can be pressed.
  await press('Close');
  await press('Back');

  await remove(/Cy Diaz/);
  await pressOk();
  await waitFor(() => expect(screen.queryByText('Cy Diaz')).toBeNull());
  // A removal closes the editor and the profile beneath it, which leads straight back to the list.
  expect(names()).toContain('Team Members');
  expect(memberCalled('Cy Diaz')).toBeUndefined();
  // The member's row is gone, yet the choice to become a follower has left exactly one follower
  // with the same address.
  expect(store.where('followers', { email: 'cy@example.com' })).toHaveLength(1);
});

test('an administrator neither goes nor gives up the role without being told what a team without one lacks', async () => {
  const { press } = await openMembers();
  const { id } = memberCalled('Ann Baker')!;
  store.remove('equipments', { teamMemberId: id }); // whoever has some can't go
  await press(/Ann Baker/);
  await press('Edit');
  for (const button of [/^Role/, 'Member']) await press(button);
  // Saving has to wait until the row shows the new role; otherwise the old one might be sent and
  // no question asked.
  await screen.findByRole('button', { name: /^Role.*Member/ });
  await press('SAVE');
  // The warning follows the question after a blank line. A dot doesn't match line breaks, so `\s+`
  // has to bridge them. It also shows that the role held so far counts, not the one just chosen in
  // the form.
  await screen.findByText(/^Are you sure that Ann Baker should.*\s+Nobody can manage/);
  await press('Cancel');
  // Cancelling must keep the change from the server, and the editor stays open for the second
  // attempt, the removal.
  expect(store.get('members', id)).toMatchObject({ role: 'administrator' });
  for (const button of ['Remove Member from Your Team', 'Delete Directly']) await press(button);
  await screen.findByText(/remove Ann Baker from your team.*\s+Nobody can manage/);
});

// The store has a single place for the loaded member, which a reply or a link can fill with
// somebody else while an editor is open. The removal must still hit the member whose editor it is.
test.each(['a late reply', 'a link'])(
  '%s about another member does not change whom the editor removes',
  async (way) => {
    const { press, pressOk, actions, getState } = await openMembers();
    let release = () => {};
    if (way === 'a late reply') {
      await press(/Dee Evans/);
      await press('Edit');
      // Keeps back the reply to the first member's save, so that it arrives when the second one's
      // editor is already open.
      release = standIn.holdNext(/PUT .*teamMembers/);
      await press('SAVE');
      await press('Back');
    }
    await press(/Cy Diaz/);
    await press('Edit');
    await screen.findByLabelText('Nickname');
    if (way === 'a link') {
      // The link opens the other member's profile on top of the editor; going back uncovers the
      // editor again.
      const link = `zorpa://teams/${getState().currentTeam.id}/teamMembers/${memberCalled('Dee Evans')!.id}`;
      await act(async () => void actions.setInitialURL(link));
      await screen.findByText('dee@example.com');
      await press('Back');
    } else {
      // Forgets earlier requests, so that a match for `myteams` can only come from what follows
      // the release.
      standIn.calls.length = 0;
      release();
      await waitFor(() => expect(standIn.calls.join()).toMatch('myteams')); // a follow-up of the save
    }
    await press('Remove Member from Your Team');
    await press('Delete Directly');
    await screen.findByText(/remove Cy Diaz from your team/);
    await pressOk();
    await waitFor(() => expect(memberCalled('Cy Diaz')).toBeUndefined());
    // Checks the other half as well: the member who came in between must still be there.
    expect(memberCalled('Dee Evans')).toBeDefined();
  },
);

test('a profile shows its own member again after a link to another', async () => {
  const { press, actions, getState } = await openMembers();
  await press(/Cy Diaz/);
  const link = `zorpa://teams/${getState().currentTeam.id}/teamMembers/${memberCalled('Dee Evans')!.id}`;
  await act(async () => void actions.setInitialURL(link));
  // Waits until the other member's data are really on screen. Without this, going back could find
  // the first member's data untouched and prove nothing.
  await screen.findByText('dee@example.com');
  await press('Back');
  await screen.findByText('cy@example.com');
});

test('an editor that is opened during a save takes over what was saved', async () => {
  const { press, user } = await openMembers();
  // Pasting replaces the whole text of a field, whereas typing adds to its end.
  const replace = async (label: string, text: string) => user.paste(await screen.findByLabelText(label), text);
  await press(/Cy Diaz/);
  await press('Edit');
  await replace('Position', 'Umpire');
  // The save is still under way when the editor is opened again. It has to wait for the reply and
  // then start from the saved position, not from the one before.
  const release = standIn.holdNext(/PUT .*teamMembers/);
  await press('SAVE');
  await press('Edit');
  await screen.findByText('Saving…');
  release();
  await screen.findByDisplayValue('Umpire');
  await replace('Number', '44');
  await replace('Position', 'Umpire and coach');
  await press('SAVE');
  // Both fields come from the second save, so the wait for the first one has neither blocked nor
  // overwritten it.
  await waitFor(() => expect(memberCalled('Cy Diaz')).toMatchObject({ position: 'Umpire and coach', number: '44' }));
});

test('statistics that could not be loaded say so, and are never those of another player', async () => {
  // Has to happen before the app is mounted, so that it loads the team with this sport.
  store.update('teams', store.find('teams', { name: 'Alder Park Comets' })!, { sportId: 7 });
  const { press, getState } = await openMembers();
  await press(/Cy Diaz/);
  // The first player's statistics must have arrived before the second profile is opened; otherwise
  // there would be nothing that could wrongly be left over.
  await waitFor(() => expect(getState().teamMemberGeneralStats.loaded).toBe(true));
  await press('Back');
  standIn.failNext(/getTeamMemberGeneralStats/, 'offline');
  await press(/Dee Evans/);
  await screen.findByText('Network request failed');
  // After the failure the data are empty, not those of the player seen before.
  expect(getState().teamMemberGeneralStats.data).toEqual({});
  await press('Retry');
  await waitFor(() => expect(getState().teamMemberGeneralStats.loaded).toBe(true));
});

// The picker searches the same store entry that the list shows. In one case the user goes back
// while the search is still unanswered, so its late reply must not cut the list down; in the other
// the list is already cut down and has to be fetched anew.
test.each(['before', 'after'])(
  'the list is whole again if a picker over it has searched it, %s the reply',
  async (when) => {
    const { open, back, user } = await openMembers();
    await screen.findByText('Bob Cole');
    await open('selectPlayers');
    const field = await screen.findByLabelText(/Enter/);
    // Lets the picker's own loading finish first, so that the reply held next is the one to the
    // search.
    await untilQuiet();
    const answer = standIn.holdNext(/teamMembersByTypes/);
    await user.paste(field, 'Cy');
    if (when === 'after') {
      answer();
      // The missing row proves that the search result has reached the shared list before the
      // picker is left.
      await waitFor(() => expect(screen.queryByRole('button', { name: /Bob Cole/ })).toBeNull());
    }
    await back();
    answer();
    await untilQuiet();
    await screen.findByRole('button', { name: /Bob Cole/ });
  },
);

test('a picker’s search holds after a failure, a new member and a look at the whole team', async () => {
  const { open, back, press, user } = await openMembers();
  await open('selectPlayers');
  const field = await screen.findByLabelText(/Enter/);
  await untilQuiet();
  // Looks for the missing row only once requests have settled, as a late reply could still bring
  // back the whole team.
  const showsFound = async (name: RegExp) => {
    await screen.findByRole('button', { name });
    await untilQuiet();
    expect(screen.queryByRole('button', { name: /Bob Cole/ })).toBeNull();
  };
  standIn.failNext(/teamMembersByTypes/, 'offline');
  await user.paste(field, 'Cy');
  // Emptied after the failed search, so that the count below covers the retry alone: one request,
  // not two.
  standIn.calls.length = 0;
  await press('Retry');
  await showsFound(/Cy Diaz/);
  expect(standIn.calls.filter((call) => /teamMembersByTypes/.test(call))).toHaveLength(1);
  await press('Add');
  // The new nickname contains the text searched for, “Cy”, so the member belongs in the filtered
  // list as soon as it is saved.
  await user.type(await screen.findByLabelText('Nickname'), 'Cyril');
  await press('SAVE');
  await showsFound(/Cyril/);
  // The list of the team drops the query when it gets the focus and loads everybody. Back in the
  // picker, its own search has to be in force again.
  await open('teamMembers');
  await untilQuiet();
  await back();
  await showsFound(/Cyril/);
});

test('the list is still there after an event was saved over it', async () => {
  const { openModal, press } = await openMembers();
  await screen.findByText('Cy Diaz');
  await openModal('editEvent', { eventId: store.find('events', { title: 'Season picnic' })!.id });
  await press('SAVE');
  // The list lies beneath the editor, so the check has to wait until that has closed.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull());
  expect(screen.getByText('Cy Diaz')).toBeOnTheScreen();
});

// Covers what a user without the administrator's role gets to see: no button to add, no address
// and no editing of others, but their own editor with the row for leaving the team.
test('a member looks at others, changes themselves, and adds guests', async () => {
  const { press, user, open } = await openMembers('bob@example.com');
  expect(screen.queryByRole('button', { name: 'Add' })).toBeNull();
  await press(/Cy Diaz/);
  await screen.findByText('Member Type');
  expect(screen.queryByText('cy@example.com')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
  await press('Back');
  await press(/Bob Cole/);
  await press('Edit');
  await screen.findByText('Member has left your team');
  // The row for the role needs an administrator, even in one's own editor.
  expect(screen.queryByText('Role')).toBeNull();
  expect(screen.queryByRole('switch')).toBeNull();
  await press('Close');

  await open('guests');
  await screen.findByText('Rex Young');
  await press('Add');
  // Saves without a name on purpose. The editor has closed by the time the message appears, and
  // “Edit” opens it again with the field at fault marked.
  await press('SAVE');
  await screen.findByText('The member was not saved.');
  await press('Edit');
  expect(await screen.findByRole('alert')).toHaveTextContent('Please fill this in.');
  await user.type(await screen.findByLabelText('Nickname'), 'Gil');
  // A guest has no member type, so the editor leaves out that row.
  expect(screen.queryByText('Member Type')).toBeNull();
  await press('SAVE');
  await press(/Gil/);
  expect(memberCalled('Gil')).toMatchObject({ role: 'guest' });
});

test('a profile that could not be loaded never shows somebody else; a family and its members lead to each other', async () => {
  const { press, actions, getState } = await openMembers();
  await press(/Bob Cole/);
  await screen.findByText('bob@example.com');
  await press('Back');
  // The digits at the end limit the refusal to the request for a single member; the list's own
  // request doesn't match.
  standIn.refuseNext(/GET .*teamMembers\/\d+/, 503, { message: 'Closed' });
  await press(/Dee Evans/);
  await screen.findByText('Closed');
  // The profile opened before must not show through when the next one fails to load.
  expect(screen.queryByText('bob@example.com')).toBeNull();
  await press('Retry');
  await screen.findByText('dee@example.com');
  await press('Back');

  await press(/Ann Baker/);
  await press(/My Family/);
  // The lookahead skips a button whose label starts with “Delete” and also contains the name;
  // pressing that one would remove the relative.
  await press(/^(?!Delete).*Theo Baker/);
  await screen.findByText('77');
  // One profile is on the stack although two were visited, so a single “Back” leads to the list.
  expect(getState().route.names).toEqual(['feed', 'teamMembers', 'memberProfile']);
  await press('Back');

  await press(/Ann Baker/);
  await press(/My Family/);
  standIn.failNext(/DELETE .*myFamilyMembers/, 'offline', /DELETE .*myFamilyMembers/);
  await act(() => actions.deleteMyFamilyMember(getState().myFamilyMembers.data[0]!));
  await screen.findByText('“Theo Baker” was not deleted from your family.');
  await press('Add');
  await press('Add New Member');
  // An editor opened from the family must not ask whether the new member belongs to it.
  expect(screen.queryByText('Is your family?')).toBeNull();
});

test('whom a late "Retry" has added to the family is no longer offered in the list that is open again', async () => {
  const { open, press } = await openMembers();
  await open('addMyFamilyMembers');
  await press(/Bob Cole/);
  // Two requests are refused, each by a call of its own.
  for (let i = 0; i < 2; i++) standIn.refuseNext(/POST .*myFamilyMembers/, 503);
  await press('DONE');
  await open('addMyFamilyMembers');
  await press(/Dee Evans/);
  // The message about the first attempt has outlived its screen. Its retry succeeds while the list
  // is open a second time with another person already chosen.
  await press('Retry');
  await waitFor(() => expect(screen.queryByRole('button', { name: /Bob Cole/ })).toBeNull());
  // The list loses the person just added but must keep the new choice.
  expect(screen.getByRole('button', { name: /Dee Evans/ })).toBeSelected();
});

test('whoever pulls down a list that can’t be loaded again is told', async () => {
  const app = await mountApp();
  await app.open('familyMembers', {});
  let list = await screen.findByText('Theo Baker');
  // The text is found deep inside the list, so this climbs to the nearest parent that carries the
  // refresh control, whose handler is then called directly.
  while (!list.props.refreshControl) list = list.parent!;
  const reconnect = standIn.cutLine();
  await act(async () => list.props.refreshControl.props.onRefresh());
  expect(await screen.findByRole('button', { name: 'Retry' })).toBeOnTheScreen();
  // A failed refresh keeps the rows that were loaded before.
  expect(screen.getByText('Theo Baker')).toBeOnTheScreen();
  // Restores the connection, which would otherwise stay cut after the test.
  reconnect();
});

test('people are invited by their addresses, also where the phone tells none', async () => {
  const { press, pressOk, user } = await openMembers();
  await press('Add');
  await press('Invite from Contacts');
  expect(screen.getByText(/registered as a member of the team Alder Park Comets/)).toBeOnTheScreen();
  await pressOk();
  await screen.findByText(/Please enable your contacts access/);
  await press('Invite by Email');
  const fields = await screen.findAllByLabelText('Email');
  expect(fields).toHaveLength(3);
  // There is nothing to confirm while the fields are empty.
  expect(screen.queryByRole('button', { name: 'DONE' })).toBeNull();
  await user.type(fields[0]!, 'nobody');
  await user.type(fields[2]!, 'zoe@example.com');
  // Text in the last of the three fields adds a fourth, so there is room for one more address.
  expect(await screen.findAllByLabelText('Email')).toHaveLength(4);
  await press('DONE');
  await screen.findByText('Not an e-mail address: nobody');
  // One wrong address holds back all of them, including the valid one in the third field.
  expect(store.rows('invitations')).toEqual([]);
  await user.type(fields[0]!, '@example.com');
  await press('DONE');
  await screen.findByText('Invitations sent: 2');
  expect(names()).toEqual(['Invite or Add Team Members']);
  expect(store.rows('invitations')).toMatchObject([{ email: 'nobody@example.com' }, { email: 'zoe@example.com' }]);
});

test('the phone is asked for its people only when the user wants to choose among them', async () => {
  const people = ['Amy Ash', 'Ben Birch', 'Cleo Cedar'].map((name) => {
    const [givenName, familyName] = name.split(' ');
    return { givenName, familyName, emails: [{ address: `${givenName}@example.com` }] };
  });
  jest.mocked(Contact.getAllDetails).mockResolvedValue(people);
  const { back, press, pressOk, user } = await openMembers();
  // Drops calls counted earlier but keeps the mock's answer, so the check below sees only what
  // opening this screen causes.
  jest.mocked(requestPermissionsAsync).mockClear();
  await press('Add');
  await press('Invite from Contacts');
  expect(requestPermissionsAsync).not.toHaveBeenCalled();
  jest.mocked(requestPermissionsAsync).mockResolvedValueOnce({ granted: true } as never);
  await pressOk();
  await press(/Ash Amy/);
  await press('Search');
  // The capitals show that case doesn't matter to the search. It hides the first person chosen,
  // who must nevertheless remain chosen: two invitations are sent in the end.
  await user.type(await screen.findByPlaceholderText('Search'), 'CEDAR');
  expect(screen.queryByText('Ash Amy')).toBeNull();
  await press(/Cedar Cleo/);
  await back();
  await press('Continue');
  // Leaving the picker and coming back keeps the text of the search.
  expect(await screen.findByPlaceholderText('Search')).toHaveDisplayValue('CEDAR');
  const release = standIn.holdNext(/PUT .*teamMembers$/);
  await press('DONE');
  await press('Back');
  release();
  await screen.findByText('Invitations sent: 2'); // also after the methods screen was left
  expect(store.rows('invitations')).toMatchObject([{ email: 'amy@example.com' }, { email: 'cleo@example.com' }]);
});

test('whoever leaves their only team finds the way to another, and nothing of the old one', async () => {
  const { press, pressOk, getState } = await openMembers('cy@example.com');
  await press(/Cy Diaz/);
  await press('Edit');
  await press('Member has left your team');
  await press('Delete Directly');
  await pressOk();
  await screen.findByText('Create or Search Teams');
  await screen.findByText('You are no longer in the team “Alder Park Comets”.');
  // The message names the old team, so it has to go before the whole screen is searched for that
  // name.
  await press('Dismiss');
  const { currentTeam, teamMembers, posts } = getState();
  // The team, its members and its posts have to be cleared from the store too, not just from view.
  expect([currentTeam, teamMembers.loaded, posts.data]).toEqual([{}, false, []]);
  expect(JSON.stringify(screen.toJSON())).not.toMatch('Alder Park');
});

test('what a member without an account is, is explained once', async () => {
  // Makes sure the introduction counts as not yet seen, whatever has run before.
  await storage.delete('CREATE_TEAM_MEMBER_INTRODUCTION_VIEWED');
  const { press, user } = await openMembers();
  await press('Add');
  await press('Add Member without Invitation');
  await press('Next');
  await press('Done');
  await press('Close');
  // The second time, the field for the nickname comes without “Next” and “Done”.
  await press('Add Member without Invitation');
  await user.type(await screen.findByLabelText('Nickname'), 'Zed');
  await press('SAVE');
  await press(/Zed/);
  // A `userId` of 0 marks a member without an account.
  expect(memberCalled('Zed')).toMatchObject({ userId: 0, role: 'member' });
});

test('a member whose registration lost its reply is not registered twice', async () => {
  // Marks the introduction as seen, so that the editor opens directly.
  await storage.save('CREATE_TEAM_MEMBER_INTRODUCTION_VIEWED', 1);
  const { open, user, press } = await mountApp();
  await open('selectAddingTeamMembersMethods'); // from the menu, where no list of members has loaded
  await press('Add Member without Invitation');
  await user.type(await screen.findByLabelText('Nickname'), 'Zed');
  // The server does register the member, but the app never gets the reply. To the app this looks
  // like a failure, so a plain second attempt would create a duplicate.
  standIn.failNext(/POST .*teamMembers$/, 'replyLost', /GET .*teamMembers/);
  await press('SAVE');
  await press('Retry');
  await waitFor(() => expect(screen.queryByText(/“Zed” was not saved/)).toBeNull());
  expect(store.where('members', { name: 'Zed' })).toHaveLength(1);
});

test.each(['somebody new', 'a former member'])(
  'a request of %s that another administrator has refused first leaves nothing to go on with',
  async (who) => {
    const { press, pressOk, open, back } = await openMembers();
    await open('teamMemberApplications');
    await press(/Pat Quinn/);
    const { id, teamId, userId } = store.rows('applications')[0]!;
    // The former member still has a row, marked by `leftAt`, so the server already knows this
    // person when the request is answered.
    if (who === 'a former member') store.add('members', { teamId, userId, leftAt: new Date().toISOString() });
    await screen.findByText('pat@example.com');
    // Sent past the app, which therefore still shows the request as open. It must come after the
    // details have loaded, or the app would learn of the refusal too early.
    await standIn.as('lee@example.com', 'GET', `teams/${teamId}/teamMemberApplications/${id}/disapprove`);
    await press('Approve');
    await pressOk();
    await screen.findByText('This request has already been answered.');
    await back();
    await screen.findByText('You have no applications');
    // With the request refused, no next step may be offered, not even for somebody who was in the
    // team before.
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  },
);

test('a request to join that turns out to be answered when it is opened leaves the list', async () => {
  const { press, open, back } = await openMembers();
  await open('teamMemberApplications');
  await press(/Pat Quinn/);
  await screen.findByText('pat@example.com');
  await back();
  // An ordinary look at a request must leave it in the list; only the second visit finds it gone.
  await screen.findByRole('button', { name: /Pat Quinn/ });
  // Empties the table behind the app's back; the list on screen still has the row from before.
  store.remove('applications', {});
  await press(/Pat Quinn/);
  await screen.findByText('The requested resource is not available.');
  await back();
  await screen.findByText('You have no applications');
});

test('an administrator lets somebody in, who then sees the team', async () => {
  const { press, pressOk, open } = await openMembers();
  await open('teamMemberApplications');
  await press(/Pat Quinn/);
  standIn.refuseNext(/approve/, 400, { message: 'Not now' });
  // The first round is refused and the second goes through, so a refusal must leave the request
  // open for another try.
  for (const said of ['Not now', 'Approved application from Pat Quinn']) {
    await press('Approve');
    await pressOk();
    await screen.findByText(said);
  }
  await screen.findByText('You have no applications');
  // Asks the server as the new member, which proves that they can now reach the team, not merely
  // that the request has left the list.
  expect(await standIn.as('pat@example.com', 'GET', 'myteams')).toMatchObject([{ name: 'Alder Park Comets' }]);
});

// An administrator can enter an address for a member without an account. A malformed one is
// reported and no invitation is stored.
test('nobody is invited to what isn’t an address', async () => {
  const { openModal, press, user } = await openMembers();
  await openModal('editTeamMember', { teamMemberId: memberCalled('Theo Baker')!.id });
  await user.type(await screen.findByLabelText('Email'), 'theo example');
  await press('SAVE');
  await screen.findByText('Not an e-mail address: theo example');
  expect(store.rows('invitations')).toEqual([]);
});
