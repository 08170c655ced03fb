/*
 * Shows the entries behind one row of a game's score page and builds the detail and form screens
 * from the same lookup. The game and the route parameters go through tableOf, which yields the
 * kind, summary and columns. EntryList then hands down the current page, and the summary rows,
 * columns and entries are all worked out for it.
 */
import { ErrorView } from '@/components/feedback/ErrorView';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { EntryList, entriesOn, SummaryRow } from '@/screens/shared/scoreEntries/EntryList';
import { EntryTable } from '@/screens/shared/scoreEntries/EntryTable';
import { openEntry, openEntryForm } from '@/screens/shared/scoreEntries/entryActions';
import { entryDetailOf } from '@/screens/shared/scoreEntries/entryDetailOf';
import { entryFormOf } from '@/screens/shared/scoreEntries/entryFormOf';
import type { EntryParams, Game } from '@/screens/shared/scoreEntries/entryKind';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { periodLabelOf } from './generalEntry';
import { tableOf } from './tables';

const kindOf = (game: Game, params: EntryParams) => tableOf(game, params)?.kind;
export const GeneralDetailView = entryDetailOf(kindOf);
export const GeneralScoreForm = entryFormOf(kindOf);

/** The entries behind one row of a goal sport's score page: a score method, a stats criterion, or the cards. */
export const GeneralView: Screen<EntryParams> = ({ route, ...context }) => {
  const { game, placeholder } = useGame(context, route.gameId);
  // Undefined both without a game and when the parameters match no table; the checks below tell
  // the two cases apart.
  const table = game && tableOf(game, route);
  useTopBar({ title: table?.kind.title });
  // Has to precede the table check: without a game there is no table either, and the not-found
  // message would show instead of the placeholder.
  if (placeholder) return placeholder;
  if (!table) return <ErrorView message={t('notFound')} />;
  const { kind, summary, columns } = table;
  return (
    <EntryList
      tabCount={game.score.scores.length}
      periodLabel={periodLabelOf(game)}
      onAdd={(period, isOpponent) => openEntryForm(context, game, kind, kind.newForm(period, isOpponent))}
    >
      {(page) => (
        <>
          {summary(page).map((row) => (
            <SummaryRow key={row.label} {...row} />
          ))}
          <EntryTable
            columns={columns(page)}
            entries={entriesOn(kind.entries(game.score), page)}
            onPress={(entry) => openEntry(context, game, kind, entry)}
          />
        </>
      )}
    </EntryList>
  );
};
