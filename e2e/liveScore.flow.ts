/*
 * Creates a game through the wizard, counts goals and other actions for both teams, and compares
 * the page's totals with the rows in the store. The later checks rest on the same actions, so
 * adding or dropping a goal changes the score, the percentages and the expected rows together.
 */
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

const US = 'Willow Creek Foxes';

/** A handball game goes from the wizard to the live counter, its score page and the server agree, and a stat is corrected. */
export default async ({ open, standIn }: FlowContext) => {
  const mia = await open('mia@example.com');
  const press = (name: string | RegExp) => tap(mia.getByRole('button', { name }).last());
  const sees = (text: string | RegExp) => mia.getByText(text).filter({ visible: true }).last().waitFor();
  const { store } = standIn;

  await mia.getByRole('tab', { name: 'Scores' }).click();
  await press('Close'); // the introduction
  await press('Add Score');
  await press('Get Started'); // the explanation of scores
  await press('Add New Game');
  for (let step = 1; step <= 6; step++) {
    await sees(`Create Game (${step}/6)`);
    await mia.getByRole('progressbar', { name: 'Loading' }).waitFor({ state: 'hidden' });
    await press('NEXT');
  }
  await press(/^Play-by-Play/);
  await press(/Clara Berg/);
  await press(/Nadia Petit/);
  await press('NEXT');
  await sees('0 - 0');
  const game = store.rows('events').at(-1)!;
  const them = store.get('opponents', game.opponentId)!.name;

  async function play(button: string, player: RegExp | undefined, result: string) {
    await press(button);
    if (player) await press(player);
    await press(result);
  }
  await press(`Steal: ${US}`);
  await mia.evaluate(() => history.back()); // closes the picker alone
  await play(`Goal: ${US}`, /Clara Berg/, '+1P');
  await sees(`Goal has been added to ${US}`);
  await play(`Goal: ${US}`, /Nadia Petit/, 'Miss');
  await play(`Steal: ${US}`, /Assign Later/, 'Confirm');
  await mia.getByRole('tab', { name: '2H' }).last().click();
  await play(`Goal: ${them}`, undefined, '+1P');
  await play(`Goal: ${them}`, undefined, 'Miss');
  await press(`Block: ${them}`);
  // The request that saves this goal is held back, so that the page is asked about leaving while
  // the goal is still unsaved.
  const release = standIn.holdNext(/POST .*points/);
  await play(`Goal: ${US}`, /Clara Berg/, '+1P');
  // dispatchEvent returns false when a listener calls preventDefault, which is how a page asks
  // before it is left.
  const asks = await mia.evaluate(() => !dispatchEvent(new Event('beforeunload', { cancelable: true })));
  release();
  if (!asks) throw new Error('A reload would lose the goal unasked');
  await play(`Goal: ${them}`, undefined, '+1P');
  await sees('2 - 2');
  await press(/^CANCEL$/);
  await sees(`Cancelled Goal for ${them}`);
  await sees('2 - 1');

  await press('DONE');
  // Two goals in three tries make 67 %, and one in two 50 %. The cancelled goal counts in neither.
  await mia.getByRole('button', { name: /^67 % 2 \/ 3 Goal Details 50 % 1 \/ 2$/ }).waitFor();
  const stored = (['points', 'stats'] as const).map((table) =>
    store.where(table, { eventId: game.id }).map(({ period, opponentId }) => `${period}${opponentId ? 'T' : 'U'}`),
  );
  // Each code is the period and the side, T for a row with an opponentId. The points are our goal
  // and miss in 1, then the opponent's goal and miss and our last goal in 2. The stats are one
  // steal and one block, as the steal closed in its picker left none.
  if (stored.join(' ') !== '1U,1U,2T,2T,2U 1U,2T') throw new Error(`The server has ${stored.join(' ')}`);

  await mia.getByRole('tab', { name: 'Stats' }).first().click();
  await mia.getByLabel('GLM: 2').waitFor();
  await press(/Nadia Petit/);
  await mia.getByRole('textbox', { name: 'GLM' }).fill('3');
  await press('DONE');
  await mia.getByLabel('GLA: 3').waitFor();
};
