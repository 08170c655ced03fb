import { TabRouter, useNavigationBuilder } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Screen, ScreenContainer } from 'react-native-screens';
import { useTheme } from '@/theme/theme';

/**
 * Shows one tab, and keeps those that were shown before. React Navigation's own view of tabs also changes their
 * `pointerEvents`, after which a browser works out the styles of all that a tab contains again.
 */
export function TabNavigator({ children }: { children: ReactNode }) {
  const { background } = useTheme();
  const { state, descriptors, render } = useNavigationBuilder(TabRouter, { children, backBehavior: 'none' });
  const shown = state.routes[state.index]!.key;
  const [opened, setOpened] = useState([shown]);
  if (!opened.includes(shown)) setOpened([...opened, shown]);
  return render(
    <ScreenContainer hasTwoStates style={s.container}>
      {state.routes
        .filter(({ key }) => opened.includes(key))
        .map(({ key }) => (
          <Screen
            key={key}
            activityState={key === shown ? 2 : 0}
            style={[StyleSheet.absoluteFill, { zIndex: key === shown ? 0 : -1 }]}
          >
            <View
              aria-hidden={key !== shown}
              collapsable={false} // else phones would move the tab's whole stack to another native view at each switch
              style={{ flex: 1, backgroundColor: background }}
            >
              {descriptors[key]!.render()}
            </View>
          </Screen>
        ))}
    </ScreenContainer>,
  );
}

const s = StyleSheet.create({ container: { flex: 1, overflow: 'hidden' } });
