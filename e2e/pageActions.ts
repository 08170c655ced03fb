// Finding and pressing things by their names, on the screen in view.
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { introduced } from './introduced.ts';
import { tap } from './tap.ts';

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
export const click = (page: Page, name: string | RegExp) => button(page, name).last().click();
/** For the top bar's buttons, and for what may come up where the last click was: both ignore a quick second tap. */
export const press = (page: Page, name: string | RegExp) => tap(button(page, name).last());
export const toggle = (page: Page, name: string) => page.getByRole('switch', { name }).last().click();
export const sees = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true }).last().waitFor();

/** Opens a window without welcome pages, and without the animations that each click would wait for. */
export async function openWithoutWaits(open: FlowContext['open'], email: string) {
  const page = await open(email);
  await Promise.all([page.evaluate(introduced), page.emulateMedia({ reducedMotion: 'reduce' })]);
  return page;
}
