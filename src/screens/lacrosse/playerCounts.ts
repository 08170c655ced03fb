// Ground balls, intercepts and clears: how many a player had in a period.
import type { LacrossePlayerEntry } from '@/api/records';
import { type TextKey, t } from '@/i18n/t';
import { entryDetailOf } from '@/screens/shared/scoreEntries/entryDetailOf';
import { entryFormOf } from '@/screens/shared/scoreEntries/entryFormOf';
import type { EntryKind, Game } from '@/screens/shared/scoreEntries/entryKind';
import { failureAttribute, successAttribute, timeAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
import { commonParseInt } from '@/utils/numbers';
import { entryRoutes } from './entryRoutes';
import { countsOn, kindListOf } from './kindListOf';
import { periodLabelOf } from './periods';
import { type PlayerForm, playerColumn, playerProfile, playerRows, toPlayerBody, toPlayerForm } from './playerEntry';

type CountField = 'count' | 'successCount' | 'failureCount';
/**
 * A record may lack a count or hold null for it; countText covers both.
 */
type CountEntry = LacrossePlayerEntry & Partial<Record<CountField, number | null>>;
/**
 * Counts are strings while they are edited, and toBody parses them back.
 */
type CountForm = PlayerForm & Partial<Record<CountField, string>>;

interface CountOptions {
  stat: 'groundBall' | 'intercept' | 'clear';
  name: 'GroundBall' | 'Intercept' | 'Clear';
  /** Each is also the text key of its input and its column. */
  fields: readonly CountField[];
}

/**
 * Words for the card, shorter than the table's: successCount reads as the text "success" here,
 * while its column and its input use the field's own name as text key.
 */
const detailLabels: Record<CountField, TextKey> = { count: 'count', successCount: 'success', failureCount: 'failure' };
/**
 * A missing or null count reads as "0" in the form, the card and the table alike.
 */
const countText = (entry: CountEntry, field: CountField) => String(entry[field] ?? 0);

/**
 * Builds the three screens of one kind from a single kindOf, so they share fields and texts. Keys
 * are spelled from the two names: 'clear' gives the resource and the score's list 'clears', and
 * 'Clear' gives the route key 'Clear', the side flag 'opponentClear' and the picker title
 * 'selectClear'. Both must therefore match existing keys exactly.
 */
function countScreens({ stat, name, fields }: CountOptions) {
  // Makes an object with one key per field of this kind, so ['count'] yields a lone count and the
  // other two kinds yield a success and a failure.
  const mapCounts = <Value>(valueOfField: (field: CountField) => Value) =>
    Object.fromEntries(fields.map((field) => [field, valueOfField(field)]));
  const kindOf = (game: Game): EntryKind<CountEntry, CountForm> => ({
    resource: `${stat}s`,
    name: t(stat),
    routes: entryRoutes[name],
    entries: (score) => score[`${stat}s`],
    // Leaves the counts unset, unlike toForm, which turns a missing one into "0".
    newForm: (period, isOpponent) => ({ period, isOpponent, description: '' }),
    toForm: (entry) => ({ ...toPlayerForm(entry), ...mapCounts((field) => countText(entry, field)) }),
    isOpponent: (form) => form.isOpponent,
    // The counts must be spread last: the body already carries them as strings under the same
    // keys, and the parsed numbers replace those.
    toBody: (form) => ({
      ...toPlayerBody(form, `opponent${name}`),
      ...mapCounts((field) => commonParseInt(form[field])),
    }),
    rows: (form) => [
      ...playerRows(form, `opponent${name}`, `select${name}`),
      periodRow(game),
      ...fields.map((field) => ({ type: 'count', field, label: field }) as const),
    ],
    card: (entry) => ({
      profile: playerProfile(entry),
      attributes: [
        timeAttribute(periodLabelOf(game.score)(entry.period)),
        ...fields.map((field) =>
          (field === 'failureCount' ? failureAttribute : successAttribute)(
            `${t(detailLabels[field])}: ${countText(entry, field)}`,
          ),
        ),
      ],
    }),
    deleteConfirmation: t(`delete${name}Confirmation`),
    // Period 0 and below are read-only; period 1 is the first that isn't.
    isReadOnly: ({ period }) => period < 1,
  });
  const list = kindListOf(kindOf, {
    stat,
    filter: countsOn,
    columns: () => [
      playerColumn,
      ...fields.map((field) => ({ title: field, width: 64, cell: (entry: CountEntry) => countText(entry, field) })),
    ],
  });
  return { list, detail: entryDetailOf(kindOf), form: entryFormOf(kindOf) };
}

export const {
  list: LacrosseGroundBalls,
  detail: LacrosseGroundBall,
  form: LacrosseGroundBallForm,
} = countScreens({ stat: 'groundBall', name: 'GroundBall', fields: ['count'] });
export const {
  list: LacrosseIntercepts,
  detail: LacrosseIntercept,
  form: LacrosseInterceptForm,
} = countScreens({
  stat: 'intercept',
  name: 'Intercept',
  fields: ['successCount', 'failureCount'],
});
export const {
  list: LacrosseClears,
  detail: LacrosseClear,
  form: LacrosseClearForm,
} = countScreens({ stat: 'clear', name: 'Clear', fields: ['successCount', 'failureCount'] });
