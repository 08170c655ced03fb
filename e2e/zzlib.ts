/*
 * Starts a browser and a server with the development code, and hands out a function that opens
 * signed-in windows. Each window has a context of its own, so several users don't share a session,
 * and comes with helpers bound to its page. Errors in a page are printed and don't stop the
 * script.
 */
import { openBrowser } from './browser.ts';
import { devCode } from './devServer.ts';
import { introduced } from './introduced.ts';
import { serveApp } from './serveApp.ts';
export async function setup() {
  const browser = await openBrowser();
  const { url, standIn } = await serveApp(await devCode());
  const open = async (email: string, lang = 'ja', size = { width: 375, height: 667 }) => {
    const context = await browser.newContext({ viewport: size, locale: lang, timezoneId: 'Asia/Tokyo' });
    context.setDefaultTimeout(15000);
    const page = await context.newPage();
    await page.addInitScript(introduced);
    page.on('pageerror', (e) => console.log('PAGEERROR', email, e.message));
    page.on('console', (line) => line.type() === 'error' && !line.text().includes('WebSocket') && console.log('CONSOLE', line.text().slice(0, 300)));
    await context.request.post(`${url}1/login`, { data: { email, password: 'demo' } });
    await page.goto(`${url}?lang=${lang}`);
    await page.getByRole('tab').first().waitFor();
    await page.waitForLoadState('networkidle');
    // The wait is longer than the time in which the app takes a second press for a double tap.
    const press = async (name: string | RegExp) => { await page.waitForTimeout(350); await page.getByRole('button', { name, exact: true }).last().click(); };
    const text = async (name: string | RegExp) => { await page.waitForTimeout(350); await page.getByText(name, { exact: true }).last().click(); };
    const shot = async (n: string) => { await page.waitForTimeout(700); await page.screenshot({ path: `shots/zz-${n}.png` }); };
    return { page, press, text, shot };
  };
  // Exits outright, since the server isn't closed here.
  return { browser, url, standIn, open, end: async () => { await browser.close(); process.exit(); } };
}
