/*
 * Draws a small text link that an automatic left margin pushes to the far end of a row. Its spoken
 * label joins the link's text and the heading, as in "See All: News", because the text alone
 * doesn't say what it leads to.
 */
import { Pressable, Text } from 'react-native';
import { styles } from '@/theme/theme';
import { type DisplayText, resolveText } from '../text/displayText';

interface HeadingLinkProps {
  text: DisplayText;
  /** The heading beside it, for screen readers. */
  of: DisplayText;
  /**
   * Called without the press event, and its result is ignored.
   */
  onPress: () => unknown;
}

/** "See All" at the right of a heading. */
export function HeadingLink({ text, of, onPress }: HeadingLinkProps) {
  const s = useStyles();
  return (
    <Pressable
      role="link"
      aria-label={`${resolveText(text)}: ${resolveText(of)}`}
      hitSlop={12}
      style={({ pressed }) => [s.link, pressed && s.pressed]}
      onPress={() => onPress()}
    >
      <Text style={s.text}>{resolveText(text)}</Text>
    </Pressable>
  );
}

/**
 * The automatic margin only has this effect if the parent lays out its children in a row.
 */
const useStyles = styles((colors) => ({
  link: { marginLeft: 'auto', paddingLeft: 8, paddingVertical: 4 },
  pressed: { opacity: 0.7 },
  text: { fontSize: 13, lineHeight: 18, color: colors.textLink },
}));
