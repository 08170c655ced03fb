// Rows that write into a form of the store. `model` is the path; the compiler knows what stands there.
import { useRef, useState } from 'react';
import {
  LayoutAnimation,
  Switch,
  Text,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  View,
} from 'react-native';
import type { FieldError } from '@/api/records';
import { type TextKey, t } from '@/i18n/t';
import { DateInput } from '@/platform/DateInput';
import type { At, PathOf } from '@/store/kit/paths';
import type { RootState } from '@/store/kit/types';
import { useField, useStore } from '@/store/kit/use';
import { styles, useTheme } from '@/theme/theme';
import { dayText, local, timeText } from '@/utils/dates';
import { choose } from './ask';
import { Label, Row, SelectRow } from './Row';

/**
 * The row sets the omitted props itself: the value comes from the form, the placeholder is a text
 * key, and `tall` stands for multiline. The other props go to the input, but those set after the
 * spread win over a caller's, among them `onFocus`, `onBlur` and `style`. `keyboardType` stands
 * before it, so a caller can replace that one.
 */
interface TextRowProps<P extends string> extends Omit<TextInputProps, 'value' | 'placeholder' | 'multiline'> {
  model: PathOf<P, string>;
  placeholder: TextKey;
  label?: TextKey; // beside the text, which then stands at the right
  tall?: boolean; // several lines
  digits?: boolean; // keeps nothing but 0 to 9
  errors?: (state: RootState) => unknown; // where a refusal of the server stands
  onChanged?: (text: string) => void; // after the text was written
}

export function TextRow<P extends string>({
  model,
  placeholder,
  label,
  tall,
  digits,
  errors,
  onChanged,
  ...input
}: TextRowProps<P>) {
  const s = useStyles();
  const colors = useTheme();
  // A form may hold null or undefined here. The input gets a string even then, which keeps it
  // controlled.
  const [text, write] = useField<string | null | undefined>(model);
  const [focused, setFocused] = useState(false);
  // The caption repeats the placeholder's text in small print above the input. While it shows, the
  // placeholder is transparent, or an empty field in focus would say the same thing twice. With a
  // label beside it, the field needs no caption.
  const caption = !label && (focused || !!text); // a filled field still says what it is
  const change = (typed: string) => {
    // Filters pasted text as well as typed text: "12a-3" becomes "123". The form and `onChanged`
    // both get the filtered text.
    const next = digits ? typed.replace(/\D/g, '') : typed;
    write(next);
    onChanged?.(next);
  };
  return (
    <>
      <Row>
        {label && <Label text={t(label)} />}
        <View style={s.field}>
          <TextInput
            keyboardType={digits ? 'number-pad' : undefined}
            {...input}
            value={text ?? ''}
            onChangeText={change}
            multiline={tall}
            onFocus={() => setFocused(true)}
            onBlur={() => setFocused(false)}
            placeholder={t(placeholder)}
            placeholderTextColor={caption ? 'transparent' : colors.hintText}
            selectionColor={colors.mainColor}
            accessibilityLabel={t(label ?? placeholder)}
            style={[s.input, label && s.right, tall && s.tall, caption && (tall ? s.tallCaptioned : s.captioned)]}
          />
          {caption && (
            <Text aria-hidden numberOfLines={1} style={s.caption}>
              {t(placeholder)}
            </Text>
          )}
        </View>
      </Row>
      {errors && <FieldErrors of={model} errors={errors} />}
    </>
  );
}

/**
 * Finds the messages for one row by the last part of its path: "form.person.title" looks for
 * "title", and a path without a dot is used whole. Rows that share a list and end in the same name
 * therefore show the same messages.
 */
function FieldErrors({ of, errors }: { of: string; errors: (state: RootState) => unknown }) {
  const s = useStyles();
  const name = of.slice(of.lastIndexOf('.') + 1);
  const list = useStore(errors);
  // The selector may return anything, so whatever isn't a list, such as undefined before a
  // refusal, shows nothing. The cast below is not checked at run time: the entries must have
  // `fieldNames` and `message`.
  if (!Array.isArray(list)) return null;
  return (list as FieldError[])
    .filter(({ fieldNames }) => fieldNames.includes(name))
    .map(({ message }) => (
      <Text key={message} role="alert" style={s.error}>
        {message}
      </Text>
    ));
}

