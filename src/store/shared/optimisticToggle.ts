import { isPassing } from '@/api/errors';
import type { Actions, Dispatch, Thunk } from '../kit/types';
import type { WriteThunk } from '../kit/write';
import { countEveryTap } from '../kit/writeRecipes';
import type { RecordKind } from '../shownRecords';

/** The options that make a `write` the request for a toggle. */
export interface ToggleOptions extends ReturnType<typeof countEveryTap> {
  input: () => readonly unknown[];
  canRepeat: 'once';
  then: (reply: unknown, actions: Actions, dispatch: Dispatch) => void;
  otherwise: (error: unknown, actions: Actions, dispatch: Dispatch) => void;
}

interface Toggle {
  /** Names what is switched on or off, as its write does: "events/12/like". */
  name: string;
  /** What is liked. It loads again if the server refuses the tap, as somebody may have deleted it. */
  of?: RecordKind;
  /** The state after the tap. */
  isOn: boolean;
  /** How many have liked it, as it was shown before the tap. */
  count?: number;
  /** Shows either state wherever it appears, with the count that goes with it. */
  show: (isOn: boolean, count: number) => Thunk<unknown>;
  /** Makes the write, with these options among its own. */
  send: (options: ToggleOptions) => WriteThunk;
}

/** By name, while taps or older reloads are under way: the last tap, and the state that the server is known to have. */
const pending = new Map<string, { lastTap?: object; isOn: boolean }>();

export const isBeingToggled = (name: string) => pending.has(name);

/** A like, a vote or a switch: it shows at once, and is undone if it fails. What is loaded meanwhile doesn't undo it. */
export const optimisticToggle =
  ({ name, of, isOn, count = 0, show, send }: Toggle): WriteThunk =>
  async (dispatch, _getState, _actions, context) => {
    const { session } = context;
    const tap = {};
    const stored = pending.get(name) ?? { isOn: !isOn };
    pending.set(name, Object.assign(stored, { lastTap: tap }));
    const newCount = Math.max(count + (isOn ? 1 : -1), 0);
    const isLastTap = () => (pending.get(name)?.lastTap ?? tap) === tap;
    const showIfLast = (value: boolean, scoped: Dispatch) =>
      void (context.session === session && isLastTap() && scoped(show(value, value === isOn ? newCount : count)));
    const showTap = () => showIfLast(isOn, dispatch);
    showTap();
    const stopShowing = context.requestEnds.subscribe(showTap); // what is loaded before it is sent lacks it
    function settle(scoped: Dispatch) {
      stopShowing();
      const showStored = () => showIfLast(stored.isOn, scoped);
      showStored();
      const older = [...context.pendingRequests].map(({ ended }) => ended.then(showStored));
      void Promise.all(older).then(() => isLastTap() && pending.delete(name));
    }

    const outcome = await dispatch(
      send({
        input: () => [name],
        ...countEveryTap(name),
        canRepeat: 'once',
        then(_reply, _scopedActions, scoped) {
          stored.isOn = isOn;
          settle(scoped);
        },
        otherwise(error, _scopedActions, scoped) {
          settle(scoped);
          if (of && !isPassing(error)) context.freshness.changed([of]);
        },
      }),
    );
    stopShowing();
    if (!outcome.ok && outcome.isStale && isLastTap()) pending.delete(name);
    return outcome;
  };
