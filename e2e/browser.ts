// The browser for flows and screenshots: an installed Chrome if there is one, else the Chromium from node_modules.

import { copyFileSync, existsSync, mkdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import bundled from '@sparticuz/chromium';
import { type Browser, chromium } from 'playwright-core';

const installedChrome = [
  process.env.CHROME,
  '/usr/bin/google-chrome',
  '/usr/bin/chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
].find((path) => path && existsSync(path));

/** Copies the Japanese fonts, which the machine may lack, to a folder for this browser only. Returns the folder. */
function installFonts(): string {
  const folder = fileURLToPath(new URL('../node_modules/.cache/fonts/', import.meta.url));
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

export async function openBrowser({ isVisible = false, flags = [] as string[] } = {}): Promise<Browser> {
  const environment = { ...process.env, XDG_DATA_HOME: installFonts() } as Record<string, string>;
  return chromium.launch({
    executablePath: installedChrome ?? (await bundled.executablePath()),
    args: [...(installedChrome ? [] : bundled.args), ...flags],
    headless: !isVisible,
    env: environment,
  });
}
