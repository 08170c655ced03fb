import { addAlbumFiles } from '../../test/album';
import { signedIn } from '../../test/signedIn';
import type { AppStore } from '.';

const { standIn } = globalThis;
const { store: stored } = standIn;
const toPerson = (email: string) => ({ email, name: email });
const people = [toPerson('x@example.com'), toPerson('y@example.com')] as const;
/**
 * Returns a function, so the rows are read when the test ends and not when the table of cases is
 * built.
 */
const emailsIn = (table: 'followers' | 'followerCandidates') => () => stored.rows(table).map(({ email }) => email);

interface Case {
  call: RegExp;
  /** It is sent once more by itself. */
  isRepeated?: boolean;
  /** Saves two things at once, and returns what changes the first of them later. */
  save: (store: AppStore) => Promise<() => unknown>;
  find: () => readonly unknown[];
  expected: readonly unknown[];
}
const cases: Record<string, Case> = {
  'members who are added to the family': {
    call: /POST .*myFamilyMembers/,
    isRepeated: true,
    // Starts without families, so the one row expected at the end can only come from the retry:
    // two players are added, and the first is deleted again before it.
    async save({ actions, getState }) {
      stored.remove('families', {});
      await actions.fetchTeamMembersWithoutMyFamily();
      const { player } = getState().teamMembersWithoutMyFamily.data;
      for (const row of [0, 1]) actions.selectTeamMemberWithoutMyFamily(row, 'player');
      await actions.addMyFamilyMembers();
      return () => actions.deleteMyFamilyMember(player![0]!);
    },
    find: () => stored.rows('families'),
    expected: [expect.anything()],
  },
  'photos that are linked to an event': {
    call: /updateFiles/,
    isRepeated: true,
    async save({ actions, getState }) {
      addAlbumFiles(2);
      await actions.fetchAlbumFiles();
      const { data } = getState().albumFiles;
      // Both files are first linked to event 0, then the first file alone to event 1. A retry that
      // sent everything again would give [0, 0] instead of the expected [1, 0].
      const link = (files: typeof data, event: number) => {
        actions.clearUpdateAlbumFiles();
        actions.selectAlbumFiles(files);
        actions.change('searchEvents.selectedEvent', { id: stored.rows('events')[event]!.id } as never);
        return actions.updateAlbumFiles();
      };
      await link(data, 0);
      return () => link(data.slice(0, 1), 1);
    },
    find: () =>
      stored.rows('albumFiles').map(({ eventId }) => stored.rows('events').findIndex(({ id }) => id === eventId)),
    expected: [1, 0],
  },
  'people who are invited': {
    call: /inviteFollowers/,
    async save({ actions }) {
      await actions.inviteFollowers(people);
      return () => actions.cancelFollowerInvitation(people[0]);
    },
    find: emailsIn('followerCandidates'),
    expected: [people[1].email],
  },
  'people who are invited by typed addresses': {
    call: /PUT .*followers/,
    async save({ actions }) {
      actions.change(
        'followers.formData',
        people.map(({ email }) => ({ email, id: email })),
      );
      await actions.updateFollowers();
      return () => actions.cancelFollowerInvitation(people[0]);
    },
    find: emailsIn('followers'),
    expected: [people[1].email],
  },
  'people who are suggested as followers': {
    call: /createFollowers/,
    isRepeated: true,
    async save({ actions }) {
      const { id: teamId } = stored.rows('teams')[0]!;
      for (const person of people) stored.add('followerCandidates', { ...person, teamId, kind: 'suggestion' });
      standIn.failNext(/createFollowers/, 'offline'); // it is sent again by itself
      await actions.createFollowers(people);
      return () => actions.rejectSuggestedFollower(people[0]);
    },
    find: emailsIn('followers'),
    expected: [people[1].email],
  },
};

test.each(Object.entries(cases))('a late "Retry" of %s leaves alone what was changed since', async (_, it) => {
  const store = await signedIn();
  const retries: (() => unknown)[] = [];
  // Subscribes before the save, as the failure is reported while that runs.
  store.requests.failures.subscribe(({ retry }) => void retries.push(retry));
  // A call that is repeated by itself must fail twice before a retry is offered, any other call
  // once.
  for (let i = it.isRepeated ? 2 : 1; i; i--) standIn.failNext(it.call, 'offline');
  const change = await it.save(store);
  await change();
  await retries[0]!();
  expect(it.find()).toEqual(it.expected);
});
