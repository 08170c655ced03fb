/*
 * Draws a full-width background with a page's title on it, below an optional progress bar and
 * above an optional note. The bar and the texts each take the `column` layout, so they line up
 * with the page's content while the color runs past them. A part whose prop is missing isn't
 * rendered and leaves no gap.
 */
import { Text, View } from 'react-native';
import { column } from '@/theme/layoutMetrics';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { HelpButton } from '../buttons/HelpButton';
import { ProgressBar } from '../feedback/ProgressBar';
import { LEAST_WIDTH, useIsNarrow } from '../rows/Row';
import { type DisplayText, resolveText } from '../text/displayText';

/**
 * The step comes first: `[2, 5]` gives the bar a molecule of 2 and a denominator of 5.
 */
type Step = readonly [step: number, steps: number];

/** A wizard's progress, as wide as the page's content. */
export const StepBar = ({ step: [step, steps] }: { step: Step }) => (
  <View style={column}>
    <ProgressBar molecule={step} denominator={steps} />
  </View>
);

interface PageHeaderProps {
  title: DisplayText;
  note?: DisplayText;
  /** Adds a wizard's progress bar. */
  step?: Step;
  onHelp?: () => void;
}

/** The heading of a page or wizard step. */
export function PageHeader({ title, note, step, onHelp }: PageHeaderProps) {
  const s = useStyles();
  // A narrow window gets the `column` limit on text scaling instead of the `line` one.
  const maxScale = useIsNarrow(LEAST_WIDTH) ? maxTextScale.column : maxTextScale.line;
  return (
    <View style={s.container}>
      {step && <StepBar step={step} />}
      <View style={s.texts}>
        <View style={s.line}>
          <Text role="heading" maxFontSizeMultiplier={maxScale} style={s.title}>
            {resolveText(title)}
          </Text>
          {onHelp && <HelpButton of={title} onPress={onHelp} />}
        </View>
        {note && <Text style={s.note}>{resolveText(note)}</Text>}
      </View>
    </View>
  );
}

/**
 * `flexShrink` lets a long title wrap instead of pushing the help button out of the row.
 */
const useStyles = styles((colors) => ({
  container: { backgroundColor: colors.background },
  texts: { ...column, gap: 4, paddingHorizontal: 16, paddingVertical: 16 },
  line: { flexDirection: 'row', alignItems: 'center' },
  title: { flexShrink: 1, fontSize: 20, lineHeight: 27, fontWeight: '700', color: colors.stepByStepTitle },
  note: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
