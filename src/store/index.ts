import { catalogue } from './catalogue';
import { createStore } from './kit/createStore';
import type { RootState } from './kit/types';
import { shownRecords } from './shownRecords';
import * as slices from './slices';

/** Each row of `shownRecords` is about a key of the store. */
const checkedCatalogue = catalogue satisfies Record<keyof typeof shownRecords, unknown>;
export const configureStore = (preloaded?: RootState) =>
  createStore(checkedCatalogue, slices, { preloaded, shownRecords });
export type AppStore = ReturnType<typeof configureStore>;
