// Builds the API's nullable wrappers, such as {Valid, String}.
import type { NullBool, NullFloat64, NullInt64, NullString } from '../../src/api/records/index.ts';

type Maybe<Value> = Value | null | undefined;

/** An empty string counts as null. */
export const nullString = (text: Maybe<string>): NullString => ({ Valid: !!text, String: text ?? '' });
export const nullInt = (number: Maybe<number>): NullInt64 => ({ Valid: number != null, Int64: number ?? 0 });
/** An id of 0 counts as null. */
export const nullId = (id: Maybe<number>): NullInt64 => ({ Valid: !!id, Int64: id ?? 0 });
export const nullFloat = (number: Maybe<number>): NullFloat64 => ({ Valid: number != null, Float64: number ?? 0 });
export const nullBool = (flag: Maybe<boolean>): NullBool => ({ Valid: flag != null, Bool: flag ?? false });
