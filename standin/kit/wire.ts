// The server's nullable forms, as its records carry them.
import type { NullBool, NullFloat64, NullInt64, NullString } from '../../src/api/records/index.ts';

type Maybe<Value> = Value | null | undefined;

/** No text is as good as an empty one. */
export const nullText = (text: Maybe<string>): NullString => ({ Valid: !!text, String: text ?? '' });
export const nullNumber = (number: Maybe<number>): NullInt64 => ({ Valid: number != null, Int64: number ?? 0 });
/** An id of 0 names nothing. */
export const nullId = (id: Maybe<number>): NullInt64 => ({ Valid: !!id, Int64: id ?? 0 });
export const nullReal = (number: Maybe<number>): NullFloat64 => ({ Valid: number != null, Float64: number ?? 0 });
export const nullFlag = (flag: Maybe<boolean>): NullBool => ({ Valid: flag != null, Bool: flag ?? false });
