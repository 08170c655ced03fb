/** How the stand-in keeps a baseball game's lineups, box score and substitutions. */
const { standIn } = globalThis;
const { store } = standIn;

/** The test team's next game, which has neither lineups nor a score. */
function startGame() {
  const { teamId, id, opponentId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const send = (method: string, path: string, body?: object) =>
    standIn.as('ann@example.com', method, `teams/${teamId}/events/${id}/${path}`, body);
  return { teamId, id, opponentId, send };
}

type Saved = { id: number; playerName: string }[];
/** "Kim#7 2 6" wears number 7, bats second and plays at short. An id after "@" makes the player a member. */
const toEntry = (text: string) => {
  const [, playerName, number, member, battingOrder, position] = /^([^#@]+?)(?:#(\d+))?(?:@(\d+))? (\d+) (\d+)$/.exec(
    text,
  )!;
  const player = { Valid: !!member, Int64: Number(member ?? 0) };
  return { player, playerName, number: number ?? '', battingOrder: Number(battingOrder), position: Number(position) };
};

test.each<[change: string, before: string[], after: string[], kept: (number | null)[]]>([
  ['nothing', ['A 1 1', 'B 2 2'], ['A 1 1', 'B 2 2'], [0, 1]],
  ['a guest is renamed', ['A 1 1', 'B 2 2'], ['A 1 1', 'Tom#9 2 2'], [0, 1]],
  ['all placeholders are renamed', ['A 1 0', 'B 2 0', 'C 3 0'], ['Tom 1 0', 'Ida 2 0', 'Max 3 0'], [0, 1, 2]],
  ['two guests change places in the order', ['A 1 1', 'B 2 2'], ['B 1 2', 'A 2 1'], [1, 0]],
  ['two guests swap positions', ['A 1 1', 'B 2 2'], ['A 1 2', 'B 2 1'], [0, 1]],
  ['one is renamed, and moves', ['A 1 1', 'B 2 2', 'C 3 3'], ['B 1 2', 'C 2 3', 'Tom 3 1'], [1, 2, 0]],
  ['two of the same name move', ['Kim 1 1', 'Kim 2 2', 'C 3 3'], ['C 1 3', 'Kim 2 1', 'Kim 3 2'], [2, 0, 1]],
  ['one of the same name is renamed', ['Kim 1 1', 'Kim 2 2'], ['Tom 1 1', 'Kim 2 2'], [0, 1]],
  ['two of the same name, told apart by number', ['Kim#1 1 1', 'Kim#2 2 2'], ['Kim#2 1 1', 'Kim#1 2 2'], [1, 0]],
  ['a guest leaves, another comes to the bench', ['A 1 1', 'B 2 2'], ['B 2 2', 'Tom 0 0'], [1, null]],
  ['a guest from the bench starts', ['A 1 1', 'B 0 0'], ['B 1 1', 'A 0 0'], [1, 0]],
  ['members go by their id', ['Kim@11 1 1', 'Kim@12 2 2'], ['Kim@12 1 1', 'Tom@11 2 2'], [1, 0]],
  ['a member takes a guest’s place', ['A 1 1', 'B 2 2'], ['Kim@11 1 1', 'B 2 2'], [null, 1]],
])('a lineup that is sent again keeps its entries’ ids: %s', async (_, before, after, kept) => {
  const { send } = startGame();
  const save = async (lineup: string[]) => (await send('PUT', 'baseballLineups', lineup.map(toEntry))) as Saved;
  const oldIds = (await save(before)).map(({ id }) => id);
  const saved = await save(after);
  expect(saved.map(({ playerName }) => playerName)).toEqual(after.map((text) => toEntry(text).playerName));
  const keptIndexes = saved.map(({ id }) => (oldIds.includes(id) ? oldIds.indexOf(id) : null));
  expect(keptIndexes).toEqual(kept);
});
