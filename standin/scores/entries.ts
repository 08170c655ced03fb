// A score's entries: goals, cards, shots and so on.
import { EVENT_PATH } from '../events/eventRoute.ts';
import { refuse } from '../kit/httpError.ts';
import { resource } from '../kit/resource.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { defaultRow, type Row, type Table } from '../tables.ts';
import { lineUpPlayers } from './lineups.ts';

type EntryTable = { [Name in Table]: Row<Name> extends { eventId: number; teamId: number } ? Name : never }[Table];

export function getOrCreateScore(store: Store, teamId: number, eventId: number): Row<'scores'> {
  const score = store.find('scores', { eventId });
  if (score) return score;
  lineUpPlayers(store, { teamId, eventId }); // the last score may have been deleted with its lineup
  return store.add('scores', { teamId, eventId, new: true });
}
/** Clears the score's `new` flag, so that the game counts as having a result. */
export function markScoreEntered(store: Store, { teamId, eventId }: { teamId: number; eventId: number }) {
  const score = getOrCreateScore(store, teamId, eventId);
  return score.new ? store.update('scores', score, { new: false }) : score;
}

/** The entries decide the total again, whatever was typed as the final score. */
export function dropTypedTotal(store: Store, { teamId, eventId }: { teamId: number; eventId: number }) {
  store.update('scores', getOrCreateScore(store, teamId, eventId), { us: null, opponent: null });
}

/** Routes to create, update and delete entries. There is no GET: entries are returned with the score. */
export function entryRoutes<Name extends EntryTable>(
  router: Router,
  table: Name,
  toRecord: (row: Row<Name>, context: RequestContext) => object,
  only: ('POST' | 'PUT' | 'DELETE')[] = ['POST', 'PUT', 'DELETE'],
) {
  const recount = (row: Row<Name>, { store }: RequestContext) =>
    table === 'goals' && dropTypedTotal(store, row as { teamId: number; eventId: number });
  return resource(router, `${EVENT_PATH}/${table}`, {
    table,
    toRecord,
    // An update replaces the entry: one that changes sides just leaves out the old side's fields. A bout is merged.
    beforeSave(row, { store }, old) {
      if (old)
        return table === 'matchups'
          ? undefined
          : { ...defaultRow(table), id: old.id, createdAt: old.createdAt, ...row };
      const { eventId, period } = row as { eventId?: number; period?: number };
      const isTaken = table === 'matchups' && store.find('matchups', { eventId, period });
      return isTaken ? refuse(409) : undefined; // a match has each bout once
    },
    afterSave(row, call) {
      markScoreEntered(call.store, row as { teamId: number; eventId: number });
      recount(row, call);
    },
    afterRemove: recount,
    only,
  });
}
