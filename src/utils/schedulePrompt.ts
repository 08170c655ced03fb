let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Schedules a prompt such as a pop-up. There is one timer for the whole app, so a newer prompt cancels a pending one.
 */
export function schedulePrompt(milliseconds: number, run: () => unknown) {
  clearTimeout(timer);
  timer = setTimeout(run, milliseconds);
}
