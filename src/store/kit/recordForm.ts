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

/**
 * The same after a newer copy of a record has come: `set(s, { data, ...refillForm(s, data) })`. A form over that record
 * takes over what the user hasn't changed in it; any other form is left alone.
 */
export function refillForm<Form extends object>(
  { formData, formOriginal }: RecordForm<Form>,
  record: NoInfer<Form>,
): Partial<RecordForm<Form>> {
  type Fields = Record<string, unknown>;
  const [now, before, news] = [formData, formOriginal ?? {}, record] as Fields[] as [Fields, Fields, Fields];
  if (!formOriginal || news.id !== before.id) return {};
  const isUntouched = (field: string) => isSame(now[field], before[field]);
  const untouched = Object.keys(news).filter((field) => fieldsWith(field).every(isUntouched));
  const taken = Object.fromEntries(
    Object.keys(news).map((field) => [
      field,
      untouched.includes(field)
        ? news[field]
        : mergeValue(field, { stored: news[field], original: before[field], edited: now[field] }),
    ]),
  );
  return { formData: { ...formData, ...taken }, formOriginal: record };
}
