/*
 * Stacks an optional progress bar above a heading and its optional note, with both texts resolved
 * by `say`. The bar stands outside the padded box of the texts, so it gets no side padding from
 * here.
 */
import { Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { ProgressBar } from './ProgressBar';
import { say, type Words } from './words';

interface PageHeadProps {
  title: Words;
  note?: Words;
  /** Adds a wizard's progress bar. */
  step?: readonly [step: number, steps: number];
}

/** The heading of a page or wizard step. */
export function PageHead({ title, note, step }: PageHeadProps) {
  const s = useStyles();
  return (
    <View style={s.container}>
      {step && <ProgressBar molecule={step[0]} denominator={step[1]} />}
      <View style={s.texts}>
        <Text role="heading" style={s.title}>
          {say(title)}
        </Text>
        {note && <Text style={s.note}>{say(note)}</Text>}
      </View>
    </View>
  );
}

/**
 * The gap of 4 lies between title and note, so a head without a note gets no extra space under its
 * title.
 */
const useStyles = styles((colors) => ({
  container: { backgroundColor: colors.background },
  texts: { gap: 4, paddingHorizontal: 16, paddingVertical: 16 },
  title: { fontSize: 20, lineHeight: 27, fontWeight: '700', color: colors.stepByStepTitle },
  note: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
