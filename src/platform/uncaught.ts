/** Hands over what nobody caught, then lets the phone do what it does about it. */
export function onUncaught(report: (thrown: unknown) => Promise<void>) {
  const next = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    void report(error).finally(() => next(error, isFatal));
  });
}
