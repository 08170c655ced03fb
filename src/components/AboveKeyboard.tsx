/*
 * Shrinks its children by the part the keyboard covers, passing its own distance from the top of
 * the window as the offset.
 */
import { type ComponentRef, type ReactNode, useRef, useState } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';

interface AboveKeyboardProps {
  enabled?: boolean;
  children: ReactNode;
}

/** Fills its parent down to the keyboard, wherever on the screen the parent stands. */
export function AboveKeyboard({ enabled, children }: AboveKeyboardProps) {
  const place = useRef<ComponentRef<typeof View>>(null);
  // Stays 0 until the first layout, then is measured again at each layout change.
  const [top, setTop] = useState(0);
  return (
    <View ref={place} style={fill} onLayout={() => place.current?.measureInWindow((_x, y) => setTop(y))}>
      <KeyboardAvoidingView behavior="padding" enabled={enabled} keyboardVerticalOffset={top} style={fill}>
        {children}
      </KeyboardAvoidingView>
    </View>
  );
}

const fill = { flex: 1 };
