import type { ApiError } from '@/api/errors';
import { t } from '@/i18n/t';
import type { RequestContext } from '../kit/requestContext';
import { STALE } from '../kit/scope';

/** Somebody else has taken them out of a game's stats while figures were typed for them. */
export interface RemovedPlayer {
  name: string;
  figures: readonly (readonly [column: string, count: number])[];
}

/**
 * Returns a function for the `send` of one write, which calls it whenever the server has accepted the others' stats. It says
 * whose were left out, and names their figures, so that they can be typed again. A 0 is no loss.
 */
export function removedStatsTeller(requests: RequestContext) {
  const { session } = requests;
  let hide = () => {};
  return (players: readonly RemovedPlayer[]) => {
    hide(); // it is sent again if somebody's older copy has undone it
    const losses = players
      .map(({ name, figures }) => ({ name, typed: figures.filter(([, count]) => count).map((it) => it.join(' ')) }))
      .filter(({ typed }) => typed.length);
    if (!losses.length) return;
    const names = [...new Set(losses.map(({ name }) => name))].join(t('comma'));
    const lines = losses.map(({ name, typed }) => `${name}: ${typed.join(t('comma'))}`);
    const text = t('notSaved.removedStats', { names });
    const error: ApiError = { code: 410, message: lines.join('\n') };
    if (requests.session === session)
      requests.failures.emit({
        text,
        error,
        retry: async () => STALE,
        close: () => {},
        onClose: (listener) => {
          hide = listener;
        },
      });
    else if (requests.session === session + 1) requests.lostWrites.emit(text);
  };
}
