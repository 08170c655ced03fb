/*
 * Shows a short and a long row of tabs, the long one tied to a pager.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Pager } from '@/components/media/Pager';
import { Tabs } from '@/components/tabs/Tabs';
import { useTheme } from '@/theme/theme';

const few = ['Members', 'Followers'];
/**
 * Gives the tabs their labels and the pager its page count and contents, so the two can't differ
 * in length.
 */
const many = ['FT', '1Q', '2Q', '3Q', '4Q', 'Extra Time 1', 'Extra Time 2', 'Extra Time 3'];

export function Tabbed() {
  const colors = useTheme();
  const [tab, setTab] = useState(0);
  // Shared by the second tabs and the pager: either one sets it and the other follows. The first
  // tabs have their own index.
  const [period, setPeriod] = useState(0);
  return (
    <View style={{ flex: 1, backgroundColor: colors.background }}>
      <Tabs items={few} selected={tab} isNew={[false, true]} onSelect={setTab} />
      <View style={{ height: 24 }} />
      <Tabs items={many} selected={period} onSelect={setPeriod} />
      <Pager count={many.length} index={period} onIndex={setPeriod}>
        {(i) => <Text style={{ padding: 32, fontSize: 24, color: colors.primaryText }}>{many[i]}</Text>}
      </Pager>
    </View>
  );
}
