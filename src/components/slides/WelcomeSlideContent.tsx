/*
 * Lays out one slide as a scrolling page: a heading, an optional message and whatever node the
 * slide supplies. The texts go through `resolveText`, so a slide can hold translation keys or
 * ready strings. The bottom padding equals `footerHeight`, so that the end of a long slide can be
 * scrolled clear of what covers it.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { ScrollView } from '../layout/ScrollView';
import { balanced } from '../text/balanced';
import { type DisplayText, resolveText } from '../text/displayText';

export interface Slide {
  title: DisplayText;
  message?: DisplayText;
  content: ReactNode;
}

/** `footerHeight` is the space at the bottom that the dots and the button cover. */
export function WelcomeSlideContent({ title, message, content, footerHeight }: Slide & { footerHeight: number }) {
  const s = useStyles();
  return (
    <ScrollView contentContainerStyle={[s.page, { paddingBottom: footerHeight }]}>
      <Text role="heading" {...balanced} style={s.title}>
        {resolveText(title)}
      </Text>
      {message && (
        <Text {...balanced} style={s.message}>
          {resolveText(message)}
        </Text>
      )}
      <View style={s.content}>{content}</View>
    </ScrollView>
  );
}

/**
 * `flexGrow` on `page` and the auto margins on `content` work together: spare height is split
 * above and below the content, and a slide taller than the screen simply scrolls.
 */
const useStyles = styles((colors) => ({
  page: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 24, paddingTop: 8 },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  message: {
    maxWidth: 420,
    marginTop: 12,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: colors.tutorial.message,
  },
  content: { width: '100%', maxWidth: 420, marginVertical: 'auto', paddingTop: 16 },
}));
