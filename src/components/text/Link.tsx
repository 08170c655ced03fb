/*
 * Renders a text as an underlined link whose press either runs the caller's handler or opens a
 * page.
 */
import { Text } from 'react-native';
import { openPage } from '@/platform/openPage';
import { styles } from '@/theme/theme';
import { type DisplayText, resolveText } from './displayText';

/** Opens `url` or calls `onPress`. With neither it is not pressable. */
export function Link({ text, url, onPress }: { text: DisplayText; url?: string; onPress?: () => void }) {
  const s = useStyles();
  // `onPress` wins when both are given, and `url` is then not opened. The wrapper keeps the press
  // event from reaching `openPage`.
  const open = onPress ?? (url && (() => void openPage(url)));
  return (
    <Text role={open ? 'link' : undefined} suppressHighlighting onPress={open || undefined} style={s.link}>
      {resolveText(text)}
    </Text>
  );
}

const useStyles = styles((colors) => ({
  link: { color: colors.textLink, fontSize: 15, lineHeight: 22, textDecorationLine: 'underline' },
}));
