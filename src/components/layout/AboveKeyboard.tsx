import { type ComponentRef, type ReactNode, useRef, useState } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';
import { useSheetTop } from './useSheetTop';

interface AboveKeyboardProps {
  enabled?: boolean;
  children: ReactNode;
}

/** A KeyboardAvoidingView that measures its own offset, so it works anywhere on the screen. */
export function AboveKeyboard({ enabled, children }: AboveKeyboardProps) {
  const container = useRef<ComponentRef<typeof View>>(null);
  const [top, setTop] = useState(0);
  const sheetTop = useSheetTop();
  return (
    <View ref={container} style={fill} onLayout={() => container.current?.measureInWindow((_x, y) => setTop(y))}>
      <KeyboardAvoidingView behavior="padding" enabled={enabled} keyboardVerticalOffset={sheetTop + top} style={fill}>
        {children}
      </KeyboardAvoidingView>
    </View>
  );
}

const fill = { flex: 1 };
