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

/** Opens the form for a new entry, filled with `kind.newForm(…)`. */
export function openEntryForm<E extends Entry, F extends BaseForm>(
  { actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>,
  { score }: Game,
  kind: EntryKind<E, F>,
  form: F,
) {
  actions.setScoreEntryFormData(form);
  push(navigator, kind.routes.add, { gameId: score.gameId, row: kind.row });
}

export const editEntry = <E extends Entry, F extends BaseForm>(
  { navigator }: Pick<ScreenContext, 'navigator'>,
  { score }: Game,
  kind: EntryKind<E, F>,
  entry: E,
) => push(navigator, kind.routes.edit, { gameId: score.gameId, entryId: entry.id, row: kind.row });

/** The form of this entry, if the score still has it. */
export function findEntryForm<E extends Entry, F extends BaseForm>(
  kind: EntryKind<E, F>,
  score: Parameters<typeof kind.entries>[0],
  id: number | undefined,
) {
  const entry = kind.entries(score)?.find((it) => it.id === id);
  return entry && (kind.toEditForm ?? kind.toForm)(entry);
}

export const entryTarget = <E extends Entry, F extends BaseForm>(
  { score }: Game,
  kind: EntryKind<E, F>,
): EntryTarget => ({
  gameId: score.gameId,
  scoreId: score.id,
  resource: kind.resource,
  name: kind.name,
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
 * Creates the entry, or saves the user's changes if the form has an id. Check `lacksOpponent` first. With `undo`, for
 * live scoring, it can be taken back.
 */
export function saveEntry<E extends Entry, F extends BaseForm>(
  actions: Actions,
  game: Game,
  kind: EntryKind<E, F>,
  form: F,
  undo?: EntryUndo,
) {
  const bodyOf = (values: F) => ({
    ...(kind.isOpponent(values) && { opponentId: game.event.opponent?.id }),
    ...kind.toBody(values),
  });
  const body = bodyOf(form);
  const name = kind.isOpponent(form) ? `${kind.name} (${t('opponent')})` : describe(kind.name, form);
  const target = { ...entryTarget(game, kind), name, isLive: !!undo };
  const { id } = form;
  if (id)
    return actions.updateScoreEntry(
      target,
      id,
      (score) => findEntryForm(kind, score, id),
      (values) => bodyOf(values as F),
    );
  const listEntries = (score: Parameters<typeof kind.entries>[0]) =>
    (kind.entries(score) ?? []).map((entry) => ({
      id: entry.id,
      isIn: (period: number) => kind.toForm(entry).period === period,
      isEqual: (sent: object) =>
        isSameEntry({ ...sent }, bodyOf({ ...kind.toForm(entry), id: undefined }), kind.unstoredFields),
    }));
  if (!kind.lastPeriod) return actions.createScoreEntry(target, body, listEntries, undo);
  return actions.createScoreEntryOfPeriod(target, listEntries, {
    period: form.period,
    lastPeriod: kind.lastPeriod,
    bodyOf: (place) => bodyOf({ ...form, ...place }),
  });
}
