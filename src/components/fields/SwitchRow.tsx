import { Text, View } from 'react-native';
import { animateNext } from '@/platform/animateNext';
import { SwitchMark } from '@/platform/SwitchMark';
import type { PathOf } from '@/store/kit/paths';
import { useField } from '@/store/kit/use';
import { styles, useTheme } from '@/theme/theme';
import { Label, Row } from '../Row';
import { say, type Words } from '../words';

interface SwitchFieldProps {
  label: Words;
  value: boolean;
  onChange: (on: boolean) => void;
  /** Shown below the label. */
  note?: Words;
  disabled?: boolean;
}

/** A controlled switch row. */
export function SwitchField({ label, value, onChange, note, disabled }: SwitchFieldProps) {
  const s = useStyles();
  const colors = useTheme();
  const toggle = () => {
    animateNext(); // switches often show or hide other rows
    onChange(!value);
  };
  return (
    <Row role="switch" name={say(label)} state={{ checked: value }} disabled={disabled} onPress={toggle}>
      <View style={s.texts}>
        <Label text={say(label)} />
        {note && <Text style={s.note}>{say(note)}</Text>}
      </View>
      <View pointerEvents="none" aria-hidden>
        <SwitchMark on={value} color={colors.mainColor} />
      </View>
    </Row>
  );
}

interface SwitchRowProps<P extends string> {
  model: PathOf<P, boolean>;
  label: Words;
  note?: Words;
  disabled?: boolean;
  onChanged?: (on: boolean) => void;
}

/** A switch row, bound to a form path. */
export function SwitchRow<P extends string>({ model, onChanged, ...rest }: SwitchRowProps<P>) {
  const [on, write] = useField<boolean | null | undefined>(model);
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
