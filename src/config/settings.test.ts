/*
 * Collects the EXPO_PUBLIC_ names from the sources and from docs/settings.md and compares them as
 * sorted sets, so an undocumented setting fails as well as a stale one.
 */
import { globSync, readFileSync } from 'node:fs';

const settingsIn = (path: string) => readFileSync(path, 'utf8').match(/EXPO_PUBLIC_\w+/g) ?? [];

test('docs/settings.md has every setting that the app reads, and no other', () => {
  const read = globSync('src/**/*.{ts,tsx}', { exclude: (path) => path.endsWith('.test.ts') }).flatMap(settingsIn);
  expect([...new Set(settingsIn('docs/settings.md'))].sort()).toEqual([...new Set(read)].sort());
});
