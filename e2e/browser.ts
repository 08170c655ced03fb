// A browser for the flows and pictures: the machine's own Chrome where there is one, else the one among the packages.
import { copyFileSync, existsSync, mkdirSync } from 'node:fs';
import bundled from '@sparticuz/chromium';
import { type Browser, chromium } from 'playwright-core';

const own = [
  process.env.CHROME,
  '/usr/bin/google-chrome',
  '/usr/bin/chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
].find((path) => path && existsSync(path));

/** Fonts that the machine may lack, put where only this browser finds them. */
function fonts(): string {
  const folder = new URL('../node_modules/.cache/fonts/', import.meta.url).pathname;
  mkdirSync(`${folder}fonts`, { recursive: true });
  for (const weight of ['400Regular', '700Bold']) {
    const name = `NotoSansJP_${weight}.ttf`;
    const target = `${folder}fonts/${name}`;
    if (!existsSync(target)) {
      copyFileSync(
        new URL(`../node_modules/@expo-google-fonts/noto-sans-jp/${weight}/${name}`, import.meta.url),
        target,
      );
    }
  }
  return folder;
}

export async function openBrowser({ isVisible = false } = {}): Promise<Browser> {
  const environment = { ...process.env, XDG_DATA_HOME: fonts() } as Record<string, string>;
  return chromium.launch({
    executablePath: own ?? (await bundled.executablePath()),
    args: own ? [] : bundled.args,
    headless: !isVisible,
    env: environment,
  });
}
