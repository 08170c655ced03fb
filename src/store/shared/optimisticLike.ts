import type { Actions } from '../kit/types';
import type { WriteThunk } from '../kit/write';

/** The options that make a `write` a like or unlike of one record. */
interface LikeOptions {
  input: () => readonly unknown[];
  queue: () => string;
  overwrites: () => string;
  then: (reply: unknown, actions: Actions) => void;
  otherwise: (error: unknown, actions: Actions) => void;
}

interface Like {
  /** Names the liked record: "events/12". */
  record: string;
  /** The state after the tap. */
  liked: boolean;
  /** As it was shown before the tap. */
  likesCount: number;
  /** Updates the record wherever it is shown. */
  show: (count: number, liked: boolean, actions: Actions) => void;
  /** Makes the write, with these options among its own. */
  send: (options: LikeOptions) => WriteThunk;
}

/**
 * The last tap, and what the server is known to have. By record, while taps are under way, or reloads that were sent
 * before the server had them.
 */
const pendingLikes = new Map<string, { lastTap?: object; liked: boolean; count: number }>();

/** A like or unlike that shows at once, and is undone if it fails. An older reload doesn't undo it. */
export const optimisticLike =
  ({ record, liked, likesCount, show, send }: Like): WriteThunk =>
  async (dispatch, _, actions, context) => {
    const tap = { liked, count: Math.max(likesCount + (liked ? 1 : -1), 0) };
    const stored = pendingLikes.get(record) ?? { liked: !liked, count: likesCount };
    pendingLikes.set(record, Object.assign(stored, { lastTap: tap }));
    const isLastTap = () => (pendingLikes.get(record)?.lastTap ?? tap) === tap;
    const showStored = (scoped: Actions) => {
      const showIfLast = () => void (isLastTap() && show(stored.count, stored.liked, scoped));
      showIfLast();
      const reloads = [...context.pendingRequests].map(({ ended }) => ended.then(showIfLast));
      void Promise.all(reloads).then(() => isLastTap() && pendingLikes.delete(record));
    };
    show(tap.count, liked, actions);
    const outcome = await dispatch(
      send({
        input: () => [record],
        queue: () => `${record}/like`,
        overwrites: () => `${record}/like`,
        then(_, scoped) {
          Object.assign(stored, tap);
          showStored(scoped);
        },
        otherwise: (_, scoped) => showStored(scoped),
      }),
    );
    if (!outcome.ok && outcome.isStale && isLastTap()) pendingLikes.delete(record);
    return outcome;
  };
