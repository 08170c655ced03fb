/** What helps while the server's stand-in serves a development build; there is nothing of it in any other. */
export const standIn: typeof import('./StandInHelp') | undefined =
  __DEV__ && !process.env.EXPO_PUBLIC_API_HOST ? require('./StandInHelp') : undefined;
