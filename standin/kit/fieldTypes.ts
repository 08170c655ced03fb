// The types of table fields. Each has a default value and parses its value from JSON or form text.
import { refuse } from './httpError.ts';

interface FieldType<Value> {
  defaultValue: Value;
  read: (raw: unknown) => Value;
}
export type FieldTypes = Record<string, FieldType<unknown>>;
export type FieldValues<Types> = {
  -readonly [Name in keyof Types]: Types[Name] extends FieldType<infer Value> ? Value : never;
};

/** The API wraps nullable values as {Valid, Int64} and the like; the store holds plain values. */
function unwrapNullable(raw: unknown): unknown {
  if (!isRecord(raw) || !('Valid' in raw)) return raw;
  return raw.Valid ? (raw.String ?? raw.Int64 ?? raw.Float64 ?? raw.Bool) : null;
}
const isEmpty = (raw: unknown) => raw === undefined || raw === null || raw === '' || raw === 'null';

export const isRecord = (raw: unknown): raw is Record<string, unknown> =>
  typeof raw === 'object' && raw !== null && !Array.isArray(raw);

function fieldType<Value>(defaultValue: Value, parse: (raw: unknown) => Value): FieldType<Value> {
  return {
    defaultValue,
    read: (raw) => {
      const value = unwrapNullable(raw);
      return isEmpty(value) ? defaultValue : parse(value);
    },
  };
}

export const text = fieldType('', String);
export const number = fieldType(0, (raw) => Number(raw) || 0);
export const flag = fieldType(false, (raw) => raw === true || raw === 'true');
/** Normalised to UTC, because phones send their own offsets and lists sort by this string. */
export const dateTime = fieldType('', (raw) => {
  const date = new Date(String(raw));
  return Number.isNaN(date.getTime()) ? refuse(400, 'Not a date') : date.toISOString();
});

export const oneOf = <Option extends string>(...options: Option[]): FieldType<Option> =>
  fieldType(options[0]!, (raw) => options.find((option) => option === raw) ?? options[0]!);
export const nullable = <Value>(type: FieldType<Value>): FieldType<Value | null> =>
  fieldType<Value | null>(null, type.read);
/** Also accepts a single value, which is how a form sends a list of one. */
export const list = <Value>(type: FieldType<Value>): FieldType<readonly Value[]> => ({
  defaultValue: [],
  read: (raw) => (raw === undefined ? [] : [raw].flat().map(type.read)),
});
/** Any value, stored without validation. */
export const json = <Value>(defaultValue: Value): FieldType<Value> => ({
  defaultValue,
  read: (raw) => (raw ?? defaultValue) as Value,
});

/** Parses these fields of a request body; a missing one gets its type's default value. */
export function readFields<Types extends FieldTypes>(types: Types, body: unknown): FieldValues<Types> {
  const values = isRecord(body) ? body : {};
  return Object.fromEntries(
    Object.entries(types).map(([name, { read }]) => [name, read(values[name])]),
  ) as FieldValues<Types>;
}
