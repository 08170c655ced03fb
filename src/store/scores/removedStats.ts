import { t } from '@/i18n/t';
import { tellUser } from '../kit/failures';
import type { Thunk } from '../kit/types';

/** Somebody else has taken them out of a game's stats while figures were typed for them. */
export interface RemovedPlayer {
  name: string;
  figures: readonly (readonly [column: string, count: number])[];
}

/** Says whose figures were not saved, and names these, so that they can be typed again. A 0 is no loss. */
export const tellRemovedStats =
  (players: readonly RemovedPlayer[]): Thunk<void> =>
  (dispatch) => {
    const losses = players
      .map(({ name, figures }) => ({ name, typed: figures.filter(([, count]) => count).map((it) => it.join(' ')) }))
      .filter(({ typed }) => typed.length);
    if (!losses.length) return;
    const names = [...new Set(losses.map(({ name }) => name))].join(t('comma'));
    const lines = losses.map(({ name, typed }) => `${name}: ${typed.join(t('comma'))}`);
    dispatch(tellUser(t('notSaved.removedStats', { names }), lines.join('\n')));
  };
