// The default seed data of the stand-in.
import { addAlbumReactions } from './albumReactions.ts';
import { comets } from './comets.ts';
import { buildDemoTeam, type SeedContext } from './demoTeam.ts';
import { foxes } from './foxes.ts';
import { addMatchOffers } from './matchOffers.ts';
import { minato } from './minato.ts';
import { addNotifications } from './notifications.ts';
import { addOtherTeams } from './otherTeams.ts';
import { addUser } from './people.ts';
import { ramblers } from './ramblers.ts';
import { rovers } from './rovers.ts';
import { smallTeams, withLastSeason } from './smallTeams.ts';
import { addTickets } from './tickets.ts';

/**
 * Fills the store with the default demo, and the order of the calls matters. addMatchOffers looks
 * up teams by name through their administrators, so the teams it names must be in the store by
 * then, including those from addOtherTeams. addNotifications walks the teams present when it runs,
 * so smallTeams and ramblers, built after it, get nothing from it. Album reactions come last and
 * go to the first three teams and the host.
 */
export function seedDemo(seeding: SeedContext, now: Date) {
  const { store } = seeding;
  // Thirty days before now, as an ISO string.
  const since = new Date(now.getTime() - 30 * 86_400_000).toISOString();
  // These two belong to no team; each has applied to one.
  const pat = { name: 'Pat Quinn', email: 'pat@example.com', gender: 'female', born: 1995 } as const;
  const rin = { name: '岡村 凛', email: 'rin@example.com', gender: 'female', born: 2001 } as const;
  addUser(store, pat, 'media:drawn/person-female-any-pat.png', 'en', since);
  addUser(store, rin, 'media:drawn/person-female-ja-rin.png', 'ja', since);

  const teams = [comets, rovers, foxes].map((plan) => buildDemoTeam(seeding, now, plan));
  const host = buildDemoTeam(seeding, now, minato);
  addOtherTeams(seeding, now);
  addMatchOffers(seeding, now);
  addNotifications(seeding, now);
  for (const plan of smallTeams) buildDemoTeam(seeding, now, withLastSeason(plan));
  buildDemoTeam(seeding, now, ramblers);
  addTickets(seeding, now);
  [...teams, host].forEach(addAlbumReactions);
}
