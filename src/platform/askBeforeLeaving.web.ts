/** When the page is closed or loaded again, the browser asks first, if `isNeeded` by then. */
export const askBeforeLeaving = (isNeeded: () => boolean) =>
  window.addEventListener('beforeunload', (event) => {
    if (isNeeded()) event.preventDefault();
  });
