// What a field may hold, and how it is read from a request: JSON, or the text of a form.
import { refuse } from './refusal.ts';

export interface Kind<Value> {
  empty: Value;
  read: (given: unknown) => Value;
}
export type Kinds = Record<string, Kind<unknown>>;
export type Values<Some> = { -readonly [Name in keyof Some]: Some[Name] extends Kind<infer Value> ? Value : never };

/** The wire writes nullable values as {Valid, Int64} and the like; inside they are plain. */
function plain(given: unknown): unknown {
  if (!isRecord(given) || !('Valid' in given)) return given;
  return given.Valid ? (given.String ?? given.Int64 ?? given.Float64 ?? given.Bool) : null;
}
const isEmpty = (given: unknown) => given === undefined || given === null || given === '' || given === 'null';

export const isRecord = (given: unknown): given is Record<string, unknown> =>
  typeof given === 'object' && given !== null && !Array.isArray(given);

function kind<Value>(empty: Value, parse: (given: unknown) => Value): Kind<Value> {
  return {
    empty,
    read: (given) => {
      const value = plain(given);
      return isEmpty(value) ? empty : parse(value);
    },
  };
}

export const text = kind('', String);
export const number = kind(0, (given) => Number(given) || 0);
export const flag = kind(false, (given) => given === true || given === 'true');
/** Kept in one form, since the phones send their own offsets and lists sort by it. */
export const moment = kind('', (given) => {
  const at = new Date(String(given));
  return Number.isNaN(at.getTime()) ? refuse(400, 'Not a date') : at.toISOString();
});

export const oneOf = <Option extends string>(...options: Option[]): Kind<Option> =>
  kind(options[0]!, (given) => options.find((option) => option === given) ?? options[0]!);
export const orNull = <Value>(of: Kind<Value>): Kind<Value | null> => kind<Value | null>(null, of.read);
/** A form sends a list of one like a single value. */
export const list = <Value>(of: Kind<Value>): Kind<readonly Value[]> => ({
  empty: [],
  read: (given) => (given === undefined ? [] : [given].flat().map(of.read)),
});
/** Kept as it comes: what the server itself makes. */
export const whole = <Value>(empty: Value): Kind<Value> => ({ empty, read: (given) => (given ?? empty) as Value });

/** The fields of a request's body; what it leaves out is empty. */
export function fields<Some extends Kinds>(some: Some, body: unknown): Values<Some> {
  const given = isRecord(body) ? body : {};
  return Object.fromEntries(Object.entries(some).map(([name, { read }]) => [name, read(given[name])])) as Values<Some>;
}
