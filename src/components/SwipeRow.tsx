import { type ReactNode, useRef } from 'react';
import { Pressable } from 'react-native';
import ReanimatedSwipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { useTheme } from '@/theme/theme';
import { Icon, type IconName } from './Icon';
import { RowAction } from './Row';
import { say, type Words } from './words';

export interface SwipeRowProps {
  /** What the button behind the row does. */
  name: Words;
  icon?: IconName;
  onPress: () => void;
  /** Rows of people who may not do it are plain rows. */
  disabled?: boolean;
  children: ReactNode;
}

/** A row that shows a button when it is swiped to the left; a screen reader offers the same as an action of the row. */
export function SwipeRow({ name, icon = 'delete', onPress, disabled, children }: SwipeRowProps) {
  const colors = useTheme();
  const row = useRef<SwipeableMethods>(null);
  if (disabled) return children;
  const run = () => {
    row.current?.close();
    onPress();
  };
  return (
    <ReanimatedSwipeable
      ref={row}
      overshootRight={false}
      renderRightActions={() => (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={say(name)}
          style={{
            width: 80,
            alignItems: 'center',
            justifyContent: 'center',
            backgroundColor: icon === 'delete' ? colors.errorText : colors.mainColor,
          }}
          onPress={run}
        >
          <Icon name={icon} color="#ffffff" />
        </Pressable>
      )}
    >
      <RowAction value={{ name: say(name), run }}>{children}</RowAction>
    </ReanimatedSwipeable>
  );
}
