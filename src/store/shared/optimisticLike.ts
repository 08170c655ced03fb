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

/** By record, while taps are under way: the last tap, and what the server is known to have. */
const pendingLikes = new Map<string, { lastTap?: object; liked: boolean; count: number }>();

/** A like or unlike that shows at once, and is undone if it fails. */
export const optimisticLike =
  ({ record, liked, likesCount, show, send }: Like): WriteThunk =>
  async (dispatch, _, actions) => {
    const tap = { liked, count: Math.max(likesCount + (liked ? 1 : -1), 0) };
    const stored = pendingLikes.get(record) ?? { liked: !liked, count: likesCount };
    pendingLikes.set(record, Object.assign(stored, { lastTap: tap }));
    const showStored = (scoped: Actions) => {
      const hasNewerTap = (pendingLikes.get(record)?.lastTap ?? tap) !== tap;
      if (!hasNewerTap) show(stored.count, stored.liked, scoped);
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
    if (pendingLikes.get(record)?.lastTap === tap) pendingLikes.delete(record);
    return outcome;
  };
