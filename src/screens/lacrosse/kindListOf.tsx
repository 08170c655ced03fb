import type { ReactNode } from 'react';
import type { LacrosseEntry } from '@/api/records';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { EntryList, entriesOn, type ListPage, SummaryRow } from '@/screens/shared/scoreEntries/EntryList';
import { type Column, EntryTable } from '@/screens/shared/scoreEntries/EntryTable';
import { openEntry, openEntryForm } from '@/screens/shared/scoreEntries/entryActions';
import type { BaseForm, EntryKind, Game } from '@/screens/shared/scoreEntries/entryKind';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { formatTime } from '@/utils/dates';
import { periodLabelOf } from './periods';
import { rateText, type StatName, stats } from './stats';

interface StatEntryListProps {
  game: Game;
  stat: StatName;
  onAdd?: (period: number, isOpponent: boolean) => void;
  children: (page: ListPage) => ReactNode;
}

/** One stat by side and period: that side's percentage above a table. */
export function StatEntryList({ game: { score }, stat, onAdd, children }: StatEntryListProps) {
  return (
    <EntryList tabCount={score.scores.length} periodLabel={periodLabelOf(score)} onAdd={onAdd}>
      {(page) => (
        <>
          <SummaryRow label={t(stats[stat].label)} value={rateText(score, stat, page)} />
          {children(page)}
        </>
      )}
    </EntryList>
  );
}

interface ListOptions<Entry> {
  stat: StatName;
  /** Which of the game's entries a page lists. */
  filter: (entries: readonly Entry[] | undefined, page: ListPage) => readonly Entry[];
  columns: (game: Game, page: ListPage) => readonly Column<Entry>[];
}

/** The screen that lists one kind's entries, opens them and adds more. */
export const kindListOf =
  <Entry extends { id: number }, Form extends BaseForm>(
    kindOf: (game: Game) => EntryKind<Entry, Form>,
    { stat, filter, columns }: ListOptions<Entry>,
  ): Screen<{ gameId: number }> =>
  ({ route, ...context }) => {
    const { game, placeholder } = useGame(context, route.gameId);
    if (placeholder) return placeholder;
    const kind = kindOf(game);
    const add = (period: number, isOpponent: boolean) =>
      openEntryForm(context, game, kind, kind.newForm(period, isOpponent));
    return (
      <StatEntryList game={game} stat={stat} onAdd={add}>
        {(page) => (
          <EntryTable
            columns={columns(game, page)}
            entries={filter(kind.entries(game.score), page)}
            onPress={(entry) => openEntry(context, game, kind, entry)}
          />
        )}
      </StatEntryList>
    );
  };

/** For counts. The whole game's page lists the server's sums, which have period 0, and not what they add up. */
export const countsOn = <Entry extends Pick<LacrosseEntry, 'period' | 'teamId' | 'opponentId'>>(
  entries: readonly Entry[] | undefined,
  page: ListPage,
) => entriesOn(entries, page).filter(({ period }) => period === page.period);

/** On the whole game's page the period stands below an entry's time. */
export const periodNote = ({ score }: Game, page: ListPage, period: number) =>
  page.period ? undefined : periodLabelOf(score)(period);

export const timeColumn = (game: Game, page: ListPage): Column<{ period: number; time: number }> => ({
  title: 'time',
  width: 56,
  cell: ({ period, time }) => ({ text: formatTime(time), note: periodNote(game, page, period) }),
});
