import type { WriteThunk } from '../kit/write';

/** By toggle: the value that the server last confirmed, and how many taps still wait for their reply. */
const pending = new Map<string, { confirmed: boolean; taps: number }>();

export const hasPendingTaps = (key: string) => pending.has(key);

/**
 * Shows a like or a vote at once and sends it. When the last of several quick taps has its reply, the value that the
 * server confirmed is shown, which undoes the taps that failed. `key` names the toggle and its user.
 */
export const optimisticToggle =
  (key: string, value: boolean, show: (value: boolean) => void, send: WriteThunk): WriteThunk =>
  async (dispatch) => {
    const toggle = pending.get(key) ?? { confirmed: !value, taps: 0 };
    pending.set(key, toggle);
    toggle.taps += 1;
    show(value);
    const outcome = await dispatch(send);
    if (outcome.ok) toggle.confirmed = value;
    toggle.taps -= 1;
    if (toggle.taps > 0) return outcome;
    pending.delete(key);
    if (outcome.ok || !outcome.isStale) show(toggle.confirmed);
    return outcome;
  };
