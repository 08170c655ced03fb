/*
 * Draws a count field for each editable stat of one player, with a button that hands deletion to
 * the parent. The page keeps no state of its own: typed digits go to formData in the store and
 * come back as the shown values, in place of the recorded ones.
 */
import { View } from 'react-native';
import type { LineupEntry } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { CountField } from '@/components/fields/CountInput';
import { Form, Section } from '@/components/layout/Form';
import { MAX_NAMED_COLUMNS } from '@/components/lists/DataTable';
import { PersonRow } from '@/components/rows/ItemRow';
import { toStatColumn } from '@/sports/statColumns';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { type PlayerGeneralStats, raiseAttempts, type StatList } from '@/store/scores/playerStatsForm';
import { commonParseInt } from '@/utils/numbers';
import { getStatsWording } from './getStatsWording';

interface PlayerStatsPageProps {
  row: PlayerGeneralStats;
  list: StatList;
  /** Missing if the player was taken out of the lineup after the stats were recorded. */
  entry?: LineupEntry;
  isBusy: boolean;
  onPressDelete: () => void;
}

const MAX_DIGITS = 4;

/** One player's tab in the stats editor. */
export function PlayerStatsPage({ row, list, entry, isBusy, onPressDelete }: PlayerStatsPageProps) {
  const { actions } = useAppStore();
  const { player } = row;
  // Undefined until there is a draft for this player and list. A typed value wins even if it is an
  // empty string, as ?? falls back only on null or undefined. Each change copies the other typed
  // fields along, or they would be lost.
  const typed = useStore(({ playerGeneralStats }) => playerGeneralStats.formData[player.teamMemberId]?.[list]);
  // Worked out from the recorded stats and the draft together, so a field's minimum can change
  // while another is being typed.
  const raised = raiseAttempts(row[list], typed);
  const { remove } = useStore(getStatsWording);
  // The number of field stats sets the label style on the goalie list too.
  const label = row.stats.length > MAX_NAMED_COLUMNS ? 'title' : 'name';
  return (
    <Form>
      <Section>
        <PersonRow person={entry ?? { userName: player.name }} />
        {row[list]
          .filter(({ editable }) => editable)
          .map(({ name, value }) => (
            <CountField
              key={name}
              label={{ text: toStatColumn(name)[label] }}
              placeholder="0"
              maxLength={MAX_DIGITS}
              selectTextOnFocus
              readOnly={isBusy}
              value={typed?.[name] ?? value}
              onChange={(digits) => actions.setPlayerGeneralStatsFormData(player, list, { ...typed, [name]: digits })}
              least={commonParseInt(raised[name]) ?? 0}
            />
          ))}
      </Section>
      <View style={{ padding: 16 }}>
        <Button type="flat" danger text={remove} disabled={isBusy} onPress={onPressDelete} />
      </View>
    </Form>
  );
}
