/** Reports uncaught errors, then passes them on to the system's handler. */
export function onUncaught(report: (thrown: unknown) => Promise<void>) {
  const next = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    void report(error).finally(() => next(error, isFatal));
  });
}
