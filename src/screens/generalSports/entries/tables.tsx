// For each row of a goal sport's score setting: its kind of entry, the figures above its list, and the list's columns.
import type { GameStat, GeneralCard, GeneralScore, ScoreMethod, StatsCriterion } from '@/api/records';
import { t, translateDynamic } from '@/i18n/t';
import { percentText } from '@/screens/shared/scoreEntries/ComparisonRow';
import type { ListPage } from '@/screens/shared/scoreEntries/EntryList';
import { CardSwatch, type Column } from '@/screens/shared/scoreEntries/EntryTable';
import type { BaseForm, EntryKind, EntryParams, Game } from '@/screens/shared/scoreEntries/entryKind';
import { formatTime } from '@/utils/dates';
import { areCardsInBulk, cardKind, colorOf } from './cardKind';
import { type GeneralEntry, periodLabelOf, periodsOf, playerNameOf } from './generalEntry';
import { assistsOf, bulkPointsText, pointKind } from './pointKind';
import { isSaves, statKind, unitOf } from './statKind';

/**
 * Summary and columns are functions of the page because both depend on its period, and the summary
 * on its side too. A column that doesn't apply is `false`, so conditions can be written inline.
 */
interface Table<Entry extends GeneralEntry, Form extends BaseForm> {
  kind: EntryKind<Entry, Form>;
  summary: (page: ListPage) => { label: string; value?: string }[];
  columns: (page: ListPage) => (Column<Entry> | false)[];
}

/** The period of an entry in bulk, the time of a single one. Only the whole game's page names periods. */
function whenColumn(game: Game, page: ListPage, isBulk: boolean): Column<GeneralEntry> | false {
  const label = periodLabelOf(game);
  // On a single period's page the column would repeat the same period in each row, so it is
  // dropped. Period 0 is the whole game.
  if (isBulk) {
    const title = { text: translateDynamic(periodsOf(game).periodName) };
    return !page.period && { title, width: 64, cell: ({ period }) => label(period) };
  }
  // The time stays on both kinds of page, and the period is added as a note on the whole game's
  // page, where times of different periods are mixed.
  const cell = ({ period, time }: GeneralEntry) => ({
    text: formatTime(time.Int64),
    note: page.period ? '' : label(period),
  });
  return { title: 'time', width: 56, cell };
}
const playerColumn: Column<GeneralEntry> = { title: 'player', cell: playerNameOf };
/** Keeps the figures at the right edge where no player is recorded. */
const playerColumnIf = (hasPlayer: boolean): Column<GeneralEntry> =>
  hasPlayer ? playerColumn : { title: { text: '' }, cell: () => null };

/**
 * The figures above the list come from the score's own totals and are not summed from the entries,
 * so they don't depend on the list being loaded.
 */
function pointTable(game: Game, method: ScoreMethod) {
  const kind = pointKind(game, method);
  const summary = ({ period, side }: ListPage) => {
    // The totals are looked up by method name, period and side, and any of these may be absent;
    // the figures then read 0 of 0. With 5 made of 8 and a method worth 2, the summary shows 10
    // points and "(5/8)" after the rate.
    const [made = 0, tried = 0] = game.score.attempts?.[method.name]?.[period]?.[side] ?? [];
    const rate = percentText(game.score.successRate?.[method.name]?.[period]?.[side]);
    return [
      { label: kind.name, value: String(Math.round(made * method.point)) },
      ...(method.success ? [{ label: t('shotSuccessRateGameStats'), value: `${rate} (${made}/${tried})` }] : []),
    ];
  };
  // In bulk the points and tries share one cell. A single entry has no points cell, since its
  // worth is fixed by the method, and says made or missed instead where that is tracked.
  const pointColumns: (Column<GeneralScore> | false)[] = method.bulkEdit
    ? [
        playerColumnIf(method.player),
        { title: 'generalScorePoints', width: 96, cell: (point) => bulkPointsText(point, method) },
      ]
    : [
        {
          title: 'player',
          // Assists are noted just for methods that track success.
          cell: (point) => ({ text: playerNameOf(point), note: method.success ? assistsOf(point) : '' }),
        },
        method.success && { title: 'goal', width: 80, cell: ({ success }) => t(success ? 'made' : 'missed') },
      ];
  const columns = (page: ListPage) => [whenColumn(game, page, method.bulkEdit), ...pointColumns];
  return { kind, summary, columns };
}

