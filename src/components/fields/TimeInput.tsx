/*
 * Puts two digit inputs side by side, each of which reads and writes its own form path. The values
 * stay strings all the way, so a typed '07' keeps its leading zero. The only link between the two
 * is the focus, which the minutes hand to the seconds through a ref.
 */
import { useRef } from 'react';
import { Text, type TextInputInstance } from 'react-native';
import { t } from '@/i18n/t';
import { useField } from '@/store/kit/hooks';
import type { PathOf } from '@/store/kit/pathTypes';
import { styles } from '@/theme/theme';
import { LabelledControls, Row } from '../rows/Row';
import { type DisplayText, resolveText } from '../text/displayText';
import { DigitsInput } from './DigitsInput';

interface TimeInputProps<A extends string, B extends string> {
  label: DisplayText;
  minutes: PathOf<A, string>;
  seconds: PathOf<B, string>;
}

/** Minutes and seconds inputs, bound to two form paths. The focus moves on after two digits. */
export function TimeInput<A extends string, B extends string>({ label, minutes, seconds }: TimeInputProps<A, B>) {
  const s = useStyles();
  // Lets the minutes' handler focus the seconds input.
  const secondsInput = useRef<TextInputInstance>(null);
  const [min, writeMin] = useField<string | undefined>(minutes);
  const [sec, writeSec] = useField<string | undefined>(seconds);
  // With its text selected on focus, a full input can be typed over at once; otherwise the limit
  // of two characters would block new digits until old ones were deleted.
  const inputProps = {
    maxLength: 2,
    selectTextOnFocus: true,
    style: s.clock,
  } as const;
  return (
    <Row>
      <LabelledControls text={resolveText(label)}>
        <DigitsInput
          {...inputProps}
          value={min}
          placeholder={t('minutes')}
          accessibilityLabel={`${resolveText(label)}, ${t('minutes')}`}
          onChange={(digits) => {
            // Typing '0' and then '7' writes '0' and '07', and only the second moves the focus.
            // Deleting a digit leaves one or none, so the focus stays while the minutes are
            // corrected.
            writeMin(digits);
            if (digits.length === 2) secondsInput.current?.focus();
          }}
        />
        <Text style={s.colon}>:</Text>
        <DigitsInput
          {...inputProps}
          ref={secondsInput}
          value={sec}
          placeholder={t('seconds')}
          accessibilityLabel={`${resolveText(label)}, ${t('seconds')}`}
          onChange={writeSec}
        />
      </LabelledControls>
    </Row>
  );
}

const useStyles = styles((colors) => ({
  clock: { width: 56, minHeight: 48, padding: 0, fontSize: 16, textAlign: 'center', color: colors.primaryText },
  colon: { fontSize: 16, color: colors.primaryText, marginHorizontal: -12 },
}));
