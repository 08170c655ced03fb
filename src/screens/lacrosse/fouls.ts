/*
 * Describes a foul once and derives its list, detail and form screens from that. A stored foul
 * becomes a form through `toForm`, is edited through `rows`, and returns to the server through
 * `toBody`. The player's part of each step comes from the shared player helpers, and this code
 * adds the time and the foul type. The type itself is filled in by another screen, which writes to
 * the same form field.
 */
import type { Foul } from '@/api/records';
import { t } from '@/i18n/t';
import { entriesOn } from '@/screens/shared/scoreEntries/EntryList';
import { entryDetailOf } from '@/screens/shared/scoreEntries/entryDetailOf';
import { entryFormOf } from '@/screens/shared/scoreEntries/entryFormOf';
import { type EntryKind, type Game, toClock } from '@/screens/shared/scoreEntries/entryKind';
import { nameOr, timeAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
import { formatTime, parseTime } from '@/utils/dates';
import { entryRoutes } from './entryRoutes';
import { kindListOf, timeColumn } from './kindListOf';
import { periodLabelOf } from './periods';
import { type PlayerForm, playerColumn, playerProfile, playerRows, toPlayerBody, toPlayerForm } from './playerEntry';
import type { FoulTypeChoice } from './SelectFoulType';

interface FoulForm extends PlayerForm {
  minutes?: string;
  seconds?: string;
  /**
   * Holds id and name together: the picker row shows the name, and `toBody` sends the id alone.
   */
  foulType?: FoulTypeChoice;
  /** Not shown; it goes back as it came. */
  penalty: number;
}

const foulKind = (game: Game): EntryKind<Foul, FoulForm> => ({
  resource: 'fouls',
  name: t('foul'),
  routes: entryRoutes.Foul,
  entries: (score) => score.fouls,
  newForm: (period, isOpponent) => ({ period, isOpponent, penalty: 0, description: '' }),
  // A null foul type becomes undefined, which leaves the picker empty and the body without a type.
  toForm: (foul) => ({
    ...toPlayerForm(foul),
    ...toClock(foul.time),
    penalty: foul.penalty,
    foulType: foul.foulType.Valid ? { foulTypeId: foul.foulType.Int64, foulTypeName: foul.foulName.String } : undefined,
  }),
  isOpponent: (form) => form.isOpponent,
  // The `opponentFoul` key has to be the same here and in `rows`.
  toBody: (form) => ({
    ...toPlayerBody(form, 'opponentFoul'),
    time: parseTime(form.minutes, form.seconds),
    foulType: form.foulType?.foulTypeId,
  }),
  rows: (form) => [
    ...playerRows(form, 'opponentFoul', 'selectFoul'),
    periodRow(game),
    { type: 'time', field: 'minutes', seconds: 'seconds', label: 'time' },
    {
      type: 'picker',
      field: 'foulType',
      label: 'foulType',
      value: form.foulType?.foulTypeName,
      // Opens the screen only. `SelectFoulType` writes the choice to
      // `scoreEntry.formData.foulType`, so renaming the form field means changing that path as
      // well.
      open: (navigator) => navigator.push('selectFoulType', { sportId: game.score.sportId }),
    },
  ],
  card: (foul) => ({
    profile: playerProfile(foul),
    attributes: [
      timeAttribute(`${periodLabelOf(game.score)(foul.period)} ${formatTime(foul.time)}`),
      ...(foul.foulType.Valid ? [{ icon: 'label', text: foul.foulName.String } as const] : []),
    ],
  }),
  deleteConfirmation: t('deleteFoulConfirmation'),
});

export const LacrosseFoul = entryDetailOf(foulKind);
export const LacrosseFoulForm = entryFormOf(foulKind);
export const LacrosseFouls = kindListOf(foulKind, {
  stat: 'foul',
  filter: entriesOn,
  columns: (game, page) => [
    timeColumn(game, page),
    playerColumn,
    { title: 'foul', width: 120, cell: ({ foulName }) => nameOr(foulName) },
  ],
});
