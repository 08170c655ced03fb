import { settled, signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;
/**
 * Counts the matching requests so far, which shows whether a doubled call was sent once.
 */
const asked = (call: RegExp) => standIn.calls.filter((one) => call.test(one)).length;

test('chosen players keep their order, and outlive a reload', async () => {
  const { actions, getState } = await signedIn();
  await actions.fetchTeamMembers();
  const players = () => getState().teamMembers.players.map(({ userName }) => userName);
  // Counts the selected rows of all groups, coaches included, whereas `players` holds chosen
  // players only.
  const marked = () =>
    Object.values(getState().teamMembers.data)
      .flat()
      .filter(({ selected }) => selected).length;
  actions.selectTeamMember(2, 'player');
  actions.selectTeamMember(0, 'player');
  actions.selectTeamMember(0, 'coach');
  // Two players and one coach are marked, but the coach doesn't enter `players`.
  expect([players().length, marked()]).toEqual([2, 3]);
  const [first, second] = getState().teamMembers.players;
  // The search leaves no marked row in the list, so the chosen players must be kept apart from the
  // rows to survive it.
  await actions.searchTeamMembers('nobody & nothing');
  expect([players().length, marked()]).toEqual([2, 0]);
  await actions.fetchTeamMembers();
  // The reload marks the two players again from `players`. The coach's mark is gone, hence 2 and
  // not 3.
  expect([players(), marked()]).toEqual([[first?.userName, second?.userName], 2]);
  actions.unselectTeamMember(first!.id, 'player');
  // Unselecting twice must not work as a toggle, or the player would be chosen again.
  actions.unselectTeamMember(first!.id, 'player');
  expect([players(), marked()]).toEqual([[second?.userName], 1]);
});

test('somebody is registered once, with the picture, and the lists follow', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  await Promise.all([actions.fetchTeamMembers(), actions.fetchMyFamilyMembers()]);
  // Read before the member is created, as the count is expected to grow by exactly one.
  const { membersCount } = getState().currentTeam;
  actions.change('teamMember.formData', { ...getState().teamMember.formData, userName: 'Zoe', isMyFamily: true });
  actions.readFile({ path: 'data:image/png;base64,aGk=', filename: 'zoe.png', mime: 'image/png' });
  // Both calls start before either has a reply, as with a double tap, and only one POST may leave.
  await Promise.all([actions.createTeamMember(), actions.createTeamMember()]);
  await settled(store);
  expect(asked(/POST .*teamMembers/)).toBe(1);
  expect(getState()).toMatchObject({
    teamMember: { created: true, data: { name: 'Zoe', profileImage: expect.stringContaining('http') } },
    files: { data: [] },
    currentTeam: { membersCount: membersCount! + 1 },
  });
  expect(getState().teamMembers.data.player.map(({ userName }) => userName)).toContain('Zoe');
  expect(getState().myFamilyMembers.data.map(({ userName }) => userName)).toContain('Zoe');

  // The created record has its picture as plain text, while a row of `players` needs an object
  // with `Valid`, so the action has to convert it.
  actions.selectPlayerAfterCreated(getState().teamMember.data as never);
  expect(getState().teamMembers.players).toMatchObject([{ userName: 'Zoe', userProfileImage: { Valid: true } }]);
});

test('a member is edited, and what failed stays in the form', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  // There is no member 0: the read ends with a 404 and mustn't stay in the loading state.
  await actions.fetchTeamMember(0);
  expect(getState().teamMember).toMatchObject({ loading: false, error: { code: 404 } });
  await actions.fetchTeamMembers();
  const bob = getState().teamMembers.data.player.find(({ userName }) => userName === 'Bob Cole')!;
  await actions.fetchTeamMember(bob.id);
  actions.setTeamMemberFormData(bob.id);
  actions.change('teamMember.formData.number', '99');
  // Only the next PUT is refused, so the same update succeeds when it is called again below.
  standIn.refuseNext(/PUT .*teamMembers/, 503);
  await actions.updateTeamMember(bob.id);
  // After the failure the form still has 99 and the record still has 12: the input isn't lost, and
  // nothing looks saved that wasn't.
  expect(getState().teamMember).toMatchObject({
    error: { code: 503 },
    formData: { number: '99' },
    data: { number: '12' },
  });
  await actions.updateTeamMember(bob.id);
  expect(getState().teamMember).toMatchObject({ updated: true, data: { number: '99' } });
  await actions.deleteTeamMember(bob, true);
  expect(getState().teamMembers.data.player.map(({ userName }) => userName)).not.toContain('Bob Cole');
});

