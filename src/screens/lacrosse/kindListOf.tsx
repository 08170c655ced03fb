import type { LacrosseEntry } from '@/api/records';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { percentText } from '@/screens/shared/scoreEntries/ComparisonRow';
import { EntryList, entriesOn, type ListPage, SummaryRow } from '@/screens/shared/scoreEntries/EntryList';
import { type Column, EntryTable } from '@/screens/shared/scoreEntries/EntryTable';
import { openEntry, openEntryForm } from '@/screens/shared/scoreEntries/entryActions';
import type { BaseForm, EntryKind, Game } from '@/screens/shared/scoreEntries/entryKind';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { formatTime } from '@/utils/dates';
import { periodLabelOf } from './periods';
import { type StatName, stats } from './stats';

interface ListOptions<Entry> {
  stat: StatName;
  columns: (game: Game, page: ListPage) => readonly Column<Entry>[];
}

/** The screen that lists one kind's entries by side and period, below that side's percentage. */
export const kindListOf =
  <Entry extends LacrosseEntry, Form extends BaseForm>(
    kindOf: (game: Game) => EntryKind<Entry, Form>,
    { stat, columns }: ListOptions<Entry>,
  ): Screen<{ gameId: number }> =>
  ({ route, ...context }) => {
    const { game, placeholder } = useGame(context, route.gameId);
    if (placeholder) return placeholder;
    const { score } = game;
    const kind = kindOf(game);
    const { label, rates } = stats[stat];
    return (
      <EntryList
        tabCount={score.scores.length}
        periodLabel={periodLabelOf(score)}
        onAdd={(period, isOpponent) => openEntryForm(context, game, kind, kind.newForm(period, isOpponent))}
      >
        {(page) => (
          <>
            <SummaryRow label={t(label)} value={percentText(score[rates]?.[page.period]?.[page.side])} />
            <EntryTable
              columns={columns(game, page)}
              entries={entriesOn(kind.entries(score), page)}
              onPress={(entry) => openEntry(context, game, kind, entry)}
            />
          </>
        )}
      </EntryList>
    );
  };

/** On the whole game's page the period stands below the time. */
export const timeColumn = ({ score }: Game, page: ListPage): Column<{ period: number; time: number }> => ({
  title: 'time',
  width: 56,
  cell: ({ period, time }) => ({
    text: formatTime(time),
    note: page.period ? undefined : periodLabelOf(score)(period),
  }),
});
