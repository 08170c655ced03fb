// Since the lists were loaded, other coaches have added records that differ from a new one in a single value.
import type { Actions } from '@/store/kit/types';
import type { Table } from '../../standin/tables';
import { signedIn } from '../signedIn';

const { standIn } = globalThis;
const { store } = standIn;

type Create = (actions: Actions) => Promise<{ ok: boolean }>;
async function failThenLoseReply(call: RegExp, actions: Actions, create: Create) {
  standIn.refuseNext(call, 503);
  expect(await create(actions)).toMatchObject({ ok: false });
  standIn.failNext(call, 'replyLost');
  expect(await create(actions)).toMatchObject({ ok: true });
}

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
const others: Record<string, unknown> = { string: 'Other', number: 0, boolean: false };

test.each(rows)('$table: none of them is taken for it, but it is found', async (row) => {
  const { table, load, create, form, typed, stored } = row;
  const { actions, getState } = await signedIn();
  await load(actions);
  const change = (field: string, value: unknown) => actions.change(`${form}.${field}` as 'location.data.name', value);
  if (table === 'opponentMembers') change('opponentId', opponentId);
  for (const [field, value] of Object.entries(typed)) {
    change(field, value);
    const other = field.endsWith('sAt') ? day('04-15') : others[typeof value];
    store.add(table, {
      teamId: getState().currentTeam.id,
      ...typed,
      ...stored,
      [field === 'userName' ? 'name' : field]: other,
    });
  }
  const count = store.rows(table).length;
  await failThenLoseReply(new RegExp(`POST .*(${table}|teamMembers)$`), actions, create);
  expect(store.rows(table)).toHaveLength(count + 1);
});

test('a new team isn’t taken for one that another coach has made and invited its user to', async () => {
  const { actions, getState } = await signedIn();
  actions.clearTeam();
  actions.change('team.data.name', 'Night Owls');
  const { id: teamId } = (await standIn.as('bob@example.com', 'POST', 'teams', getState().team.data)) as { id: number };
  store.add('members', { teamId, userId: getState().auth.user!.id, role: 'member' });
  await failThenLoseReply(/POST .*\/teams$/, actions, () => actions.createTeam());
  expect(store.where('teams', { name: 'Night Owls' })).toHaveLength(2);
});

test('the photo of a new player isn’t lost to a namesake without one', async () => {
  const { actions, getState } = await signedIn();
  await actions.fetchTeamMembers();
  actions.change('teamMember.formData.userName', 'Zed');
  await actions.readFile({ path: 'data:image/png,1', filename: 'zed.png', mime: 'image/png', size: 1 });
  store.add('members', { teamId: getState().currentTeam.id, name: 'Zed', role: 'member', memberType: 'player' });
  await failThenLoseReply(/POST .*teamMembers$/, actions, () => actions.createTeamMember());
  expect(store.where('members', { name: 'Zed' })).toMatchObject([
    { profileImage: '' },
    { profileImage: expect.stringContaining('zed') },
  ]);
});

test('a vote on other days isn’t taken for an earlier one with the same title whose reply was lost', async () => {
  const { actions } = await signedIn();
  await actions.fetchPosts();
  const send = (...days: string[]) => {
    actions.clearPost();
    actions.clearSchedule();
    actions.change('post.formData.title', 'When?');
    actions.change('post.formData.postType', 'poll');
    actions.change('post.choiceType', 'schedule');
    for (const it of days) actions.selectScheduleDate(`2100-${it}T10:00:00`);
    return actions.createPost();
  };
  standIn.failNext(/POST .*posts$/, 'replyLost', /GET .*posts/);
  expect(await send('03-06', '03-07')).toMatchObject({ ok: false });
  standIn.failNext(/POST .*posts$/, 'offline');
  expect(await send('03-06', '03-13')).toMatchObject({ ok: false });
  standIn.failNext(/POST .*posts$/, 'replyLost');
  expect(await send('03-06', '03-13')).toMatchObject({ ok: true });
  expect(store.where('posts', { title: 'When?' })).toHaveLength(2);
});
