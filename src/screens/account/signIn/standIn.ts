/** Sign-in helpers for a development build that runs against the stand-in. Other builds don't include them. */
export const standIn: typeof import('./StandInHelp') | undefined =
  __DEV__ && !process.env.EXPO_PUBLIC_API_HOST ? require('./StandInHelp') : undefined;
