import type { ScoreRecord } from '@/api/records';
import { periodListOf } from '@/sports/families';
import { findUndone } from '../kit/earlierAttempts';
import { isSame } from '../kit/merge';
import type { Thunk } from '../kit/types';
import { scoreRecord } from '../shared/recordNames';
import { figuresIn, loadStats, type StatRows, statsTypes } from './boxScoreRows';
import { pointsIn, resultPlayerSlots, resultPlayersOf, type ScoreForm, toCount, totalsFields } from './scoreForm';

type Values = Omit<Partial<ScoreRecord>, 'stats'> & { stats?: StatRows };

/** What a save can change, by the names of its parts. */
const valuesIn = (data: Values, players: ScoreForm['baseballResultPlayer']): Readonly<Record<string, unknown>> => ({
  ...pointsIn(data[periodListOf(data)] ?? []),
  ...figuresIn(statsTypes, data.stats),
  ...Object.fromEntries(totalsFields.map((field) => [field, toCount(field, data[field]) || 0])),
  ...Object.fromEntries(resultPlayerSlots.map((slot) => [slot, Math.max(players[slot].Int64, 0)])),
});

const isPlayer = (part: string) => statsTypes.some((type) => part.startsWith(`${type}/`));

/**
 * The game's score was loaded. If it has all that a failed save was to change, only the reply was lost, and the message about
 * it closes. So it does if there was nothing to change. What the save may have undone of others' changes is put back by sending
 * it again.
 */
export const recognizeSaves =
  ({ stats, ...record }: ScoreRecord): Thunk<void> =>
  (_dispatch, _getState, _actions, context) => {
    if (record.new) return; // nothing is stored yet, also not a 0–0
    const { gameId, latter } = record;
    const failed = [...context.openFailures].filter(([{ kind, sentFrom }]) => {
      const { data, lost } = sentFrom.scoreForm;
      const isOfGame = data.gameId === gameId && !data.latter === !latter;
      return kind.startsWith('score/UPDATE/') && isOfGame && !lost; // else it may also have to take something back
    });
    if (!failed.length) return;
    // A recap is left out: the team may have to be told of it.
    const { recap: _, ...stored } = valuesIn({ ...record, stats: loadStats(stats) }, resultPlayersOf(record));
    for (const [write, failure] of failed) {
      const { kind, sentFrom, targets } = write;
      const sent = valuesIn(sentFrom.scoreForm.data, sentFrom.scoreForm.baseballResultPlayer);
      const isStored = (part: string) =>
        part in sent
          ? isSame(sent[part], stored[part])
          : isPlayer(part) && !Object.keys(stored).some((it) => it.startsWith(`${part}/`)); // they were taken out
      const parts = targets.map((it) => it.slice(scoreRecord(gameId).length + 1));
      const isSaved = parts.length ? parts.every(isStored) : kind.endsWith('/UPDATE_SUCCESS');
      const hasUndone = findUndone(context, { ...write, madeAt: Date.now() }).length > 0;
      if (isSaved) void (hasUndone ? failure.retry() : failure.close());
    }
  };
