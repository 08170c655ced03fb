// A new record was stored, but no reply came. The user corrects its form and saves it again, on a network that fails once
// more.
import dayjs from 'dayjs';
import { blankPost } from '@/store/feed/postForm';
import type { FormPath } from '@/store/kit/types';
import type { Table } from '../../standin/tables';
import { signedIn } from '../signedIn';

const { standIn } = globalThis;
const { store } = standIn;

type App = Awaited<ReturnType<typeof signedIn>>;
/**
 * One kind of record: where it is stored, which form field is corrected, and how it is saved.
 */
interface Correction {
  table: Table;
  /** The form's field for the name, and how the server calls it. */
  field: FormPath;
  /**
   * Needed only where the two names differ. Otherwise the last part of `field` is taken, so
   * 'season.data.name' gives 'name'.
   */
  column?: string;
  /**
   * Runs once, before the known ids are noted, so what it loads or fills in serves all four saves.
   */
  prepare?: (app: App) => unknown;
  create: (app: App) => Promise<unknown>;
}

const corrections: Record<string, Correction> = {
  season: {
    table: 'seasons',
    field: 'season.data.name',
    prepare: ({ actions }) => actions.fetchSeasons(),
    create: ({ actions }) => actions.createSeason(),
  },
  tournament: {
    table: 'tournaments',
    field: 'tournament.data.name',
    prepare: ({ actions }) => actions.fetchTournaments(),
    create: ({ actions }) => actions.createTournament(),
  },
  opponent: {
    table: 'opponents',
    field: 'opponent.data.name',
    prepare: ({ actions }) => actions.fetchOpponents(),
    create: ({ actions }) => actions.createOpponent(),
  },
  place: {
    table: 'locations',
    field: 'location.data.name',
    prepare: ({ actions }) => actions.fetchLocations(),
    create: ({ actions }) => actions.createLocation(),
  },
  'item of equipment': {
    table: 'equipments',
    field: 'equipment.formData.name',
    prepare: ({ actions }) => actions.fetchEquipments(),
    create: ({ actions }) => actions.createEquipment(),
  },
  member: {
    table: 'members',
    field: 'teamMember.formData.userName',
    column: 'name',
    async prepare({ actions }) {
      actions.clearTeamMemberFormData();
      await actions.fetchTeamMembers();
    },
    create: ({ actions }) => actions.createTeamMember(),
  },
  'opponent’s player': {
    table: 'opponentMembers',
    field: 'opponentMember.data.name',
    // A player belongs to an opponent, so the first stored one is taken and its id goes into the
    // form.
    async prepare({ actions }) {
      const { id } = store.rows('opponents')[0]!;
      await actions.fetchOpponentMembers(id);
      actions.change('opponentMember.data.opponentId', id);
    },
    create: ({ actions }) => actions.createOpponentMember(),
  },
  team: { table: 'teams', field: 'team.data.name', create: ({ actions }) => actions.createTeam() },
  post: { table: 'posts', field: 'post.formData.title', create: ({ actions }) => actions.createPost() },
  poll: {
    table: 'posts',
    field: 'post.formData.title',
    // Posts and polls share a form and a table. The type and a first choice make this one a poll.
    prepare({ actions }) {
      actions.change('post.formData.postType', 'poll');
      actions.change('post.formData.choices[0].title.String', 'Navy');
    },
    create: ({ actions }) => actions.createPost(),
  },
};

// Four saves of one form: two are stored but get no reply, the third doesn't arrive, and the last
// goes through. Each has a new name except where noted in the list, and only the last name may
// remain.
test.each(Object.entries(corrections))('a new %s is stored once, as corrected', async (_, row) => {
  const { table, field, column = field.split('.').at(-1)!, prepare, create } = row;
  const app = await signedIn();
  await prepare?.(app);
  // Demo rows are in the table already, so new ones are told by their ids.
  const known = new Set(store.rows(table).map(({ id }) => id));
  for (const [name, fault, ...lookUps] of [
    ['Ridge', 'replyLost', /GET/],
    ['Ridgeway', 'replyLost', /GET/],
    ['Ridgeway Park', 'offline'],
  ] as const) {
    app.actions.change(field, name);
    // A save after the first may be sent as a POST or a PUT, so the fault fits both. The further
    // pattern makes the look-up after a lost reply fail too; otherwise the app could find the
    // record at once.
    standIn.failNext(/^(POST|PUT) /, fault, ...lookUps);
    await create(app);
  }
  app.actions.change(field, 'Ridgeway Hill');
  expect(await create(app)).toMatchObject({ ok: true });
  // The list must have exactly one entry: a second would be a double, and another name a lost
  // correction.
  expect(store.rows(table).filter(({ id }) => !known.has(id))).toEqual([
    expect.objectContaining({ [column]: 'Ridgeway Hill' }),
  ]);
});