test('a save without a typed e-mail address keeps the one that the member has', async () => {
  const { actions } = await signedIn();
  const { id } = standIn.store.find('members', { name: 'Theo Baker' })!;
  await actions.fetchTeamMember(id);
  actions.setTeamMemberFormData(id);
  actions.change('teamMember.formData.email', 'theo@example.com');
  await actions.updateTeamMember(id);
  // Only the number is typed for the second save, and the stored row must still have the address
  // from the first.
  actions.change('teamMember.formData.number', '5');
  await actions.updateTeamMember(id);
  expect(standIn.store.get('members', id)).toMatchObject({ number: '5', email: 'theo@example.com' });
});

test('a member who has left keeps what somebody else has written about them', async () => {
  const { actions, getState } = await signedIn();
  const { id } = standIn.store.find('members', { name: 'Theo Baker' })!;
  await actions.fetchTeamMember(id);
  // The store still holds the record without this text, so a save that sent the whole held record
  // would wipe it out.
  standIn.store.update('members', standIn.store.get('members', id)!, { bio: 'Our best catcher' });
  await actions.teamMemberHasLeft(getState().teamMember.data, false);
  // The time of leaving is stored in UTC, as its final Z shows.
  expect(standIn.store.get('members', id)).toMatchObject({
    bio: 'Our best catcher',
    leftAt: expect.stringMatching(/Z$/),
  });
});

test('whoever leaves their only team has none', async () => {
  const store = await signedIn('bob@example.com');
  const { actions, getState } = store;
  await actions.fetchTeamMemberByUserId(getState().auth.user!.id);
  await actions.teamMemberHasLeft(getState().teamMember.data, false);
  await settled(store);
  expect(getState()).toMatchObject({
    currentTeam: {},
    myTeams: { data: [] },
    recentActiveTeams: { data: [] },
    posts: { data: [] },
    teamMemberApplication: { error: { code: 404 } },
  });
  // An empty object in `toMatchObject` matches any object, so the missing id needs a check of its
  // own.
  expect(getState().currentTeam.id).toBeUndefined();
});

test.each(['deleteTeamMember', 'teamMemberHasLeft'] as const)(
  '%s: whoever has left isn’t told the opposite because the first reply was lost',
  async (leave) => {
    const { actions, getState, requests } = await signedIn('bob@example.com');
    await actions.fetchTeamMemberByUserId(getState().auth.user!.id);
    // The pattern takes either verb, so that it fits both ways of leaving. The lost reply must end
    // in success, with no failure left open for the user.
    standIn.failNext(/(DELETE|PUT) .*teamMembers/, 'replyLost');
    expect(await actions[leave](getState().teamMember.data, false)).toMatchObject({ ok: true });
    expect(requests.openFailures.size).toBe(0);
  },
);

test('a member whom somebody else has removed can still be marked as having left', async () => {
  const { actions, getState } = await signedIn();
  const { id } = standIn.store.find('members', { name: 'Theo Baker' })!;
  await actions.fetchTeamMember(id);
  // The row disappears on the server only; the store still holds the member and tries to save the
  // departure.
  standIn.store.remove('members', { id });
  expect(await actions.teamMemberHasLeft(getState().teamMember.data, false)).toMatchObject({ ok: true });
  expect(getState().teamMember.updating).toBe(false);
});

test('the chosen members join the family, also after a failed reload, and leave it', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  await actions.fetchTeamMembersWithoutMyFamily();
  actions.selectTeamMemberWithoutMyFamily(0, 'player');
  actions.selectTeamMemberWithoutMyFamily(0, 'coach');
  // `addMyFamilyMembers` takes its ids from the selected rows of this list, so a reload that fails
  // must leave the rows and their marks in place.
  standIn.failNext(/GET .*WithoutMyFamily/, 'offline');
  await actions.fetchTeamMembersWithoutMyFamily();
  await actions.fetchMyFamilyMembers();
  const { length } = getState().myFamilyMembers.data;
  await actions.addMyFamilyMembers();
  // One player and one coach were chosen, which makes two more. The deletion below takes one away,
  // so `length + 1` remain.
  expect(getState().myFamilyMembers.data).toHaveLength(length + 2);
  await actions.deleteMyFamilyMember(getState().myFamilyMembers.data[0]!);
  await settled(store);
  // `{ length }` compares the size of the list alone, and the count in the current team has to
  // agree with it.
  expect(getState()).toMatchObject({
    myFamilyMembers: { data: { length: length + 1 } },
    currentTeam: { familyMembersCount: length + 1 },
  });
});

