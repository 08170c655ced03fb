import { View } from 'react-native';
import { coachMarkTarget } from '@/screens/shared/guides/coachMarkTarget';
import { useStore } from '@/store/kit/hooks';
import { MenuItem } from './MenuItem';
import { type MenuRow, menuTextOf } from './menuRows';

type Open = (row: MenuRow, isSeen: boolean) => void;

export const MenuSection = ({ rows, onOpen }: { rows: readonly MenuRow[]; onOpen: Open }) => (
  <View style={{ paddingVertical: 8 }}>
    {rows.map((row) => (
      <Row key={row.text} row={row} onOpen={onOpen} />
    ))}
  </View>
);

function Row({ row, onOpen }: { row: MenuRow; onOpen: Open }) {
  const text = useStore((state) => menuTextOf(row, state));
  const detail = useStore((state) => row.detail?.(state));
  const badge = useStore(({ drawer, coachmarks }) =>
    row.badge && !coachmarks.isCoachMarks ? drawer.badges[row.badge] : undefined,
  );
  return (
    <View ref={row.text === 'settings' ? coachMarkTarget('settingsRow') : undefined} collapsable={false}>
      <MenuItem
        {...{ text, icon: row.icon, size: row.size, detail, badge }}
        onPress={() => onOpen(row, true)}
        onLongPress={() => onOpen(row, row.badge === 'teamOrder')}
      />
    </View>
  );
}
