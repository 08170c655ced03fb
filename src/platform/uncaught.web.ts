/**
 * Reports script errors, by their message if no error object came along, and unhandled rejections.
 */
export function onUncaught(report: (thrown: unknown) => Promise<void>) {
  addEventListener('error', ({ error, message }) => void report(error ?? message));
  addEventListener('unhandledrejection', ({ reason }) => void report(reason));
}