test('a user asks to join, asks whether it worked, and is in once somebody has approved', async () => {
  // With no applications on the server, signing in finds none for this user, hence the 404 below.
  standIn.store.remove('applications', {});
  const { actions, getState } = await signedIn('pat@example.com');
  expect(getState().teamMemberApplication).toMatchObject({ loaded: false, error: { code: 404 } });
  const [comets] = standIn.store.rows('teams');
  await Promise.all([actions.createTeamMemberApplication(comets!), actions.createTeamMemberApplication(comets!)]);
  expect(asked(/POST .*Applications/)).toBe(1);
  expect(getState().teamMemberApplication.created).toBe(true);
  // This value tells the next load of the user's teams that they are asking about their
  // application. The load resets it, and sets `notConfirmed` while there is still no team.
  actions.change('teamMemberApplication.from', 'applicationConfirm');
  await actions.fetchMyTeams();
  expect(getState().teamMemberApplication).toMatchObject({ from: '', notConfirmed: true });

  // A second store plays the member who approves, while the applicant's store keeps its state.
  const ann = await signedIn();
  await ann.actions.fetchTeamMemberApplications();
  await ann.actions.fetchTeamMemberApplicationByUserId(ann.getState().teamMemberApplications.data[0]!.id);
  await ann.actions.approveTeamMemberApplication(ann.getState().teamMemberApplication.data);
  await settled(ann);
  expect(ann.getState()).toMatchObject({
    teamMemberApplication: { loaded: false },
    teamMemberApplications: { data: [] },
  });

  standIn.signIn('pat@example.com');
  actions.change('teamMemberApplication.from', 'applicationConfirm');
  await actions.fetchMyTeams();
  expect(getState()).toMatchObject({ currentTeam: { id: comets!.id }, coachmarks: { isCoachMarks: true } });
});

// Success means that the application ended the way the user wanted, whoever brought that about.
// Once it has been refused, disapproving succeeds and approving doesn't; once it has been
// approved, it is the other way round.
test.each([
  ['approve', 'refused by a colleague', false],
  ['disapprove', 'refused by a colleague', true],
  ['approve', 'approved, but the reply was lost', true],
  ['disapprove', 'approved, but the reply was lost', false],
] as const)('to %s an application that was %s: success %s', async (answer, before, isTrue) => {
  const { actions, getState } = await signedIn();
  await actions.fetchTeamMemberApplication(standIn.store.rows('applications')[0]!.id);
  const application = getState().teamMemberApplication.data;
  // A missing application is how a colleague's refusal looks from here.
  if (before === 'refused by a colleague') standIn.store.remove('applications', {});
  else {
    // The approval takes effect although its reply is lost, so the call under test meets an
    // application that is already approved.
    standIn.failNext(/approve/, 'replyLost');
    expect(await actions.approveTeamMemberApplication(application)).toMatchObject({ ok: true });
  }
  const { ok } = await actions[`${answer}TeamMemberApplication`](application);
  expect(ok).toBe(isTrue);
});

test('a notification switch that could not be saved goes back', async () => {
  const { actions, getState } = await signedIn();
  // The switch moves first and the save follows, so a failed save has something to take back.
  actions.change('notificationSetting.allEmail', false);
  await actions.updateEmailNotification(false);
  expect(getState()).toMatchObject({
    currentTeam: { emailNotification: false },
    notificationSetting: { allEmail: false },
  });
  standIn.refuseNext(/emailNotification/, 422);
  actions.change('notificationSetting.allEmail', true);
  await actions.updateEmailNotification(true);
  // The switch returns to false, the value last saved, and doesn't keep the true set just before.
  expect(getState().notificationSetting.allEmail).toBe(false);
});
