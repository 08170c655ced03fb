import { Feed } from './Feed';

export const screens = {
  /** A part of the app's first script: most starts lead there, and its many small files would arrive one after another. */
  Feed: async () => Feed,
};
