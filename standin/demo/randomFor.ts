// Random numbers for the demo. They are the same at any time of day and in any time zone, so their seeds hold no record
// ids, which shift during the day: a game has no results until it is over.
import { createRandom } from '../kit/random.ts';
import type { Row } from '../tables.ts';

/** For what a member does with `thing`, which names something in the plan. */
export const randomForMember = ({ name }: Row<'members'>, thing: string) => createRandom(`${name}: ${thing}`);

/** For what happens in a game. */
export const randomForGame = ({ title, startsAt }: Row<'events'>) =>
  createRandom(title + new Date(startsAt).toTimeString().slice(0, 5));
