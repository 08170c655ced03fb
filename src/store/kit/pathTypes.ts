import type { RootState } from './types';

// The type at a dotted path: At<RootState, 'event.formData.title'> is string. A misspelt path gives NoSuch.
interface NoSuch<Field> {
  'there is no field': Field;
}
type Step<S, Field extends string> = Field extends `${infer List}[${number}]`
  ? Step<S, List> extends readonly (infer Row)[]
    ? Row
    : NoSuch<Field>
  : Field extends keyof S
    ? S[Field]
    : NoSuch<Field>;
export type At<S, Path extends string> = Path extends `${infer Field}.${infer Rest}`
  ? At<NonNullable<Step<S, Field>>, Rest>
  : Step<S, Path>;

// The type of a prop that takes the path of a `Value`: `model: PathOf<P, string>`.
export type PathOf<Path extends string, Value> = Path &
  (NonNullable<At<RootState, Path>> extends Value ? unknown : { 'expected here': Value; found: At<RootState, Path> });
