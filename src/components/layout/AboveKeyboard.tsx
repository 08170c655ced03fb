import { type ComponentRef, type ReactNode, useRef, useState } from 'react';
import { KeyboardAvoidingView, Platform, useWindowDimensions, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

interface AboveKeyboardProps {
  enabled?: boolean;
  children: ReactNode;
}

/** A KeyboardAvoidingView that measures its own offset, so it works anywhere on the screen. */
export function AboveKeyboard({ enabled, children }: AboveKeyboardProps) {
  const container = useRef<ComponentRef<typeof View>>(null);
  const [top, setTop] = useState(0);
  const { height: windowHeight } = useWindowDimensions();
  const { height: pageHeight } = useSafeAreaFrame();
  // An iPhone's sheet ends with the window, but starts below its top. React Native measures only inside the sheet.
  const sheetTop = Platform.OS === 'ios' ? windowHeight - pageHeight : 0;
  return (
    <View ref={container} style={fill} onLayout={() => container.current?.measureInWindow((_x, y) => setTop(y))}>
      <KeyboardAvoidingView behavior="padding" enabled={enabled} keyboardVerticalOffset={sheetTop + top} style={fill}>
        {children}
      </KeyboardAvoidingView>
    </View>
  );
}

const fill = { flex: 1 };
