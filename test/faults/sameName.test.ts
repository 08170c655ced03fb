// Since the lists were loaded, other coaches have added records that differ from a new one in a single value.
import type { EventRecord } from '@/api/records';
import type { Actions } from '@/store/kit/types';
import type { Table } from '../../standin/tables';
import { signedIn } from '../signedIn';

const { standIn } = globalThis;
const { store } = standIn;

type Create = (actions: Actions) => Promise<{ ok: boolean }>;
/**
 * The first try is refused and must be reported as failed, even if similar records exist. The
 * second is stored but its reply is lost, so it can only be reported as saved if the app finds the
 * new record by itself. Together they should add exactly one row.
 */
async function failThenLoseReply(call: RegExp, actions: Actions, create: Create) {
  standIn.refuseNext(call, 503);
  expect(await create(actions)).toMatchObject({ ok: false });
  standIn.failNext(call, 'replyLost');
  expect(await create(actions)).toMatchObject({ ok: true });
}

/**
 * One kind of record: how its list is loaded, how it is created, and which values go into its
 * form.
 */
interface Row {
  table: Table;
  load: (actions: Actions) => unknown;
  create: Create;
  /** Where the form is. */
  form: string;
  typed: Record<string, unknown>;
  /** What the other records have beside that. */
  stored?: object;
}
const opponentId = store.rows('opponents')[0]!.id;
/**
 * Uses the current year, so the dates don't drift into the past seasons as time goes by.
 */
const day = (date: string) => `${new Date().getFullYear()}-${date}T19:30:00.000Z`;
const rows: Row[] = [
  {
    table: 'locations',
    load: (actions) => actions.fetchLocations(),
    create: (actions) => actions.createLocation(),
    form: 'location.data',
    typed: {
      name: 'Riverside',
      description: 'Gate 2\nat the left ',
      address: '1 River Road',
      website: 'river.example',
    },
  },
  {
    table: 'seasons',
    load: (actions) => actions.fetchSeasons(),
    create: (actions) => actions.createSeason(),
    form: 'season.data',
    typed: { name: 'Spring', startsAt: day('03-01'), endsAt: day('05-31') },
  },
  {
    table: 'equipments',
    load: (actions) => actions.fetchEquipments(),
    create: (actions) => actions.createEquipment(),
    form: 'equipment.formData',
    typed: { name: 'Caps', description: 'Blue', required: true, teamMemberId: 2 },
  },
  {
    table: 'opponentMembers',
    load: (actions) => actions.fetchOpponentMembers(opponentId),
    create: (actions) => actions.createOpponentMember(),
    form: 'opponentMember.data',
    typed: { name: 'Zed', number: '7', position: 'P', bio: 'Left-handed' },
    stored: { opponentId },
  },
  {
    table: 'members',
    load: (actions) => actions.fetchTeamMembers(),
    create: (actions) => actions.createTeamMember(),
    form: 'teamMember.formData',
    typed: { userName: 'Zed', number: '7', position: 'P', bio: 'Left-handed' },
    stored: { name: 'Zed', role: 'member', memberType: 'player' },
  },
];
/**
 * A differing value of the same type for each typed one: 'Blue' becomes 'Other', 2 becomes 0 and
 * true becomes false.
 */
const others: Record<string, unknown> = { string: 'Other', number: 0, boolean: false };

// Adds one near twin per typed field, each equal to the new record but for that field. A location
// has four typed fields, so four twins are added, and a comparison that skipped one of the fields
// would take a twin for the new record.
test.each(rows)('$table: none of them is taken for it, but it is found', async (row) => {
  const { table, load, create, form, typed, stored } = row;
  const { actions, getState } = await signedIn();
  // The list is loaded before the twins are added, so the app doesn't know them when it creates
  // its own record.
  await load(actions);
  const change = (field: string, value: unknown) => actions.change(`${form}.${field}` as 'location.data.name', value);
  // Set apart from the typed fields, as it must be the same in the twins and not be varied.
  if (table === 'opponentMembers') change('opponentId', opponentId);
  for (const [field, value] of Object.entries(typed)) {
    change(field, value);
    // The two date fields can't take 'Other'. 04-15 lies between 03-01 and 05-31, so a season with
    // either end replaced still starts before it ends.
    const other = field.endsWith('sAt') ? day('04-15') : others[typeof value];
    // The order of the spreads matters: the differing value comes last and overrides the typed and
    // the stored one. A member's userName is stored as name, so that is the field to vary.
    store.add(table, {
      teamId: getState().currentTeam.id,
      ...typed,
      ...stored,
      [field === 'userName' ? 'name' : field]: other,
    });
  }
  // Counted after the twins are in, so the one row more is the new record alone.
  const count = store.rows(table).length;
  // Members are kept in the table 'members' but posted to a path that ends in teamMembers, hence
  // the second alternative.
  await failThenLoseReply(new RegExp(`POST .*(${table}|teamMembers)$`), actions, create);
  expect(store.rows(table)).toHaveLength(count + 1);
});

test('a new team isn’t taken for one that another coach has made and invited its user to', async () => {
  const { actions, getState } = await signedIn();
  actions.clearTeam();
  actions.change('team.data.name', 'Night Owls');
  // Bob's team is made from the very data in the form, so no value that was typed can tell the two
  // apart.
  const { id: teamId } = (await standIn.as('bob@example.com', 'POST', 'teams', getState().team.data)) as { id: number };
  // With this membership, Bob's team belongs to the user's teams as well.
  store.add('members', { teamId, userId: getState().auth.user!.id, role: 'member' });
  await failThenLoseReply(/POST .*\/teams$/, actions, () => actions.createTeam());
  expect(store.where('teams', { name: 'Night Owls' })).toHaveLength(2);
});

