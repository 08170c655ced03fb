// Enforces the database's rules, database.rules.json, as the real database does: a `.read` or `.write` that holds
// somewhere on the way to a path allows it, and every `.validate` on that way and below it must hold.
import { readFileSync } from 'node:fs';
import { readPath, type Tree } from './tree.ts';

interface Rules {
  [key: string]: Rules | string | boolean | string[];
}
/** A node of the rules, with the path that it stands for and the keys that its wildcards stand for. */
interface Place {
  rules: Rules;
  path: string[];
  keys: Record<string, string>;
}

const { rules } = JSON.parse(readFileSync('database.rules.json', 'utf8')) as { rules: Rules };

/** The value at a path, as the rules' expressions see it. */
const snapshot = (tree: Tree, path: string[]) => ({
  val: () => readPath(tree, path),
  exists: () => readPath(tree, path) !== null,
  child: (below: string) => snapshot(tree, [...path, ...below.split('/')]),
  parent: () => snapshot(tree, path.slice(0, -1)),
  hasChildren: (names: string[] = []) =>
    typeof readPath(tree, path) === 'object' && names.every((name) => readPath(tree, [...path, name]) !== null),
  isString: () => typeof readPath(tree, path) === 'string',
  isNumber: () => typeof readPath(tree, path) === 'number',
  isBoolean: () => typeof readPath(tree, path) === 'boolean',
});

function holds(rule: Rules[string] | undefined, { path, keys }: Place, uid: string | undefined, now: Tree, next = now) {
  const names = {
    auth: uid === undefined ? null : { uid },
    root: snapshot(now, []),
    data: snapshot(now, path),
    newData: snapshot(next, path),
    now: Date.now(),
    ...keys,
  };
  try {
    // Texts have `matches` there, but `search` here.
    const expression = `${rule}`.replace(/\.matches\((.*?\/)\)/g, '.search($1) >= 0');
    return new Function(...Object.keys(names), `return ${expression}`)(...Object.values(names)) === true;
  } catch {
    return false;
  }
}

function enter({ rules, path, keys }: Place, key: string): Place | undefined {
  const wildcard = Object.keys(rules).find((name) => name.startsWith('$'));
  const name = key in rules ? key : wildcard;
  const below = name && rules[name];
  if (typeof below !== 'object' || Array.isArray(below)) return undefined;
  return { rules: below, path: [...path, key], keys: name === wildcard ? { ...keys, [wildcard!]: key } : keys };
}

/** The rules from the root to a path, as far as there are any. */
function placesTo(path: string[]) {
  const places: Place[] = [{ rules, path: [], keys: {} }];
  for (const key of path) {
    const next = enter(places.at(-1)!, key);
    if (!next) break;
    places.push(next);
  }
  return places;
}

function isValid(place: Place, uid: string | undefined, now: Tree, next: Tree, deep: boolean): boolean {
  const value = readPath(next, place.path);
  if (value === null) return true;
  const rule = place.rules['.validate'];
  if (rule !== undefined && !holds(rule, place, uid, now, next)) return false;
  if (!deep || typeof value !== 'object') return true;
  return Object.keys(value).every((key) => {
    const below = enter(place, key);
    return !below || isValid(below, uid, now, next, true);
  });
}

export const mayRead = (uid: string | undefined, tree: Tree, path: string[]) =>
  placesTo(path).some((place) => holds(place.rules['.read'], place, uid, tree));

/** Whether the user may write at this path, when that and all that is written with it turns `now` into `next`. */
export function mayWrite(uid: string | undefined, now: Tree, next: Tree, path: string[]) {
  const places = placesTo(path);
  return (
    places.some((place) => holds(place.rules['.write'], place, uid, now, next)) &&
    places.every((place) => isValid(place, uid, now, next, place.path.length === path.length))
  );
}
