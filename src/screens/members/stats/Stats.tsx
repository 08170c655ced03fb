import { useState } from 'react';
import { View } from 'react-native';
import { SegmentControl } from '@/components/SegmentControl';
import { useStore } from '@/store/kit/use';
import { BigFigures, FigureTable } from './FigureTable';
import { tablesOf } from './tables';

/** So few have room for their whole names. */
const FEW = 3;

/** What the member on show has achieved: in the latest season, or season by season. */
export function Stats({ isCareer = false }) {
  const held = useStore(({ currentTeam, teamMember, teamMemberGeneralStats }) => ({
    currentTeam,
    teamMember,
    teamMemberGeneralStats,
  }));
  const [chosen, setChosen] = useState(0);
  const tables = tablesOf(held, isCareer);
  const table = tables[chosen] ?? tables[0];
  if (!table) return null;
  return (
    <>
      {tables.length > 1 && (
        <View style={{ paddingHorizontal: 16, paddingTop: 16 }}>
          <SegmentControl
            items={tables.map(({ tab = '' }, i) => ({
              title: { text: tab },
              selected: i === chosen,
              onPress: () => setChosen(i),
            }))}
          />
        </View>
      )}
      {!isCareer && table.columns.length <= FEW ? (
        <BigFigures {...table} />
      ) : (
        <FigureTable {...table} hasSeasons={isCareer} isWide={table.columns.length > FEW} />
      )}
    </>
  );
}
