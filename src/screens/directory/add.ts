import type { Kind } from '@/screens/kit/entries';
import type { Walker } from '@/screens/kit/screen';

/** Opens the empty form for a new entry. */
export function add(kind: Kind, { actions, navigator }: Walker) {
  actions[`clear${kind}`]();
  return navigator.showModal(`add${kind}`);
}
