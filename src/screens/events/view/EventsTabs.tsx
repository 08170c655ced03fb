import { View } from 'react-native';
import { SegmentControl } from '@/components/SegmentControl';
import type { Walker } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { styles } from '@/theme/theme';
import { EventCards, type ListKey } from './EventCards';

const segments = [
  ['upcoming', 'upcomingEvents'],
  ['unresponded', 'unrespondedEvents'],
  ['past', 'pastEvents'],
] as const satisfies [string, ListKey][];

/** What comes, what the user has yet to answer, and what was. */
export function EventsTabs(walker: Walker) {
  const s = useStyles();
  const { actions, getState } = walker;
  const tab = useStore(({ activeEventTab }) => activeEventTab);
  const open = (index: number, list: ListKey) => {
    const { query, data } = getState()[list];
    actions.change('activeEventTab', index);
    if (!query && !data.length) actions.change(`${list}.showSearch`, false);
  };
  const [, shown] = segments[tab] ?? segments[0];
  return (
    <View style={s.page}>
      <View style={s.bar}>
        <SegmentControl
          items={segments.map(([title, list], i) => ({ title, selected: i === tab, onPress: () => open(i, list) }))}
        />
      </View>
      <EventCards key={shown} of={shown} {...walker} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1 },
  bar: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: colors.content },
}));
