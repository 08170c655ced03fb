import { segments } from '@/store/kit/forms';
import type { Subject } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import { type RecordKind, type ShownRecords, shownRecords } from '@/store/shownRecords';
import type { ClosedForm } from './reopenForm';

/** The parameters by which routes name a record, where that isn't its kind with "Id". */
const paramsOf: { readonly [Kind in RecordKind]?: readonly string[] } = {
  event: ['eventId', 'gameId'],
  score: ['gameId'],
  member: ['teamMemberId'],
  albumFile: ['fileId'],
  giftMessage: ['messageId'],
};

/** The id of the record that a form holds under this key. */
export function heldId(state: RootState, key: string): Subject | undefined {
  type Held = { id?: Subject } | undefined;
  const slice = state[segments(key)[0] as keyof RootState] as { formData?: Held; data?: Held } | undefined;
  return (slice?.formData ?? slice?.data)?.id;
}

/** Whether the form edits this record, or was filled in on a page about it. A score goes by its game's id. */
export function isAbout(
  { screens, keys, state }: Pick<ClosedForm, 'screens' | 'keys' | 'state'>,
  kind: RecordKind,
  id: Subject,
) {
  const params = paramsOf[kind] ?? [`${kind}Id`];
  const isOnItsPage = screens.some(
    ({ form, route }) =>
      (form.edit || form.inputEdit || form.picks.size) &&
      params.some((name) => (route as Readonly<Record<string, unknown>>)[name] === id),
  );
  const isHeldUnder = (key: string) => {
    const root = segments(key)[0]!;
    if (root === 'scoreForm') return kind === 'score' && state.scoreForm.data.gameId === id;
    return (shownRecords as ShownRecords)[root]?.holds === kind && heldId(state, key) === id;
  };
  return isOnItsPage || keys.some(isHeldUnder);
}
