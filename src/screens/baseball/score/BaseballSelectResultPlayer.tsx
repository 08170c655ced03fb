import { useState } from 'react';
import { Note } from '@/components/layout/Form';
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { positionLabel } from '@/sports/baseball';
import { isSoftball } from '@/sports/sports';
import { lineupKeys, selectLineup } from '@/store/baseball/lineups';
import { useStore } from '@/store/kit/hooks';
import type { ResultPlayerSlot } from '@/store/scores/scoreForm';
import type { OurResult } from './formTotals';

interface SelectResultPlayerParams {
  gameId: number;
  slot: ResultPlayerSlot;
  result: OurResult;
}

/** Picks one of the score form's result players from the lineup of the side that has it. A tie has none. */
export const BaseballSelectResultPlayer: Screen<SelectResultPlayerParams> = ({ route, actions, navigator }) => {
  const { gameId, slot, result } = route;
  const load = (side: 'us' | 'opponent') => () => actions.fetchBaseballLineups(side, gameId);
  const isOwn = [
    useOwnRecord(lineupKeys.us, gameId, { load: load('us') }),
    useOwnRecord(lineupKeys.opponent, gameId, { load: load('opponent') }),
  ].every(Boolean);
  const isSoftballTeam = useStore(({ currentTeam }) => isSoftball(currentTeam.sportId ?? 0));
  const us = useStore((s) => selectLineup(s, 'us'));
  const opponent = useStore((s) => selectLineup(s, 'opponent'));
  const credited = useStore(({ scoreForm }) => scoreForm.baseballResultPlayer[slot]);
  const creditedId = credited.Valid ? credited.Int64 : 0;
  const [chosenId, setChosenId] = useState(creditedId);

  const isTie = result === 'draw';
  const winner = result === 'win' ? us : opponent;
  const loser = result === 'win' ? opponent : us;
  const offered = isTie ? [] : (slot === 'loss' ? loser : winner).backupData;
  // Who was credited before the runs were corrected can be taken back.
  const others = [...us.backupData, ...opponent.backupData].filter(
    (row) => row.id === creditedId && !offered.includes(row),
  );
  const rows = [...others, ...offered];

  function onPressAction() {
    const row = rows.find(({ id }) => id === chosenId);
    if (chosenId !== creditedId)
      actions.change(
        `scoreForm.baseballResultPlayer.${slot}` as const,
        row
          ? {
              Valid: true,
              Int64: row.id,
              playerName: row.playerName,
              playerProfileImage: { Valid: !!row.playerProfileImage, String: row.playerProfileImage },
            }
          : { Valid: false, Int64: -1 },
      );
    return navigator.pop();
  }
  useTopBar({ onPressAction });

  return (
    <List
      of={{
        loaded: isOwn && us.loaded && opponent.loaded,
        loading: !isOwn || us.loading || opponent.loading,
        error: us.error ?? opponent.error,
      }}
      rows={rows}
      row={(row) => (
        <PersonRow
          person={{
            userName: row.playerName,
            number: row.number,
            position: positionLabel(row.position, isSoftballTeam),
            userProfileImage: { Valid: !!row.playerProfileImage, String: row.playerProfileImage },
          }}
          selected={row.id === chosenId}
          onPress={() => setChosenId(row.id === chosenId ? 0 : row.id)}
        />
      )}
      top={isTie && <Note>{t('cannotSelectResultPlayer')}</Note>}
      empty={{ title: isTie ? 'cannotSelectResultPlayer' : 'emptyBaseballLineupsTitle' }}
      onRefresh={() => [load('us')(), load('opponent')()]}
    />
  );
};
