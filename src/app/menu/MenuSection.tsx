/*
 * Draws one block of menu rows, each with its text, detail and badge read from the store. A tap or
 * a long press goes up to `onOpen`, with a flag that says whether the badge counts as seen.
 */
import { View } from 'react-native';
import { coachMarkTarget } from '@/screens/shared/guides/coachMarkTarget';
import { useStore } from '@/store/kit/hooks';
import { menuTextOf, type SideMenuRow } from './menuRows';
import { SideMenuItem } from './SideMenuItem';

type Open = (row: SideMenuRow, isSeen: boolean) => void;

export const MenuSection = ({ rows, onOpen }: { rows: readonly SideMenuRow[]; onOpen: Open }) => (
  <View style={{ paddingVertical: 8 }}>
    {rows.map((row) => (
      <Row key={row.text} row={row} onOpen={onOpen} />
    ))}
  </View>
);

function Row({ row, onOpen }: { row: SideMenuRow; onOpen: Open }) {
  const text = useStore((state) => menuTextOf(row, state));
  const detail = useStore((state) => row.detail?.(state));
  // Badges stay away during the tour.
  const badge = useStore(({ drawer, coachmarks }) =>
    row.badge && !coachmarks.isCoachMarks ? drawer.badges[row.badge] : undefined,
  );
  // A tap counts as seen; a long press does so only for `teamOrder`. `collapsable={false}` keeps
  // Android from removing the view that the tour points at.
  return (
    <View ref={row.text === 'settings' ? coachMarkTarget('settingsRow') : undefined} collapsable={false}>
      <SideMenuItem
        {...{ text, icon: row.icon, size: row.size, detail, badge }}
        onPress={() => onOpen(row, true)}
        onLongPress={() => onOpen(row, row.badge === 'teamOrder')}
      />
    </View>
  );
}