test('a new team is saved with what was corrected since only its reply was lost', async () => {
  const { actions, requests } = await signedIn();
  actions.change('team.data.name', 'Ridge');
  // The team is stored now, but neither the reply nor the list of teams tells the app so.
  standIn.failNext(/POST .*teams$/, 'replyLost', /GET .*myteams/);
  await actions.createTeam();
  actions.change('team.data.description', 'Our second team');
  // This save is expected to update the stored team, and that update fails in turn. The
  // description is then only in the form and in the open failure.
  standIn.failNext(/PUT .*teams/, 'offline');
  expect(await actions.createTeam()).toMatchObject({ ok: false });
  for (const failure of requests.openFailures.values()) await failure.retry();
  // One match shows both that the retry carried the description and that no second "Ridge" was
  // made.
  expect(store.where('teams', { name: 'Ridge' })).toMatchObject([{ description: 'Our second team' }]);
});

// The opponents are not fetched here, so the app can't know that the name was taken before its own
// attempt.
test('an older opponent of the same name stays as it is, although their list had not loaded', async () => {
  const { actions } = await signedIn();
  const { id, name } = store.find('opponents', { name: 'Hill Bears' })!;
  actions.change('opponent.data.name', name);
  // Nothing arrives, so the only "Hill Bears" in the store is the older one. Taking it for the
  // lost record would rename it with the next save.
  standIn.failNext(/POST .*opponents$/, 'offline');
  await actions.createOpponent();
  actions.change('opponent.data.name', 'Hill Bears II');
  await actions.createOpponent();
  expect(store.get('opponents', id)!.name).toBe(name);
  expect(store.where('opponents', { name: 'Hill Bears II' })).toHaveLength(1);
});

test('an older event of the same title and time, which no list has loaded, stays as it is', async () => {
  const { actions, getState } = await signedIn();
  const { id: teamId } = getState().currentTeam;
  const times = { startsAt: dayjs().add(4, 'month').toISOString(), endsAt: dayjs().add(5, 'month').toISOString() };
  const soon = { startsAt: dayjs().add(1, 'hour').toISOString(), endsAt: dayjs().add(2, 'hour').toISOString() };
  // Stored through the server and not through the app's actions, so the app's state doesn't learn
  // of it from this.
  await standIn.as('ann@example.com', 'POST', `teams/${teamId}/events`, {
    title: 'Yoga',
    eventType: 'event',
    ...times,
  });
  await standIn.as('ann@example.com', 'POST', `teams/${teamId}/events`, { title: 'Gym', eventType: 'event', ...soon });
  await actions.fetchUpcomingEvents();
  // The form gets the very title and times of the stored event, so these can't tell the two apart.
  actions.change('event.formData', { ...getState().event.formData, ...times, title: 'Yoga' });
  standIn.failNext(/POST .*events$/, 'offline');
  await actions.createEvent();
  actions.change('event.formData.title', 'Pilates');
  await actions.createEvent();
  // The last three rows show that one event was added and none renamed. Had "Yoga" been
  // overwritten, "Pilates" would stand before "Gym".
  expect(
    store
      .rows('events')
      .slice(-3)
      .map(({ title }) => title),
  ).toEqual(['Yoga', 'Gym', 'Pilates']);
});

test('a new poll has the choices and the photo that it was corrected to', async () => {
  const { actions } = await signedIn();
  // The files are cleared first, so the form holds just the photo named here.
  const change = (choice: string, photo: string) => {
    actions.change('post.formData.choices[0].title.String', choice);
    actions.clearFiles();
    actions.readFile({ path: `data:image/png,${photo}`, filename: `${photo}.png`, mime: 'image/png' });
  };
  actions.change('post.formData', { ...blankPost(), title: 'Which caps?', postType: 'poll' });
  for (const [choice, photo, fault, ...lookUps] of [
    ['Nayv', 'socks', 'replyLost', /GET/],
    ['Nayv', 'caps', 'replyLost', /GET/],
    ['Navy', 'caps', undefined],
  ] as const) {
    // The second save differs from the first only in its photo, the third from the second only in
    // its choice, so each correction is tested by itself.
    change(choice, photo);
    if (fault) standIn.failNext(/^(POST|PUT) /, fault, ...lookUps);
    await actions.createPost();
  }
  const polls = store.where('posts', { title: 'Which caps?' });
  // Both lists are compared whole, so a leftover "socks.png" or "Nayv" fails the test as much as a
  // second poll would.
  expect(polls).toEqual([expect.objectContaining({ files: [expect.objectContaining({ name: 'caps.png' })] })]);
  expect(store.where('choices', { postId: polls[0]!.id }).map(({ title }) => title)).toEqual(['Navy']);
});
