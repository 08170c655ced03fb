/** The systems close an app without asking. */
export const askBeforeLeaving = (_isNeeded: () => boolean) => {};
