// What the live counter's buttons record.
import type { ScoreMethod, StatsCriterion } from '@/api/records';
import type { BaseForm, EntryKind, Game, MemberChoice } from '@/screens/shared/scoreEntries/entryKind';
import { pointKind } from '../entries/pointKind';
import { isSaves, statKind } from '../entries/statKind';

/** A button of the counter. */
export type CounterItem = ({ type: 'scoreMethods' } & ScoreMethod) | ({ type: 'statsCriteria' } & StatsCriterion);

/** One point, miss or stat. */
export interface Play {
  item: CounterItem;
  period: number;
  isOpponent: boolean;
  /** False for a miss. */
  isMade: boolean;
  /** Missing if it is assigned later. */
  player?: MemberChoice;
}

/** The two grids of a side. In a score that counts saves, a goalie's save also stands beside the score methods. */
export function counterGrids({ score, scoreSetting }: Game): Record<'methods' | 'criteria', CounterItem[]> {
  const methods = (scoreSetting.scoreMethods ?? []).map((it) => ({ ...it, type: 'scoreMethods' }) as const);
  const criteria = (scoreSetting.statsCriteria ?? []).map((it) => ({ ...it, type: 'statsCriteria' }) as const);
  const saves = Object.keys(score.savesTotal ?? {}).length ? criteria.filter(isSaves) : [];
  return { methods: [...methods, ...saves], criteria };
}

/** The last period in which anything was entered, for either side. */
export function lastPeriodOf({ scoreViews = {}, gameStatsViews = {}, cardViews = [] }: Game['score']) {
  const entries = [...Object.values(scoreViews), ...Object.values(gameStatsViews), cardViews].flat();
  return Math.max(0, ...entries.map(({ period }) => period));
}

/** A play's kind of entry, and the form that would enter it. */
export function toEntry(game: Game, { item, period, isOpponent, isMade, player }: Play) {
  const kind = item.type === 'scoreMethods' ? pointKind(game, item) : statKind(game, item);
  const outcome =
    item.type === 'scoreMethods'
      ? { count: Number(isMade), attempts: '1', success: isMade, ...(!isMade && { onTarget: false }) }
      : { success: '1' };
  const form: BaseForm = { ...kind.newForm(period, isOpponent), ...outcome, ...(player && { player }) };
  // Each kind is only ever given its own form.
  return { kind: kind as unknown as EntryKind<{ id: number }, BaseForm>, form };
}
