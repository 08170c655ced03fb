// Opening and saving the entries of any kind.
import { t } from '@/i18n/t';
import type { Navigator, ScreenContext } from '@/navigation/screen';
import type { Actions } from '@/store/kit/types';
import type { EntryTarget, EntryUndo } from '@/store/scores/scoreEntry';
import type { BaseForm, EntryKind, EntryParams, EntryRoute, Game } from './entryKind';

type Entry = { id: number };

/** The cast is safe: the screens of all kinds take the same parameters. */
const push = (navigator: Navigator, route: EntryRoute, params: EntryParams) =>
  void navigator.push(route as { name: string; component: 'AddGoal' }, params);

export const openEntry = <E extends Entry, F extends BaseForm>(
  { navigator }: Pick<ScreenContext, 'navigator'>,
  { score }: Game,
  kind: EntryKind<E, F>,
  entry: E,
) => push(navigator, kind.routes.detail, { gameId: score.gameId, entryId: entry.id, row: kind.row });

/** Opens the form with these values: `kind.newForm(…)` to add an entry, `kind.toForm(entry)` to edit one. */
export function openEntryForm<E extends Entry, F extends BaseForm>(
  { actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>,
  { score }: Game,
  kind: EntryKind<E, F>,
  form: F,
) {
  actions.setScoreEntryFormData(form);
  push(navigator, form.id ? kind.routes.edit : kind.routes.add, { gameId: score.gameId, row: kind.row });
}

export const entryTarget = <E extends Entry, F extends BaseForm>(
  { score }: Game,
  kind: EntryKind<E, F>,
): EntryTarget => ({
  gameId: score.gameId,
  resource: kind.resource,
  name: kind.name,
  reload: kind.changesResult ? 'result' : 'details',
});

/** Without the id of the opponent, or of one of its players, the server would count the entry as ours. */
export const lacksOpponent = <E extends Entry, F extends BaseForm>({ event }: Game, kind: EntryKind<E, F>, form: F) =>
  kind.isOpponent(form) && !event.opponent && !('opponentPlayerId' in kind.toBody(form));

/**
 * Compares numbers and flags, which the server stores as they are sent; a missing one equals 0 and false. It may drop a
 * typed name or note, so those count only where both entries have one.
 */
function isSameEntry(sent: Record<string, unknown>, stored: Record<string, unknown>, ignored: readonly string[] = []) {
  const figureOf = (value: unknown) => (typeof value === 'number' || typeof value === 'boolean' ? Number(value) : 0);
  const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
  const fields = Object.keys({ ...sent, ...stored }).filter((field) => field !== 'id' && !ignored.includes(field));
  return fields.every((field) => {
    const [sentText, storedText] = [textOf(sent[field]), textOf(stored[field])];
    if (sentText && storedText && /^(opponent|description)/.test(field)) return sentText === storedText;
    return Math.abs(figureOf(sent[field]) - figureOf(stored[field])) < 0.001;
  });
}

/** Says which entry was not saved, as the user may have entered several since. */
function describe(name: string, form: object) {
  const member = Object.values(form).find((value) => typeof value?.userName === 'string');
  return member ? `${name} (${member.userName})` : name;
}

/**
 * Creates the entry, or updates it if the form has an id. Check `lacksOpponent` first. `reload` and `undo` are for live
 * scoring, which loads less after each entry and can take one back.
 */
export function saveEntry<E extends Entry, F extends BaseForm>(
  actions: Actions,
  game: Game,
  kind: EntryKind<E, F>,
  form: F,
  reload?: EntryTarget['reload'],
  undo?: EntryUndo,
) {
  const bodyOf = (values: F) => ({
    ...(kind.isOpponent(values) && { opponentId: game.event.opponent?.id }),
    ...kind.toBody(values),
  });
  const body = bodyOf(form);
  const name = kind.isOpponent(form) ? `${kind.name} (${t('opponent')})` : describe(kind.name, form);
  const target = { ...entryTarget(game, kind), name, ...(reload && { reload }) };
  if (form.id) return actions.updateScoreEntry(target, form.id, body);
  if (kind.isOnePerPeriod)
    return actions.createScoreEntryOfPeriod(target, form.period, body, (score) => {
      const id = kind.entries(score)?.find((entry) => kind.toForm(entry).period === form.period)?.id;
      return id ? { id, body: bodyOf({ ...form, id }) } : undefined;
    });
  const listEntries = (score: Parameters<typeof kind.entries>[0]) =>
    (kind.entries(score) ?? []).map((entry) => ({
      id: entry.id,
      isEqual: () => isSameEntry(body, bodyOf(kind.toForm(entry)), kind.unstoredFields),
    }));
  return actions.createScoreEntry(target, body, listEntries, undo);
}
