import type { Locator, Page } from 'playwright-core';

/** A little more than the time in which the app ignores a second press as a double tap. */
const BETWEEN_TAPS_MS = 320;
const lastTaps = new WeakMap<Page, number>();

/** Clicks no faster than a person would, so that NEXT on two screens in a row counts twice. */
export async function tap(target: Locator) {
  const page = target.page();
  await page.waitForTimeout(Math.max(0, (lastTaps.get(page) ?? 0) + BETWEEN_TAPS_MS - Date.now()));
  await target.click();
  lastTaps.set(page, Date.now());
}
