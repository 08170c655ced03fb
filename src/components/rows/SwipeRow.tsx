import { type ReactNode, useRef } from 'react';
import { Pressable } from 'react-native';
import ReanimatedSwipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { useTheme } from '@/theme/theme';
import { Icon, type IconName } from '../icons/Icon';
import { type DisplayText, resolveText } from '../text/displayText';
import { RowActionContext } from './Row';

export interface SwipeRowProps {
  /** What the button does, and to whom or what: "Delete: Carpool". */
  name: DisplayText;
  of: string;
  icon?: IconName;
  onPress: () => void;
  /** Renders the row without the swipe action. */
  disabled?: boolean;
  children: ReactNode;
}

/** Reveals a button on a left swipe. Screen readers get it as an action of the row. */
export function SwipeRow({ name, of, icon = 'delete', onPress, disabled, children }: SwipeRowProps) {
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
          accessibilityLabel={`${resolveText(name)}: ${of}`}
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
      <RowActionContext value={{ name: resolveText(name), run }}>{children}</RowActionContext>
    </ReanimatedSwipeable>
  );
}
