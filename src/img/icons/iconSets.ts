// The icon fonts. Our own and the glyphs of Material Icons that the app names load at the start, whole sets when a screen
// first draws one of theirs. Ours holds copies of some of those, under their full names: what the first screens show must
// not wait for a whole set.

import createIconSet from '@expo/vector-icons/createIconSet';
import type MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { loadAsync, unloadAsync } from 'expo-font';
import { createEmitter } from '@/utils/observable';
import { untilLoaded } from '@/utils/untilLoaded';
import glyphs from './glyphs.json';
import materialGlyphs from './materialGlyphs.json';

const KolvaneIcons = createIconSet(glyphs, 'Kolvane', require('./Kolvane.ttf'));
const NamedMaterialIcons = createIconSet(materialGlyphs, 'Material', require('./Material.ttf'));

interface IconSet {
  glyphMap: Readonly<Record<string, number | string>>;
  getFontFamily: () => string;
  font: Record<string, unknown>;
}

const further = {
  MaterialIcons: () => import('@expo/vector-icons/MaterialIcons'),
  Entypo: () => import('@expo/vector-icons/Entypo'),
  Ionicons: () => import('@expo/vector-icons/Ionicons'),
  MaterialCommunityIcons: () => import('@expo/vector-icons/MaterialCommunityIcons'),
  FontAwesome: () => import('@expo/vector-icons/FontAwesome'),
  Feather: () => import('@expo/vector-icons/Feather'),
};
type Further = typeof further;
type NamesOf<Set extends keyof Further> = keyof Awaited<ReturnType<Further[Set]>>['default']['glyphMap'] & string;

type OwnIcon = keyof typeof glyphs;
/** "Soccer" of our own font, "add" of Material Icons, "FontAwesome:caret-right" of the others. */
export type IconName =
  OwnIcon | keyof typeof MaterialIcons.glyphMap | { [Set in keyof Further]: `${Set}:${NamesOf<Set>}` }[keyof Further];

interface Glyph {
  fontFamily: string;
  text: string;
}

const loaded = new Map<string, IconSet>();
const asked = new Set<string>();
const fontLoads = createEmitter();

async function load(name: string, open: () => Promise<{ default: IconSet }>) {
  asked.add(name);
  const icons = await untilLoaded(async () => {
    const { default: set } = await open();
    try {
      await loadAsync(set.font as Parameters<typeof loadAsync>[0]);
    } catch (error) {
      await unloadAsync(set.getFontFamily()); // else the next try takes it for loaded
      throw error;
    }
    return set;
  });
  loaded.set(name, icons);
  fontLoads.emit();
}
const loadOwn = (name: string, set: IconSet) => load(name, async () => ({ default: set }));

/** Resolves when the two fonts that every screen uses have loaded. */
export const iconsReady = Promise.all([loadOwn('own', KolvaneIcons), loadOwn('material', NamedMaterialIcons)]);

export const watchIcons = fontLoads.subscribe;

/** An icon's character and font. Undefined while the font loads, or if no set has the name. */
export function glyphOf(name: string): Glyph | undefined {
  if (name in glyphs) return find('own', name);
  if (name in materialGlyphs) return find('material', name);
  const [set, ofSet] = (name.includes(':') ? name : `MaterialIcons:${name}`).split(':') as [string, string];
  if (!asked.has(set) && set in further) void load(set, further[set as keyof Further]);
  return find(set, ofSet);
}

const found = new Map<string, Glyph>();
function find(set: string, name: string) {
  const key = `${set}:${name}`;
  const icons = loaded.get(set);
  const code = icons?.glyphMap[name];
  if (icons && code !== undefined && !found.has(key))
    found.set(key, {
      fontFamily: icons.getFontFamily(),
      text: typeof code === 'number' ? String.fromCodePoint(code) : code,
    });
  return found.get(key);
}
