import { Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { ProgressBar } from './ProgressBar';
import { say, type Words } from './words';

interface PageHeadProps {
  title: Words;
  note?: Words;
  /** Of a way of several pages: which this is, and how many there are. */
  step?: readonly [step: number, steps: number];
}

/** What a page asks for, above all that it offers. */
export function PageHead({ title, note, step }: PageHeadProps) {
  const s = useStyles();
  return (
    <View style={s.ground}>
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

const useStyles = styles((colors) => ({
  ground: { backgroundColor: colors.background },
  texts: { gap: 4, paddingHorizontal: 16, paddingVertical: 16 },
  title: { fontSize: 20, lineHeight: 27, fontWeight: '700', color: colors.stepByStepTitle },
  note: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