/**
 * Cards take their bulk setting from the game and not from a row of their own, so one table covers
 * all card types and the swatch tells them apart.
 */
function cardTable(game: Game) {
  const kind = cardKind(game);
  const isBulk = areCardsInBulk(game);
  const swatch = (card: GeneralCard) => (
    <CardSwatch color={colorOf(game, card)} label={translateDynamic(colorOf(game, card))} />
  );
  // The period or time column is left out in bulk, where a count of cards takes its place at the
  // other end.
  const columns = (page: ListPage): (Column<GeneralCard> | false)[] => [
    !isBulk && whenColumn(game, page, false),
    playerColumn,
    { title: 'card', width: 56, cell: swatch },
    isBulk && { title: 'count', width: 64, cell: ({ count }) => String(count.Int64) },
  ];
  return { kind, summary: () => [{ label: kind.name }], columns };
}

/**
 * The summary has a value for saves alone, as a save rate; for other criteria it is just the name.
 */
function statTable(game: Game, criterion: StatsCriterion) {
  const kind = statKind(game, criterion);
  const summary = ({ period, side }: ListPage) => {
    const rate = game.score.gameStatsPercentage?.[criterion.name]?.[period]?.[side];
    return [{ label: kind.name, value: isSaves(criterion) ? percentText(rate) : undefined }];
  };
  // Makes a column for either number of a stat. For saves just `success` is shown, because the
  // stored `failure` means goals conceded.
  const count = (title: string, field: 'success' | 'failure'): Column<GameStat> => ({
    title: { text: title },
    width: 64,
    cell: (stat) => String(stat[field].Int64),
  });
  function countColumns(): Column<GameStat>[] {
    if (isSaves(criterion)) {
      // An entry of the opponent gets a dash, as the form offers no goalie for that side.
      const goalie = (stat: GameStat) => (stat.opponentId.Valid ? ' - ' : playerNameOf(stat));
      return [
        criterion.player ? { title: 'player', cell: goalie } : playerColumnIf(false),
        count(t('successSave'), 'success'),
      ];
    }
    const counts = criterion.failure
      ? [count(t('successCount'), 'success'), count(t('failureCount'), 'failure')]
      : [count(unitOf(criterion), 'success')];
    return [playerColumnIf(criterion.player), ...counts];
  }
  // A criterion outside bulk needs no number column: each of its entries stands for 1, so the
  // player is enough.
  const columns = (page: ListPage) => [
    whenColumn(game, page, criterion.bulkEdit),
    ...(criterion.bulkEdit ? countColumns() : [playerColumn]),
  ];
  return { kind, summary, columns };
}

/** Undefined if the score setting has no such row. */
export function tableOf(game: Game, { row }: EntryParams) {
  // Either list may be missing from the setting, and a row's name may no longer be in it. Both
  // lookups then give a falsy value, and the chain below falls through to undefined. The row's
  // type is tested before the name, so a method and a criterion with the same name don't get mixed
  // up. Cards need no lookup by name.
  const { scoreMethods, statsCriteria } = game.scoreSetting;
  const method = row?.type === 'scoreMethods' && scoreMethods?.find(({ name }) => name === row.name);
  const criterion = row?.type === 'statsCriteria' && statsCriteria?.find(({ name }) => name === row.name);
  const table =
    (method && pointTable(game, method)) ||
    (criterion && statTable(game, criterion)) ||
    (row?.type === 'cardTypes' && cardTable(game));
  // Each table is only ever given its own kind's entries and forms.
  return (table || undefined) as Table<GeneralEntry, BaseForm> | undefined;
}