interface SwitchRowProps<P extends string> {
  model: PathOf<P, boolean>;
  label: TextKey;
  disabled?: boolean;
  onChanged?: (on: boolean) => void;
}

/**
 * The row itself is the control for touch and screen readers. The inner switch only draws the
 * state: it takes no touches and no focus and is hidden from accessibility, so that the setting
 * isn't met twice.
 */
export function SwitchRow<P extends string>({ model, label, disabled, onChanged }: SwitchRowProps<P>) {
  const colors = useTheme();
  const [on, write] = useField<boolean>(model);
  const flip = () => {
    // Must come before the write, as it animates the next layout change, which is the one that the
    // write causes.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut); // rows often come and go with a switch
    write(!on);
    // `on` is still the value of this render after the write, so the new one has to be passed as
    // `!on`.
    onChanged?.(!on);
  };
  return (
    <Row role="switch" name={t(label)} state={{ checked: on }} disabled={disabled} onPress={flip}>
      <View style={{ flex: 1 }}>
        <Label text={t(label)} />
      </View>
      <View pointerEvents="none" aria-hidden>
        <Switch
          value={on}
          focusable={false}
          trackColor={{ true: colors.mainColor, false: 'rgba(120, 120, 128, 0.4)' }}
          thumbColor="#fff"
          {...webSwitch(colors.mainColor)}
        />
      </View>
    </Row>
  );
}
/**
 * These are the names that react-native-web has for the colors of a switch that is on. The cast
 * hides them from the type check.
 */
const webSwitch = (color: string) => ({ activeTrackColor: color, activeThumbColor: '#fff' }) as object;

/**
 * The path decides the type of the choices, so a value that can't stand there doesn't compile.
 */
interface ChoiceRowProps<P extends string> {
  model: P;
  label: TextKey;
  choices: readonly (readonly [value: At<RootState, P>, text: string])[];
}

// One of a few fixed values.
export function ChoiceRow<P extends string>({ model, label, choices }: ChoiceRowProps<P>) {
  const [value, write] = useField<At<RootState, P>>(model);
  // The list is built at the tap, and the entry that strictly equals the form's value is marked.
  // Nothing is written until an entry runs.
  const pick = () =>
    choose(
      t(label),
      choices.map(([choice, text]) => ({ text, selected: choice === value, run: () => write(choice) })),
    );
  return <SelectRow label={label} value={choices.find(([choice]) => choice === value)?.[1]} onPress={pick} />;
}

interface DateRowProps<P extends string> {
  model: PathOf<P, string>;
  label: TextKey;
  time?: boolean;
  start?: string;
  onPick?: (date: Date) => void;
}

// A day, with `time` also the time of day. Opens on `start` while empty.
export function DateRow<P extends string>({ model, label, time, start, onPick }: DateRowProps<P>) {
  const s = useStyles();
  const [value, write] = useField<string | null | undefined>(model);
  // `start` only sets where the picker opens. It isn't written to the form, and the row goes on
  // asking for a selection until there is a value.
  const date = new Date(value ?? start ?? Date.now());
  // A caller's `onPick` replaces the write, so that caller has to store the date itself.
  // `SpanRows` relies on this to write both ends.
  const pick = onPick ?? ((picked: Date) => write(local(picked)));
  return (
    <Row>
      <View style={{ flex: 1 }}>
        <Label text={t(label)} />
      </View>
      <DateInput mode="date" name={t(label)} value={date} onPick={pick}>
        <Text style={[s.date, !value && s.faint]}>{value ? dayText(date) : t('pleaseSelect')}</Text>
      </DateInput>
      {time && value ? (
        <DateInput mode="time" name={`${t(label)}, ${t('time')}`} value={date} onPick={pick}>
          <Text style={s.date}>{timeText(date)}</Text>
        </DateInput>
      ) : null}
    </Row>
  );
}

interface SpanRowsProps<A extends string, B extends string> {
  from: PathOf<A, string>;
  to: PathOf<B, string>;
  time?: boolean;
}

