/*
 * Measures where its outer view starts in the window at each layout and passes that, plus the
 * sheet's top, to the keyboard view inside.
 */
import { type ComponentRef, type ReactNode, useRef, useState } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';
import { useSheetTop } from './useSheetTop';

/** A KeyboardAvoidingView that measures its own offset, so it works anywhere on the screen. */
export function AboveKeyboard({ children }: { children: ReactNode }) {
  const container = useRef<ComponentRef<typeof View>>(null);
  // 0 until the first layout has been measured, which then draws the view again with the real
  // offset.
  const [top, setTop] = useState(0);
  const sheetTop = useSheetTop();
  return (
    <View ref={container} style={fill} onLayout={() => container.current?.measureInWindow((_x, y) => setTop(y))}>
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={sheetTop + top} style={fill}>
        {children}
      </KeyboardAvoidingView>
    </View>
  );
}

/**
 * Both views fill their parent, so the keyboard's padding takes room from the children.
 */
const fill = { flex: 1 };
