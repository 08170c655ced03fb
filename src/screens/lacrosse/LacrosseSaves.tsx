import type { Save } from '@/api/records';
import type { Screen } from '@/navigation/screen';
import { type Column, EntryTable } from '@/screens/shared/scoreEntries/EntryTable';
import { nameOr } from '@/screens/shared/scoreEntries/entryTexts';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { countsOn, StatEntryList } from './kindListOf';

const columns: Column<Save>[] = [
  // The opponent's goalie isn't recorded.
  { title: 'player', cell: ({ opponentId, userName }) => (opponentId.Valid ? nameOr(userName) : null) },
  { title: 'count', width: 64, cell: ({ count }) => String(count) },
];

/** The goalies' saves. The server counts them from the shots, and files them under the side that shot. */
export const LacrosseSaves: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { game, placeholder } = useGame(context, route.gameId);
  if (placeholder) return placeholder;
  return (
    <StatEntryList game={game} stat="save">
      {({ period, side }) => (
        <EntryTable columns={columns} entries={countsOn(game.score.saves, { period, side: side ? 0 : 1 })} />
      )}
    </StatEntryList>
  );
};