// Two dates, of which the second never lies before the first: the other end moves along, and the span keeps its length.
export function SpanRows<A extends string, B extends string>({ from, to, time }: SpanRowsProps<A, B>) {
  const [start, writeStart] = useField<string>(from);
  const [end, writeEnd] = useField<string>(to);
  // In milliseconds, taken from the values of this render, so the handlers below still know the
  // old span after their first write.
  const length = Date.parse(end) - Date.parse(start);
  // The end moves only if the new start lies after it. With 10:00 to 12:00, a start of 13:00 gives
  // 13:00 to 15:00, while a start of 11:00 leaves the end alone and the span shrinks to one hour.
  const moveStart = (date: Date) => {
    writeStart(local(date));
    if (+date > Date.parse(end)) writeEnd(local(new Date(+date + length)));
  };
  // The mirror image: with 10:00 to 12:00, an end of 09:00 moves the start to 07:00. An end equal
  // to the start is kept, so a span may have no length.
  const moveEnd = (date: Date) => {
    writeEnd(local(date));
    if (+date < Date.parse(start)) writeStart(local(new Date(+date - length)));
  };
  return (
    <>
      <DateRow model={from as never} label="from" time={time} onPick={moveStart} />
      <DateRow model={to as never} label="to" time={time} onPick={moveEnd} />
    </>
  );
}

interface ClockRowProps<A extends string, B extends string> {
  label: TextKey;
  minutes: PathOf<A, string>;
  seconds: PathOf<B, string>;
}

// A time of play. Two typed digits of the minutes lead on to the seconds.
export function ClockRow<A extends string, B extends string>({ label, minutes, seconds }: ClockRowProps<A, B>) {
  const s = useStyles();
  const colors = useTheme();
  const next = useRef<TextInputInstance>(null);
  const [min, writeMin] = useField<string>(minutes);
  const [sec, writeSec] = useField<string>(seconds);
  // Shared by both inputs. Selecting the text on focus lets new digits replace the old ones, which
  // `maxLength` would otherwise keep out of a full field.
  const part = {
    keyboardType: 'number-pad',
    maxLength: 2,
    selectTextOnFocus: true,
    placeholderTextColor: colors.hintText,
    selectionColor: colors.mainColor,
    style: [s.input, s.clock],
  } as const;
  return (
    <Row>
      <View style={{ flex: 1 }}>
        <Label text={t(label)} />
      </View>
      <TextInput
        {...part}
        value={min}
        placeholder={t('minutes')}
        accessibilityLabel={`${t(label)}, ${t('minutes')}`}
        onChangeText={(text) => {
          writeMin(text);
          // "1" keeps the focus, as a second digit may follow, and "12" moves it on. After a
          // single digit one has to go to the seconds by hand.
          if (text.length === 2) next.current?.focus();
        }}
      />
      <Text style={s.date}>:</Text>
      <TextInput
        {...part}
        ref={next}
        value={sec}
        placeholder={t('seconds')}
        accessibilityLabel={`${t(label)}, ${t('seconds')}`}
        onChangeText={writeSec}
      />
    </Row>
  );
}

/**
 * The caption is positioned absolutely, so it takes no room in the layout. It ends 25 below the
 * top (9 + 16), which the 28 of `tallCaptioned` clears. It lets touches through to the input
 * beneath.
 */
const useStyles = styles((colors) => ({
  field: { flex: 1, marginVertical: -6 },
  input: { fontSize: 16, color: colors.primaryText, padding: 0, minHeight: 59, outlineWidth: 0 },
  right: { textAlign: 'right' },
  tall: { minHeight: 128, paddingTop: 20, paddingBottom: 12, textAlignVertical: 'top' },
  captioned: { paddingTop: 18 },
  tallCaptioned: { paddingTop: 28 },
  caption: {
    position: 'absolute',
    top: 9,
    left: 0,
    right: 0,
    fontSize: 12,
    lineHeight: 16,
    color: colors.secondaryText,
    pointerEvents: 'none',
  },
  error: {
    color: colors.errorText,
    backgroundColor: colors.content,
    fontSize: 13,
    paddingHorizontal: 16,
    paddingBottom: 12,
  },
  date: { fontSize: 16, color: colors.secondaryText },
  faint: { color: colors.hintText },
  clock: { width: 44, minHeight: 48, textAlign: 'center' },
}));
