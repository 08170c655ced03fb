// The plays, undos and redos of a game that were not saved, with their open messages.
import { isPassing, NetworkError } from '@/api/errors';
import type { RequestContext } from '../kit/requestContext';
import { eventRecord } from '../shared/recordNames';

/** Names the game's last play for the recipes of `write`. */
export const lastPlayOf = (gameId: number) => `${eventRecord(gameId)}/lastPlay`;
export const findFailedPlays = (openFailures: RequestContext['openFailures'], gameId: number) =>
  [...openFailures].filter(([{ targets }]) => targets.includes(lastPlayOf(gameId)));
/** Those that the server may have stored all the same. */
export const findLostPlays = (openFailures: RequestContext['openFailures'], gameId: number) =>
  findFailedPlays(openFailures, gameId).filter(([, { error }]) => isPassing(error));
/** For what follows them: waits for those that are on their way, or sends those again that have failed. */
export async function sendPlaysFirst({ cutOffWrites, openFailures, pendingWrites }: RequestContext, gameId: number) {
  const writes = [...cutOffWrites, ...pendingWrites].filter(([{ targets }]) => targets.includes(lastPlayOf(gameId)));
  if (writes.length) await Promise.all(writes.map(([, saved]) => saved));
  else for (const [, failure] of findLostPlays(openFailures, gameId)) await failure.retry();
  if (findLostPlays(openFailures, gameId).length) throw new NetworkError();
}
