import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { say, type Words } from '../words';

/** A page of a `WelcomeSlide`: what there is now, what for, and mostly a picture of it. */
export interface Slide {
  title: Words;
  message?: Words;
  content: ReactNode;
}

/** Centred lines of like length; Japanese would else leave its last letter alone. */
const balanced = { textBreakStrategy: 'balanced', lineBreakStrategyIOS: 'push-out' } as const;

/** `foot` is what is covered at its lower edge. */
export function SlidePage({ title, message, content, foot }: Slide & { foot: number }) {
  const s = useStyles();
  return (
    <ScrollView contentContainerStyle={[s.page, { paddingBottom: foot }]}>
      <Text role="heading" {...balanced} style={s.title}>
        {say(title)}
      </Text>
      {message && (
        <Text {...balanced} style={s.message}>
          {say(message)}
        </Text>
      )}
      <View style={s.content}>{content}</View>
    </ScrollView>
  );
}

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
