/*
 * Lists one side's entries of the stats criterion that the route names, and leads from there to an
 * entry or to the form for a new one. The list, the detail view and the form resolve their params
 * through the same kindOf, so they agree on what an entry is. The store's isFlipped decides the
 * side for the heading, the rate, the rows and a new entry alike.
 */
import type { GameStat, StatsCriterion } from '@/api/records';
import { AddButton } from '@/components/buttons/ActionButton';
import { ErrorView } from '@/components/feedback/ErrorView';
import { ScrollPage } from '@/components/layout/ScrollPage';
import { LEAST_WIDTH, Row, useIsNarrow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { percentText } from '@/screens/shared/scoreEntries/ComparisonRow';
import { SummaryRow } from '@/screens/shared/scoreEntries/EntryList';
import { type Column, EntryTable } from '@/screens/shared/scoreEntries/EntryTable';
import { openEntry, openEntryForm } from '@/screens/shared/scoreEntries/entryActions';
import { entryDetailOf } from '@/screens/shared/scoreEntries/entryDetailOf';
import { entryFormOf } from '@/screens/shared/scoreEntries/entryFormOf';
import type { EntryParams, Game } from '@/screens/shared/scoreEntries/entryKind';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { SwitchSideButton } from '@/screens/shared/scoreEntries/SideSwitch';
import { StaleScoreNotice } from '@/screens/shared/scoreEntries/StaleScoreNotice';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { GameSide } from '@/screens/shared/scores/GameSide';
import { useField } from '@/store/kit/hooks';
import { formatTime } from '@/utils/dates';
import { periodLabelOf } from '../entries/generalEntry';
import { unitOf } from '../entries/statKind';
import { criterionOf, isOpponentStat, netStatKind, statPlayerName } from './netStatKind';

/**
 * Undefined if the game has no criterion for these params, which the list answers with "not
 * found".
 */
function kindOf(game: Game, params: EntryParams) {
  const criterion = criterionOf(game, params);
  return criterion && netStatKind(game, criterion);
}
export const GeneralNetSportsDetailView = entryDetailOf(kindOf);
export const NetSportsGameStatsForm = entryFormOf(kindOf);

function columnsOf(game: Game, criterion: StatsCriterion): Column<GameStat>[] {
  const player: Column<GameStat> = { title: 'player', cell: statPlayerName };
  // Without bulkEdit an entry is listed by its time and period instead of by counts, and the
  // player column stands whether or not the criterion asks for a player.
  if (!criterion.bulkEdit) {
    const cell = ({ period, time }: GameStat) => ({ text: formatTime(time.Int64), note: periodLabelOf(game)(period) });
    return [{ title: 'time', width: 64, cell }, player];
  }
  const count = (text: string, field: 'success' | 'failure'): Column<GameStat> => ({
    title: { text },
    width: 64,
    cell: (stat) => String(stat[field].Int64),
  });
  // The first column stays without a player too, only empty. A criterion that counts failures gets
  // two number columns, any other a single one headed by its unit.
  return [
    criterion.player ? player : { title: { text: '' }, cell: () => null },
    ...(criterion.failure
      ? [count(t('successCount'), 'success'), count(t('failureCount'), 'failure')]
      : [count(unitOf(criterion), 'success')]),
  ];
}

/** One side's entries of a stats criterion in a net sport, over the whole game. */
export const GeneralNetSportsView: Screen<EntryParams> = ({ route, ...context }) => {
  const { game, placeholder } = useGame(context, route.gameId);
  const [isFlipped] = useField<boolean>('isFlipped');
  const isNarrow = useIsNarrow(LEAST_WIDTH);
  const criterion = game && criterionOf(game, route);
  const kind = game && kindOf(game, route);
  // Hooks must run in the same order on every render, so the title is set before the early
  // returns, even while there is no kind yet.
  useTopBar({ title: kind?.title });
  if (placeholder) return placeholder;
  if (!criterion || !kind) return <ErrorView message={t('notFound')} />;
  const rate = game.score.gameStatsPercentage?.[criterion.name]?.[0]?.[isFlipped ? 1 : 0];
  // The key makes a switch of sides mount a new table, so no state inside it passes from one side
  // to the other. A criterion of type "save" gets no add button here, and a new form starts in
  // period 0.
  return (
    <>
      <StaleScoreNotice />
      <ScrollPage>
        <Row height={76}>
          <GameSide game={game} isOpponent={isFlipped} size={isNarrow ? 30 : undefined} />
          <SwitchSideButton />
        </Row>
        <SummaryRow label={kind.name} value={percentText(rate)} />
        <EntryTable
          key={String(isFlipped)}
          columns={columnsOf(game, criterion)}
          entries={(kind.entries(game.score) ?? []).filter((stat) => isOpponentStat(stat) === isFlipped)}
          onPress={(stat) => openEntry(context, game, kind, stat)}
        />
      </ScrollPage>
      <SavingNotice />
      {criterion.type !== 'save' && (
        <AddButton onPress={() => openEntryForm(context, game, kind, kind.newForm(0, isFlipped))} />
      )}
    </>
  );
};
