import type { Actions } from '../kit/types';
import type { WriteThunk } from '../kit/write';
import { optimisticToggle, type ToggleOptions } from './optimisticToggle';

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
  send: (options: ToggleOptions) => WriteThunk;
}

/** A like or unlike that shows at once, with the number of likes. */
export function optimisticLike({ record, liked, likesCount, show, send }: Like): WriteThunk {
  const newCount = Math.max(likesCount + (liked ? 1 : -1), 0);
  return optimisticToggle({
    name: `${record}/like`,
    isOn: liked,
    show: (isOn) => (_dispatch, _getState, actions) => show(isOn === liked ? newCount : likesCount, isOn, actions),
    send,
  });
}
