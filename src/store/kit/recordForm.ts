import { fieldsWith, isSame, mergeValue } from './merge';

/** The part of a slice that is a form over a stored record. */
interface RecordForm<Form> {
  formData: Form;
  /** What the form was filled from. The user has changed what differs from it. */
  formOriginal?: Form;
}

/** The slice's fields after its form was filled with a record: `set(s, fillForm(record))`. */
export const fillForm = <Form>(record: Form): Required<RecordForm<Form>> => ({
  formData: record,
  formOriginal: record,
});

/** These store paths, and for a record's form also that of the copy that it was filled from. */
export const withOriginals = (paths: readonly string[]) =>
  paths.flatMap((path) => (path.endsWith('.formData') ? [path, path.replace(/formData$/, 'formOriginal')] : path));

export type Fields = Readonly<Record<string, unknown>>;
/** These fields as they are stored, but for what the user has changed. */
export const mergeForm = (
  fields: readonly string[],
  { stored, original, edited }: Record<'stored' | 'original' | 'edited', Fields>,
): Fields => {
  const isUntouched = (field: string) => isSame(edited[field], original[field]);
  return Object.fromEntries(
    fields.map((field) => [
      field,
      fieldsWith(field).every(isUntouched)
        ? stored[field]
        : mergeValue(field, { stored: stored[field], original: original[field], edited: edited[field] }),
    ]),
  );
};

/**
 * The same after a newer copy of a record has come: `set(s, { data, ...refillForm(s, data) })`. A form over that record
 * takes over what the user hasn't changed in it; any other form is left alone.
 */
export function refillForm<Form extends object>(
  { formData, formOriginal }: RecordForm<Form>,
  record: NoInfer<Form>,
): Partial<RecordForm<Form>> {
  const [now, before, news] = [formData, formOriginal ?? {}, record] as Fields[] as [Fields, Fields, Fields];
  if (!formOriginal || news.id !== before.id) return {};
  const taken = mergeForm(Object.keys(news), { stored: news, original: before, edited: now });
  return { formData: { ...formData, ...taken }, formOriginal: record };
}