test('the photo of a new player isn’t lost to a namesake without one', async () => {
  const { actions, getState } = await signedIn();
  await actions.fetchTeamMembers();
  actions.change('teamMember.formData.userName', 'Zed');
  await actions.readFile({ path: 'data:image/png,1', filename: 'zed.png', mime: 'image/png', size: 1 });
  // The namesake has the same name, role and type but no photo, so the photo is all that sets the
  // new player apart.
  store.add('members', { teamId: getState().currentTeam.id, name: 'Zed', role: 'member', memberType: 'player' });
  await failThenLoseReply(/POST .*teamMembers$/, actions, () => actions.createTeamMember());
  // An array in toMatchObject must match in length too: there are two players, the namesake first,
  // and the photo is with the second.
  expect(store.where('members', { name: 'Zed' })).toMatchObject([
    { profileImage: '' },
    { profileImage: expect.stringContaining('zed') },
  ]);
});

test.each([
  ['teamMember.formData.userName', /POST .*teamMembers$/, (actions: Actions) => actions.createTeamMember(), 'members'],
  ['post.formData.title', /POST .*posts$/, (actions: Actions) => actions.createPost(), 'posts'],
] as const)('%s: a late "Retry" adds no second one if nothing had loaded', async (field, call, create, table) => {
  // Queued before signing in, so that the posts fail to load and there is no earlier list to
  // compare with.
  standIn.failNext(/GET .*posts$/, 'offline');
  const { actions } = await signedIn();
  actions.change(field, 'Zed');
  const count = store.rows(table).length;
  standIn.failNext(call, 'replyLost');
  // The record has been stored, but without its reply the app can't tell, so it must report a
  // failure.
  expect(await create(actions)).toMatchObject({ ok: false });
  // Moves the clock on by 7,200,000 ms, which is two hours. The inner Date.now() still gives the
  // real time, as it runs before the mocked value is set.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 7_200_000);
  const retried = await create(actions);
  // Restored before the expectations, so that one that fails doesn't leave the clock standing
  // still for later tests.
  clock.mockRestore();
  expect(retried).toMatchObject({ ok: true });
  expect(store.rows(table)).toHaveLength(count + 1);
});

const polls = (actions: Actions, choiceType: 'text' | 'schedule') => {
  actions.change('post.formData.postType', 'poll');
  actions.change('post.choiceType', choiceType);
};
test.each<[string, (actions: Actions, isSecond: boolean) => void]>([
  [
    'vote on other days',
    (actions, isSecond) => {
      polls(actions, 'schedule');
      // The first day is shared and only the second differs, so comparing the first choice or the
      // number of choices wouldn't be enough.
      for (const date of ['03-06', isSecond ? '03-13' : '03-07']) actions.selectScheduleDate(`2100-${date}T10:00:00`);
    },
  ],
  [
    'poll with fewer choices',
    (actions, isSecond) => {
      polls(actions, 'text');
      actions.addChoice();
      // An empty title stands for a choice that isn't filled in: the second poll has Red and Blue,
      // which the first has as well, next to Green.
      const titles = ['Red', 'Blue', isSecond ? '' : 'Green'];
      for (const [i, title] of titles.entries()) actions.change(`post.formData.choices[${i}].title.String`, title);
    },
  ],
  [
    'call for other events',
    (actions, isSecond) => {
      const record = { title: '', eventType: 'event', allDay: false, startsAt: '', endsAt: '' };
      // Number(isSecond) is 0 or 1, so the two posts call for different events.
      actions.selectPostEvents([{ ...record, id: store.rows('events')[Number(isSecond)]!.id } as EventRecord]);
    },
  ],
])('a %s isn’t taken for the one with the same title whose reply was lost', async (_, fill) => {
  const { actions } = await signedIn();
  await actions.fetchPosts();
  const create = (isSecond: boolean) => {
    // Both forms are emptied first, so the second post takes over nothing from the first.
    actions.clearPost();
    actions.clearSchedule();
    actions.change('post.formData.title', 'When?');
    fill(actions, isSecond);
    return actions.createPost();
  };
  // The look-up that follows the lost reply fails too, so the first post is stored but reported as
  // failed, and remains a candidate for a wrong match.
  standIn.failNext(/POST .*posts$/, 'replyLost', /GET .*posts/);
  expect(await create(false)).toMatchObject({ ok: false });
  await failThenLoseReply(/POST .*posts$/, actions, () => create(true));
  expect(store.where('posts', { title: 'When?' })).toHaveLength(2);
});

test('a weekly event isn’t taken for a single one of that time whose reply was lost', async () => {
  const { actions } = await signedIn();
  // Without a period the event is a single one. The title is the same both times, and so is the
  // time, which is left as clearEventForm sets it.
  const create = (period?: number) => {
    actions.clearEventForm();
    actions.change('event.formData.title', 'Practice');
    if (period) actions.setEventRepetitionSettings('repetitionWeek', [], period);
    return actions.createEvent();
  };
  standIn.failNext(/POST .*events$/, 'replyLost', /GET .*events/);
  expect(await create()).toMatchObject({ ok: false });
  await failThenLoseReply(/POST .*events$/, actions, () => create(1));
  // One row is the single event and the other five are the weekly one's. Had the single event been
  // taken for the weekly one, they would be missing.
  expect(store.where('events', { title: 'Practice' })).toHaveLength(6);
});
