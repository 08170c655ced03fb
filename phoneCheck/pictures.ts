// Draws the phones' screens:
//   npm run phoneShots                                        the home page
//   npm run phoneShots -- settings addPost                    these routes, by their keys in src/navigation/routeTable.ts
//   npm run phoneShots -- myTickets --modal                   shown as a modal, which is a sheet on iPhones
//   npm run phoneShots -- event --params '{"eventId":301}'    with these route parameters
//   npm run phoneShots -- settings --press Help --press "More actions"
//   npm run phoneShots -- addPost --keyboard --size small --text 1.35
//   npm run phoneShots -- settings --platform ios --as yuki@example.com --lang ja --theme light --last
// They are saved as shots/phone-settings-ios-large.png, the last one also as a page to inspect, shots/phone.html. A press
// finds a control by its label or a part of it, and types into a text field. A link can stand in a route's place. With
// `--as nobody` the app starts signed out. --last shows the last export, not the working copy.
import { mkdirSync, writeFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { parseArgs } from 'node:util';
import { openBrowser } from '../e2e/browser.ts';
import { introduced } from '../e2e/introduced.ts';
import { sampleParams } from '../e2e/sampleParams.ts';
import { PLATFORMS } from './app.ts';
import { exportBundles, loadBundle } from './bundles.ts';
import { DEVICES } from './device.ts';
import { drawPage } from './draw.ts';
import { launch } from './phone.ts';
import { resetServer, standIn } from './server.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    platform: { type: 'string' },
    size: { type: 'string' },
    text: { type: 'string', default: '1' },
    lang: { type: 'string', default: 'en' },
    theme: { type: 'string', default: 'dark' },
    keyboard: { type: 'boolean', default: false },
    modal: { type: 'boolean' },
    params: { type: 'string', default: '{}' },
    press: { type: 'string', multiple: true, default: [] },
    as: { type: 'string', default: 'ann@example.com' },
    last: { type: 'boolean' },
  },
});
const size = values.size === 'small' ? 'small' : 'large';
const platforms = PLATFORMS.filter((it) => !values.platform || it === values.platform);
if (!values.last) await exportBundles(platforms);
mkdirSync('shots', { recursive: true });
const browser = await openBrowser();
for (const platform of platforms) {
  const bundle = loadBundle(platform);
  const device = { ...DEVICES[platform][size], fontScale: Number(values.text), language: values.lang };
  const page = await browser.newPage({ viewport: device, deviceScaleFactor: 2 });
  await page.route(/^http/, async (route) => {
    const reply = (await standIn.fetch(new Request(route.request().url()))) ?? new Response(null, { status: 404 });
    await route.fulfill({ status: reply.status, body: Buffer.from(await reply.arrayBuffer()) });
  });
  for (const target of positionals.length ? positionals : ['home']) {
    resetServer();
    const storage = new Map([['theme', JSON.stringify(`kolvane-${values.theme}`)]]);
    // The keys are the same on phones.
    Object.assign(globalThis, { localStorage: { setItem: storage.set.bind(storage) } });
    introduced();
    const cookie = values.as === 'nobody' ? '' : standIn.openSession(values.as);
    const phone = await launch({ bundle, device, storage, cookie, onError: console.error });
    if (target.includes('://')) await phone.openLink(target);
    else if (target !== 'home') {
      const params = { ...sampleParams(standIn, values.as, target), ...(JSON.parse(values.params) as object) };
      await phone.openRoute(values.modal ? 'showModal' : 'push', target, params);
    }
    for (const text of values.press) {
      const { controls } = phone.readScreen();
      const matches = controls.filter(({ label }) => label.includes(text));
      const [control] = matches.sort((a, b) => a.label.length - b.label.length);
      if (!control) throw new Error(`No "${text}" among ${controls.map(({ label }) => label).join('; ')}`);
      await phone.press(control);
    }
    if (values.keyboard) await phone.openKeyboard();
    writeFileSync('shots/phone.html', drawPage(phone, values.keyboard));
    await page.goto(`${pathToFileURL('shots/phone.html')}`, { waitUntil: 'networkidle' });
    const path = `shots/phone-${target.replace(/\W+/g, '-')}-${platform}-${size}.png`;
    await page.screenshot({ path });
    console.log(path);
  }
}
await browser.close();
process.exit();
