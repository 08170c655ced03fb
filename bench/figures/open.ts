import { type Bench, type Phone, push, readHome, tapTab, withPhone } from '../phone.ts';
import { compareTimes, type Figure, inTurns } from '../report.ts';
import { app, floor, type Site } from '../sites.ts';

async function visitScreens(phone: Phone, site: Site) {
  await readHome(phone, site);
  const firstTap = await tapTab(phone, 'Events', site.events);
  await tapTab(phone, 'Home', site.home);
  const secondTap = await tapTab(phone, 'Events', site.events);
  await tapTab(phone, 'Home', site.home);
  const firstOpening = await push(phone, 'settings', site.settings);
  return { firstTap, secondTap, firstOpening };
}

const timeVisits = (bench: Bench, site: Site) =>
  withPhone(bench, site, async (phone) => {
    const firstVisit = await visitScreens(phone, site);
    await phone.page.reload({ waitUntil: 'commit' });
    return { firstVisit, cached: await visitScreens(phone, site) };
  });

/** The time until a tab or a pushed screen shows its content. */
export const open: Figure = async (bench) => {
  const times = await inTurns(
    5,
    () => timeVisits(bench, app),
    () => timeVisits(bench, floor),
  );
  const compare = (visit: 'firstVisit' | 'cached', step: 'firstTap' | 'secondTap' | 'firstOpening') =>
    compareTimes(
      times.app.map((run) => run[visit][step]),
      times.floor.map((run) => run[visit][step]),
    );
  return [
    `first opening of Settings, first visit: ${compare('firstVisit', 'firstOpening')}`,
    `first opening of Settings, code cached: ${compare('cached', 'firstOpening')}`,
    `first tap on Events, first visit: ${compare('firstVisit', 'firstTap')}`,
    `first tap on Events, code cached: ${compare('cached', 'firstTap')}`,
    `second tap on Events: ${compare('cached', 'secondTap')}`,
  ];
};
