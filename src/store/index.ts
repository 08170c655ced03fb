import { catalogue } from './catalogue';
import { createStore } from './kit/createStore';
import type { RootState } from './kit/types';
import { shownRecords } from './shownRecords';
import * as slices from './slices';

export const configureStore = (preloaded?: RootState) => createStore(catalogue, slices, { preloaded, shownRecords });
export type AppStore = ReturnType<typeof configureStore>;
