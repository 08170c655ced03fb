/*
 * Describes a possession as a side, a period and a span between two clock times, and builds its
 * list, detail and form from that one description. An entry's times are split into minutes and
 * seconds for the inputs, and timesOf joins them again, both to check their order and to fill the
 * request. The table and the card take their span and duration from the same two helpers, so they
 * read alike.
 */
import type { Possession } from '@/api/records';
import { t } from '@/i18n/t';
import { entriesOn } from '@/screens/shared/scoreEntries/EntryList';
import { entryDetailOf } from '@/screens/shared/scoreEntries/entryDetailOf';
import { entryFormOf } from '@/screens/shared/scoreEntries/entryFormOf';
import { type BaseForm, type EntryKind, type Game, toClock } from '@/screens/shared/scoreEntries/entryKind';
import { pictureOf, timeAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
import { formatDuration } from '@/sports/scoreHelpers';
import { formatTime, parseTime } from '@/utils/dates';
import { entryRoutes } from './entryRoutes';
import { kindListOf, periodNote } from './kindListOf';
import { periodLabelOf } from './periods';
import { toBaseForm } from './playerEntry';

interface PossessionForm extends BaseForm {
  opponentPossession: boolean;
  startsAtMinutes?: string;
  startsAtSeconds?: string;
  endsAtMinutes?: string;
  endsAtSeconds?: string;
}

/**
 * The one place where the inputs become times, so that the check and the request can't disagree.
 */
const timesOf = (form: PossessionForm) => ({
  startsAt: parseTime(form.startsAtMinutes, form.startsAtSeconds),
  endsAt: parseTime(form.endsAtMinutes, form.endsAtSeconds),
});
const spanText = ({ startsAt, endsAt }: Possession) => `${formatTime(startsAt)} - ${formatTime(endsAt)}`;
/**
 * Times count upwards within an entry: a start of 30 and an end of 75 give formatDuration 45.
 */
const durationText = ({ startsAt, endsAt }: Possession) => formatDuration(endsAt - startsAt);

/**
 * Equal times pass, so a possession of no length can be saved; an end before the start can't.
 */
const isValid = (form: PossessionForm) => timesOf(form).startsAt <= timesOf(form).endsAt;

const possessionKind = (game: Game): EntryKind<Possession, PossessionForm> => ({
  resource: 'possessions',
  name: t('possession'),
  routes: entryRoutes.Possession,
  entries: (score) => score.possessions,
  // The four time inputs start out unset.
  newForm: (period, opponentPossession) => ({ period, opponentPossession, description: '' }),
  // Each time goes through toClock once, and its two parts fill two separate inputs.
  toForm(entry) {
    const [start, end] = [toClock(entry.startsAt), toClock(entry.endsAt)];
    return {
      ...toBaseForm(entry),
      opponentPossession: entry.opponentId.Valid,
      startsAtMinutes: start.minutes,
      startsAtSeconds: start.seconds,
      endsAtMinutes: end.minutes,
      endsAtSeconds: end.seconds,
    };
  },
  isOpponent: (form) => form.opponentPossession,
  // The joined startsAt and endsAt are added to the form's own fields, so the split minutes and
  // seconds stay in the body too.
  toBody: (form) => ({ ...form, ...timesOf(form) }),
  canSave: isValid,
  // Uses the same check as canSave, so the message is there exactly when canSave says no.
  footnote: (form) => (isValid(form) ? undefined : t('PossessionInvalid')),
  rows: () => [
    { type: 'switch', field: 'opponentPossession', label: 'opponentPossession' },
    periodRow(game),
    { type: 'time', field: 'startsAtMinutes', seconds: 'startsAtSeconds', label: 'startsAt' },
    { type: 'time', field: 'endsAtMinutes', seconds: 'endsAtSeconds', label: 'endsAt' },
  ],
  // The side is read from opponentId.Valid. An opponent without a name falls back to the "tbd"
  // text, and just the own team's card has a picture.
  card: (possession) => ({
    profile: possession.opponentId.Valid
      ? { primaryText: game.event.opponent?.name ?? t('tbd') }
      : { primaryText: game.event.teamName, imgURL: pictureOf(game.event.teamLogo) },
    attributes: [
      timeAttribute(`${periodLabelOf(game.score)(possession.period)} ${spanText(possession)}`),
      { icon: 'hourglass-full', text: `${t('possessionDuration')}: ${durationText(possession)}` },
    ],
  }),
  deleteConfirmation: t('deletePossessionConfirmation'),
});

export const LacrossePossession = entryDetailOf(possessionKind);
export const LacrossePossessionForm = entryFormOf(possessionKind);
export const LacrossePossessions = kindListOf(possessionKind, {
  stat: 'possession',
  filter: entriesOn,
  columns: (game, page) => [
    {
      title: 'possessionTime',
      cell: (entry) => ({ text: spanText(entry), note: periodNote(game, page, entry.period) }),
    },
    { title: 'possessionDuration', width: 112, cell: durationText },
  ],
});
