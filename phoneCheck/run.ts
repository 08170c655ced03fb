// Starts the phones' production bundles and presses through their screens. See README.md in this folder.
import { parseArgs } from 'node:util';
import { PLATFORMS } from './app.ts';
import { compileWithHermes, exportBundles, loadBundle } from './bundles.ts';
import { DEVICES } from './device.ts';
import { walk } from './walk.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    steps: { type: 'string', default: '400' },
    seed: { type: 'string', default: '1' },
    as: { type: 'string', default: 'ann@example.com' },
    last: { type: 'boolean' },
    verbose: { type: 'boolean', default: false },
  },
});
/**
 * Without a name all platforms run. The order is that of `PLATFORMS`, not of the command line.
 */
const platforms = PLATFORMS.filter((it) => !positionals.length || positionals.includes(it));
const [steps, seed] = [Number(values.steps), Number(values.seed)];
// An unknown or repeated name makes the filtered list shorter than the given one: "ios web" leaves
// one platform for two names. A word such as "ten" becomes NaN, which `isInteger` refuses.
if (platforms.length < positionals.length || ![steps, seed].every((it) => Number.isInteger(it) && it >= 0)) {
  console.error('Usage: npm run phones -- [ios|android] [--steps N] [--seed N] [--as EMAIL] [--last] [--verbose]');
  process.exit(2);
}

// Must be done before `loadBundle` below. With `--last` the bundles of an earlier export are used.
if (!values.last) await exportBundles(platforms);
const titles = new Set<string>();
let failureCount = 0;
for (const platform of platforms) {
  const [bundle, device] = [loadBundle(platform), DEVICES[platform].large];
  // Both run side by side, and if either rejects, the whole run ends there.
  const [compileErrors, result] = await Promise.all([
    compileWithHermes(platform),
    walk({ bundle, device, email: values.as, steps, seed, isVerbose: values.verbose }),
  ]);
  const failures = [...compileErrors, ...result.failures];
  console.log(`${platform}: ${[...result.titles].sort().join(', ')}\n`);
  for (const failure of failures) console.log(`FAILED on ${platform}: ${failure}\n`);
  // A title seen on both platforms counts once in the total, whereas failures add up per platform.
  for (const title of result.titles) titles.add(title);
  failureCount += failures.length;
}
console.log(`${titles.size} screens drawn on ${platforms.join(' and ')}, ${failureCount} failures`);
// Setting the code instead of calling `process.exit` lets Node finish writing the output first.
process.exitCode = failureCount ? 1 : 0;
