// The chat's data: a JSON tree that is read and written by path.
import { createHash } from 'node:crypto';

export type Tree = string | number | boolean | null | { [key: string]: Tree };
type Branch = { [key: string]: Tree };

export interface Query {
  /** The field with a number by which to order. */
  i?: string;
  /** The number and the key of the first and (`ep`, `en`) of the last child, both inclusive. */
  sp?: number;
  sn?: string;
  ep?: number;
  en?: string;
  /** The limit, counted from the left or right end as `vf` says. */
  l?: number;
  vf?: 'l' | 'r';
}

export const splitPath = (path: string) => path.split('/').filter(Boolean);
const isBranch = (value: Tree | undefined): value is Branch => typeof value === 'object' && value !== null;
const parseIntegerKey = (key: string) => (/^(0|-?[1-9]\d{0,9})$/.test(key) ? Number(key) : undefined);

/** Integer keys sort first, numerically; the others follow as strings. */
function compareKeys(a: string, b: string) {
  const [m, n] = [parseIntegerKey(a), parseIntegerKey(b)];
  if (m !== undefined && n !== undefined) return m - n;
  if (m !== undefined || n !== undefined) return m === undefined ? 1 : -1;
  return a < b ? -1 : a > b ? 1 : 0;
}

/** Replaces timestamp and increment placeholders with their values, and drops nulls and empty objects. */
function resolveServerValues(value: Tree | undefined, old: Tree): Tree {
  if (!isBranch(value)) return value ?? null;
  const serverValue = value['.sv'];
  if (serverValue === 'timestamp') return Date.now();
  if (isBranch(serverValue)) return (typeof old === 'number' ? old : 0) + Number(serverValue.increment);
  const entries = Object.entries(value)
    .map(([key, child]) => [key, resolveServerValues(child, isBranch(old) ? (old[key] ?? null) : null)] as const)
    .filter(([, child]) => child !== null);
  return entries.length ? Object.fromEntries(entries) : null;
}

export const readPath = (tree: Tree, path: string[]): Tree =>
  path.reduce<Tree>((node, key) => (isBranch(node) ? (node[key] ?? null) : null), tree);

export function writePath(tree: Tree, [key, ...rest]: string[], value: Tree | undefined): Tree {
  if (key === undefined) return resolveServerValues(value, tree);
  const { [key]: old, ...others } = isBranch(tree) ? tree : {};
  const child = writePath(old ?? null, rest, value);
  const next = child === null ? others : { ...others, [key]: child };
  return Object.keys(next).length ? next : null;
}

export function applyQuery(node: Tree, query?: Query): Tree {
  if (!query || !isBranch(node)) return node;
  const { i: field, sp, sn, ep, en, l, vf } = query;
  if (!field || field.startsWith('.')) throw new Error(`stand-in: order by ${field} is not supported`);
  const numberOf = (key: string) => {
    const value = readPath(node, [key, field]);
    return typeof value === 'number' ? value : Number.NEGATIVE_INFINITY;
  };
  const compare = (key: string, value: number, name: string | undefined) =>
    numberOf(key) - value || (name === undefined ? 0 : compareKeys(key, name));
  let keys = Object.keys(node).sort((a, b) => compare(a, numberOf(b), b));
  if (sp !== undefined) keys = keys.filter((key) => compare(key, sp, sn) >= 0);
  if (ep !== undefined) keys = keys.filter((key) => compare(key, ep, en) <= 0);
  if (l) keys = vf === 'r' ? keys.slice(-l) : keys.slice(0, l);
  return keys.length ? Object.fromEntries(keys.map((key) => [key, node[key]!])) : null;
}

/** The SDK's hash of a value. A transaction sends that of the value which it has changed. */
export function hashTree(node: Tree): string {
  if (node === null) return '';
  const sha1 = (text: string) => createHash('sha1').update(text).digest('base64');
  if (typeof node === 'number') {
    const bytes = Buffer.alloc(8);
    bytes.writeDoubleBE(node);
    return sha1(`number:${bytes.toString('hex')}`);
  }
  if (!isBranch(node)) return sha1(`${typeof node}:${node}`);
  const keys = Object.keys(node).sort(compareKeys);
  return sha1(keys.map((key) => `:${key}:${hashTree(node[key]!)}`).join(''));
}
