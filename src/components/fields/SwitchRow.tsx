/*
 * Draws an on/off row in two layers: a controlled one that works with any boolean, and one on top
 * that reads and writes a form path. A press goes from the row through `toggle` to the owner of
 * the value, and the switch mark is only a picture of it, which takes no touches and is hidden
 * from screen readers.
 */
import { Text, View } from 'react-native';
import { animateNext } from '@/platform/animateNext';
import { SwitchMark } from '@/platform/SwitchMark';
import { useField } from '@/store/kit/hooks';
import type { PathOf } from '@/store/kit/pathTypes';
import { styles, useTheme } from '@/theme/theme';
import { Label, Row } from '../rows/Row';
import { type DisplayText, resolveText } from '../text/displayText';

interface SwitchFieldProps {
  label: DisplayText;
  value: boolean;
  onChange: (on: boolean) => void;
  /** Shown below the label. */
  note?: DisplayText;
  disabled?: boolean;
}

/** A controlled switch row. */
export function SwitchField({ label, value, onChange, note, disabled }: SwitchFieldProps) {
  const s = useStyles();
  const colors = useTheme();
  // Reports the opposite of the `value` prop and keeps no state, so the row flips only when the
  // parent passes the new value.
  const toggle = () => {
    animateNext(); // switches often show or hide other rows
    onChange(!value);
  };
  return (
    <Row role="switch" name={resolveText(label)} state={{ checked: value }} disabled={disabled} onPress={toggle}>
      <View style={s.texts}>
        <Label text={resolveText(label)} />
        {note && <Text style={s.note}>{resolveText(note)}</Text>}
      </View>
      <View pointerEvents="none" aria-hidden>
        <SwitchMark on={value} color={colors.mainColor} />
      </View>
    </Row>
  );
}

interface SwitchRowProps<P extends string> {
  model: PathOf<P, boolean>;
  label: DisplayText;
  note?: DisplayText;
  disabled?: boolean;
  onChanged?: (on: boolean) => void;
}

/** A switch row, bound to a form path. */
export function SwitchRow<P extends string>({ model, onChanged, ...rest }: SwitchRowProps<P>) {
  // A path that holds null or undefined shows as off, and the first press then writes true.
  const [on, write] = useField<boolean | null | undefined>(model);
  // The form is written first, so that `onChanged` runs after the write.
  const change = (next: boolean) => {
    write(next);
    onChanged?.(next);
  };
  return <SwitchField {...rest} value={!!on} onChange={change} />;
}

const useStyles = styles((colors) => ({
  texts: { flex: 1, gap: 2 },
  note: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
