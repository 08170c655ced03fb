import type { ApiError } from '@/api/errors';
import { t } from '@/i18n/t';
import type { RequestContext } from '../kit/requestContext';
import { STALE } from '../kit/scope';

/** Somebody else has taken them out of a game's stats while figures were typed for them. */
export interface RemovedPlayer {
  name: string;
  figures: readonly (readonly [column: string, count: number])[];
}

/** Says whose figures were not saved, and names these, so that they can be typed again. A 0 is no loss. */
export function describeRemovedStats(players: readonly RemovedPlayer[]) {
  const losses = players
    .map(({ name, figures }) => ({ name, typed: figures.filter(([, count]) => count).map((it) => it.join(' ')) }))
    .filter(({ typed }) => typed.length);
  if (!losses.length) return undefined;
  const names = [...new Set(losses.map(({ name }) => name))].join(t('comma'));
  const lines = losses.map(({ name, typed }) => `${name}: ${typed.join(t('comma'))}`);
  return { text: t('notSaved.removedStats', { names }), detail: lines.join('\n') };
}

/** Returns a function for the `send` of one write, to be called whenever the server has accepted the others' stats. */
export function removedStatsTeller(requests: RequestContext) {
  const { session } = requests;
  let hide = () => {};
  return (players: readonly RemovedPlayer[]) => {
    hide(); // it is sent again if somebody's older copy has undone it
    const losses = describeRemovedStats(players);
    if (!losses) return;
    const error: ApiError = { code: 410, message: losses.detail };
    if (requests.session === session)
      requests.failures.emit({
        text: losses.text,
        error,
        retry: async () => STALE,
        close: () => {},
        onClose: (listener) => {
          hide = listener;
        },
      });
    else if (requests.session === session + 1) requests.lostWrites.emit(losses.text);
  };
}
