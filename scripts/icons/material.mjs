// Cuts Material Icons down to the glyphs that the app's code names, so that the first screen doesn't wait for all 2,200.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import subsetFont from 'subset-font';

const root = new URL('../../', import.meta.url);
const vendor = 'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons/';
const read = (path, encoding) => readFileSync(new URL(path, root), encoding);

const codes = JSON.parse(read(`${vendor}glyphmaps/MaterialIcons.json`, 'utf8'));
const sources = readdirSync(new URL('src', root), { recursive: true }).filter(
  (path) => /\.tsx?$/.test(path) && !path.includes('.test.'),
);
// A few of these words mean something else. Their glyphs do no harm.
const words = new Set(
  sources.flatMap((path) => read(`src/${path}`, 'utf8').match(/(?<=['"])[a-z\d-]+(?=['"])/g) ?? []),
);
const names = [...words].filter((name) => Object.hasOwn(codes, name)).sort();

const text = names.map((name) => String.fromCodePoint(codes[name])).join('');
const font = await subsetFont(read(`${vendor}Fonts/MaterialIcons.ttf`), text, { targetFormat: 'sfnt' });
const app = (name) => new URL(`src/img/icons/${name}`, root);
writeFileSync(app('Material.ttf'), font);
writeFileSync(
  app('materialGlyphs.json'),
  `${JSON.stringify(Object.fromEntries(names.map((name) => [name, codes[name]])), null, 2)}\n`,
);
console.log(`${names.length} of Material Icons' glyphs, ${font.length} bytes`);
