/*
 * Lets a user type a count or step it with two buttons. The typed kind comes in layers: the
 * version bound to a form path wraps a controlled row, which wraps the bare input. The stepped
 * kind keeps no state: it shows the value it is given and reports presses.
 */
import type { ReactNode } from 'react';
import { Pressable, Text } from 'react-native';
import { t } from '@/i18n/t';
import { useField } from '@/store/kit/hooks';
import type { PathOf } from '@/store/kit/pathTypes';
import { styles } from '@/theme/theme';
import { LabelledControls, Row } from '../rows/Row';
import { type DisplayText, resolveText } from '../text/displayText';
import { DigitsInput, type DigitsInputProps } from './DigitsInput';

/**
 * Only these props of the digits input are open to callers. Its style and its accessibility label
 * are set here.
 */
interface CountProps
  extends Pick<DigitsInputProps, 'placeholder' | 'maxLength' | 'selectTextOnFocus' | 'readOnly' | 'least'> {
  label: DisplayText;
}
interface CountInputProps<P extends string> extends CountProps {
  model: PathOf<P, string | number>;
}
type CountFieldProps = CountProps & Pick<DigitsInputProps, 'value' | 'onChange'>;

/** A number input. The form stores a string of digits, which may be empty. */
export function CountInput<P extends string>({ model, ...props }: CountInputProps<P>) {
  const [count, write] = useField<CountFieldProps['value']>(model);
  return <CountField {...props} value={count} onChange={write} />;
}

export function CountField(props: CountFieldProps) {
  return (
    <Row>
      <LabelledControls text={resolveText(props.label)}>
        <CountBox {...props} />
      </LabelledControls>
    </Row>
  );
}

/** The input alone, for a row with several. */
export function CountBox({ label, ...input }: CountFieldProps) {
  // The label is taken out of the props because it is only read aloud here, not drawn. A row that
  // uses the box alone has to show its own text.
  const s = useStyles();
  return <DigitsInput {...input} accessibilityLabel={resolveText(label)} style={s.box} />;
}

interface CountButtonsProps {
  label: DisplayText;
  /** Whose count it is. */
  avatar?: ReactNode;
  value: string | number;
  onLess: () => void;
  onMore: () => void;
}

/** A number with minus and plus buttons. The caller applies the steps and the limits. */
export function CountButtons({ label, avatar, value, onLess, onMore }: CountButtonsProps) {
  const s = useStyles();
  // The label is part of the spoken name, so that buttons of several rows can be told apart:
  // "Shots" gives "Shots: " and then the button's name. With `hitSlop`, the 40 wide button takes
  // touches over 44. The sign doesn't scale with the system font, as the button's size is fixed.
  const button = (sign: string, name: string, onPress: () => void) => (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${resolveText(label)}: ${name}`}
      hitSlop={2}
      style={({ pressed }) => [s.step, pressed && s.pressed]}
      onPress={onPress}
    >
      <Text allowFontScaling={false} style={s.sign}>
        {sign}
      </Text>
    </Pressable>
  );
  // The number is a polite live region, so a screen reader can tell the new value while the focus
  // stays on the button.
  return (
    <Row>
      {avatar}
      <LabelledControls text={resolveText(label)}>
        <Text role="status" accessibilityLiveRegion="polite" style={s.value}>
          {value}
        </Text>
        {button('−', t('label.less'), onLess)}
        {button('+', t('label.oneMore'), onMore)}
      </LabelledControls>
    </Row>
  );
}

/**
 * The minimum width and right alignment of `value` keep the number's place steady when it goes
 * from 9 to 10.
 */
const useStyles = styles((colors) => ({
  box: {
    width: 80,
    minHeight: 46,
    padding: 8,
    borderWidth: 1,
    borderColor: colors.countFieldBorder,
    borderRadius: 4,
    fontSize: 16,
    textAlign: 'right',
    color: colors.primaryText,
    backgroundColor: colors.innerTextInput,
  },
  value: { minWidth: 50, fontSize: 18, fontWeight: '600', textAlign: 'right', color: colors.primaryText },
  step: {
    width: 40,
    height: 40,
    marginLeft: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.primaryText,
    borderRadius: 5,
  },
  pressed: { backgroundColor: colors.selectedRow },
  sign: { fontSize: 20, lineHeight: 24, color: colors.primaryText },
}));
