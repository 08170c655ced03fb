/*
 * Reads a figure in one place and looks for the same figure in the next, so no average or total is
 * written down here. The team's totals only have to differ between the three periods, which the
 * demo data must provide.
 */
import type { FlowContext } from './flowContext.ts';
import { click, openWithoutWaits, press, sees } from './pageActions.ts';

/** A batter's average, from the leaders to the player's own table; then the team's totals, in two seasons. */
export default async ({ open }: FlowContext) => {
  const ann = await openWithoutWaits(open, 'ann@example.com');
  const tab = (name: string) => ann.getByRole('tab', { name, exact: true }).last();

  await tab('Stats').click();
  const leader = ann.getByRole('button', { name: /^AVG/ });
  // The button's text runs together: "AVG.412Tom Lee" gives ".412" and "Tom Lee", and "AVG1.000Tom
  // Lee" gives "1.000".
  const [, average = '', name = ''] = /^AVG(\d?\.\d{3})(.+)$/.exec((await leader.textContent()) ?? '') ?? [];
  await leader.click();
  await ann.getByRole('heading', { name: 'AVG Leaderboard' }).waitFor();
  await click(ann, new RegExp(`^1 .*${name} ${average}$`));
  await ann.getByRole('heading', { name: 'Member Profile' }).waitFor();
  await sees(ann, name);
  await ann.getByLabel(`AVG: ${average}`, { exact: true }).waitFor();
  await press(ann, 'Back');
  await press(ann, 'Back');

  await tab('Team').click();
  const results = ann.getByText(/^Wins\d+Draws\d+Losses\d+Win %/);
  const thisSeason = (await results.textContent())!;
  await tab('Last season').click();
  // Reading from this locator waits until totals other than this season's are shown, so the old
  // ones aren't read too early.
  const others = results.filter({ hasNotText: thisSeason });
  const lastSeason = (await others.textContent())!;
  await tab('All Time').click();
  await others.filter({ hasNotText: lastSeason }).waitFor();
};
