// Opening and saving the entries of any kind.
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { RouteKey } from '@/navigation/routes';
import type { Navigator, ScreenContext } from '@/navigation/screen';
import type { Actions } from '@/store/kit/types';
import type { EntryTarget } from '@/store/scores/scoreEntry';
import type { EntryUndo } from '@/store/scores/scoreEntryWrites';
import { formatTime, parseTime } from '@/utils/dates';
import type { BaseForm, EntryKind, EntryParams, Game, GamePlayerChoice, MemberChoice } from './entryKind';

type Entry = { id: number };

/** The cast is safe: the screens of all kinds take the same parameters. */
const push = (navigator: Navigator, route: RouteKey, params: EntryParams) =>
  void navigator.push(route as 'addGoal', params);

export const openEntry = <E extends Entry, F extends BaseForm>(
  { navigator }: Pick<ScreenContext, 'navigator'>,
  { score }: Game,
  kind: EntryKind<E, F>,
  entry: E,
) => push(navigator, kind.routes.detail, { gameId: score.gameId, entryId: entry.id, row: kind.row });

/** Opens the form for a new entry, filled with `kind.newForm(…)`. */
export function openEntryForm<E extends Entry, F extends BaseForm>(
  { actions, getState, navigator }: Pick<ScreenContext, 'actions' | 'getState' | 'navigator'>,
  { score }: Game,
  kind: EntryKind<E, F>,
  form: F,
) {
  actions.setScoreEntryFormData({ ...form, ...getState().scoreEntry.lastValues[kind.resource] });
  push(navigator, kind.routes.add, { gameId: score.gameId, row: kind.row, newForm: form });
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
  game: Game,
  kind: EntryKind<E, F>,
  form: F,
): EntryTarget => ({
  gameId: game.score.gameId,
  scoreId: game.score.id,
  resource: kind.resource,
  bout: kind.needsBout ? form.period : undefined,
  name: describe(game, kind, form),
});

/** Without the id of the opponent, or of one of its players, the server would count the entry as ours. */
export const lacksOpponent = <E extends Entry, F extends BaseForm>({ event }: Game, kind: EntryKind<E, F>, form: F) =>
  !!kind.isOpponent?.(form) && !event.opponent && !('opponentPlayerId' in kind.toBody(form));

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

const bodyOf = <E extends Entry, F extends BaseForm>({ event }: Game, kind: EntryKind<E, F>, values: F) => ({
  ...(kind.isOpponent?.(values) && { opponentId: event.opponent?.id }),
  ...kind.toBody(values),
});
const isEntryOf = <E extends Entry, F extends BaseForm>(game: Game, kind: EntryKind<E, F>, entry: E, sent: object) =>
  isSameEntry({ ...sent }, bodyOf(game, kind, { ...kind.toForm(entry), id: undefined }), kind.unstoredFields);

/** The score's entries, to be compared with a new one that has the values of `form`. */
export const listEntriesFor =
  <E extends Entry, F extends BaseForm>(game: Game, kind: EntryKind<E, F>, form: F) =>
  (score: Parameters<typeof kind.entries>[0]) =>
    (kind.entries(score) ?? []).map((entry) => ({
      id: entry.id,
      isIn: (period: number) => kind.toForm(entry).period === period,
      isSameSide: kind.isOpponent?.(kind.toForm(entry)) === kind.isOpponent?.(form),
      isEqual: (sent: object) => isEntryOf(game, kind, entry, sent),
    }));

/** Tells an entry from the others that may have failed too: "Foul · Bob Cole · 1Q · 07:30", "Goal · Union · 1H · 12'". */
function describe<E extends Entry, F extends BaseForm>({ event }: Game, kind: EntryKind<E, F>, form: F) {
  const rows = kind.rows(form, () => {}).filter((row) => !!row);
  const fieldOf = (field: string) => form[field as keyof F] as unknown;
  const names = rows.map(({ type, field }) => {
    const value = fieldOf(field);
    if (type === 'name') return value as string | undefined;
    if (type !== 'member' && type !== 'player' && type !== 'opponentPlayer') return undefined;
    const player = value as Partial<MemberChoice & GamePlayerChoice> | undefined;
    return player?.playerName ?? player?.userName;
  });
  const details = rows.map((row) => {
    if (row.type === 'time') return toTimeText(fieldOf(row.field), fieldOf(row.seconds));
    if (row.type === 'picker') return row.value;
    const isWhen = row.type === 'choice' && (row.field === 'period' || (row.field === 'time' && !!fieldOf('time')));
    return isWhen && row.choices.find(([it]) => it === fieldOf(row.field))?.[1];
  });
  const opponent = kind.isOpponent?.(form) && (event.opponent?.name ?? t('opponent'));
  return [kind.name, names.find(Boolean) || opponent, ...details].filter(Boolean).join(' · ');
}
const toTimeText = (minutes: unknown, seconds: unknown) => {
  const time = parseTime(minutes as string, seconds as string);
  return time > 0 && formatTime(time);
};

/**
 * Creates the entry, or saves the user's changes if the form has an id. Check `lacksOpponent` first. With `undo`, for
 * live scoring, it can be taken back.
 */
export function saveEntry<E extends Entry, F extends BaseForm>(
  actions: Actions,
  game: Game,
  kind: EntryKind<E, F>,
  form: F,
  undo?: EntryUndo & { onDoubt: () => void },
) {
  const body = bodyOf(game, kind, form);
  const target = { ...entryTarget(game, kind, form), isLive: !!undo, waitsForRetry: undo?.waitsForRetry };
  const { id } = form;
  const listEntries = listEntriesFor(game, kind, form);
  if (id)
    return actions.updateScoreEntry(
      target,
      id,
      listEntries,
      (score) => findEntryForm(kind, score, id),
      (values) => bodyOf(game, kind, values as F),
    );
  if (kind.keptFields) {
    const kept = Object.fromEntries(kind.keptFields.map((field) => [field, form[field]]));
    actions.change(`scoreEntry.lastValues.${kind.resource}`, kept);
  }
  const { time, startsAt } = body as { time?: number; startsAt?: number };
  // Two scorers who enter the same with its time mean the same one.
  const warn = () => time || startsAt || showSnackbar('label.mayBeMissing', { detail: target.name, stays: true });
  if (!kind.lastPeriod) return actions.createScoreEntry(target, body, listEntries, undo?.onDoubt ?? warn, undo);
  return actions.createScoreEntryOfPeriod(target, listEntries, {
    period: form.period,
    lastPeriod: kind.lastPeriod,
    bodyOf: (place) => bodyOf(game, kind, { ...form, ...place }),
  });
}
