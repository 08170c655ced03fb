/*
 * Draws a text input whose placeholder moves above the text as a caption, or wraps where it
 * doesn't fit in one line. The text itself belongs to the parent; local state covers only focus
 * and password visibility. Heights and widths are worked out at each render from the window's
 * width and font scale, and these decide between plain placeholder, caption and wrapped hint.
 * Through the field host, the input also registers a check that trims its text.
 */
import { type Ref, useContext, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { Text, TextInput, type TextInputInstance, type TextInputProps, useWindowDimensions, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { IconButton } from '../buttons/IconButton';
import { Labelled, Row } from '../rows/Row';
import { type DisplayText, resolveText } from '../text/displayText';
import { FieldHostContext } from './FieldHost';
import { hintWidth, WrappedHint } from './WrappedHint';
import { webInputStyle } from './webInputStyle';

export interface TextFieldOptions
  extends Omit<TextInputProps, 'value' | 'placeholder' | 'multiline' | 'onChange' | 'onChangeText' | 'style'> {
  placeholder: DisplayText;
  /** Shown on the left; the text is then right-aligned. */
  label?: DisplayText;
  /** Multiline. A number is its height in place of the usual one. */
  tall?: boolean | number;
  ref?: Ref<{ focus: () => void }>;
}
interface TextFieldProps extends TextFieldOptions {
  value: string;
  onChange: (text: string) => void;
}

/**
 * A controlled text input row. When the form's button is pressed, the blanks go that were typed before and after the text of
 * one line, unless it's a password.
 */
export function TextField({ value, onChange, placeholder: hint, label, tall, ref, ...input }: TextFieldProps) {
  const placeholder = resolveText(hint);
  const s = useStyles();
  const colors = useTheme();
  const field = useRef<TextInputInstance>(null);
  // Callers get `focus` alone, not the native input.
  useImperativeHandle(ref, () => ({ focus: () => field.current?.focus() }));
  const host = useContext(FieldHostContext);
  // The last text typed here, or the value at the first render if the form was restored. It's a
  // ref because changing it needs no new render.
  const typed = useRef(host?.isRestored() ? value : undefined);
  // An effect event sees the latest `value` and `onChange`, although the check is registered only
  // once per host. It returns true in every case.
  const trim = useEffectEvent(() => {
    // This tests the prop and not `isSecret`, so a password keeps its blanks even while it is made
    // visible.
    const isOneLine = !tall && !input.secureTextEntry;
    // Only text that was typed here is trimmed: ' Ann ' becomes 'Ann', while a value set from
    // elsewhere differs from `typed` and stays as it is.
    if (isOneLine && typed.current === value && value !== value.trim()) onChange(value.trim());
    return true;
  });
  // `addCheck` returns the function that removes the check, which serves as the effect's cleanup.
  // Outside a host there is nothing to register.
  useEffect(() => host?.addCheck(() => trim()), [host]);
  const [isFocused, setFocused] = useState(false);
  const [isSecret, setSecret] = useState(!!input.secureTextEntry);
  const { width, fontScale } = useWindowDimensions();
  // Font scales below 1 don't shrink the row.
  const enlargement = Math.max(1, fontScale);
  const captionHeight = CAPTION_PADDING + CAPTION_LINE * enlargement;
  const lineHeight = LINE_HEIGHT * enlargement;
  // At font scale 1 a one-line field is 10 + 16 + 33 = 59 high, and a `tall` one 128. At scale 2
  // the first sum is 10 + 32 + 66 = 108. A number in `tall` counts only if it exceeds that sum.
  const minHeight = Math.max(captionHeight + lineHeight, tall === true ? TALL_HEIGHT : tall || 0);
  const isFloating = !label && (isFocused || !!value); // the placeholder stands above the text
  // In a window 375 wide, that is 343 without a label and about 223 with one.
  const room = (width - MARGINS) * (label ? 0.65 : 1); // a label takes the rest at most
  const neededWidth = hintWidth(placeholder, fontScale);
  // With a label the placeholder never floats, so this can stay true while there is text; the hint
  // itself is drawn only when the value is empty.
  const wrapsHint = neededWidth > room && !isFloating;
  const caption = isFloating || (wrapsHint && !!tall); // its room is kept, so that the field's height stays
  const content = (
    <View style={[s.field, { minHeight, minWidth: label && Math.min(neededWidth, room) }]}>
      {caption && (
        <Text
          aria-hidden
          {...(tall ? { numberOfLines: 3 } : { numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.6 })}
          style={[s.caption, !isFloating && s.hidden]}
          onPress={() => field.current?.focus()}
        >
          {placeholder}
        </Text>
      )}
      <TextInput
        {...input}
        ref={field}
        secureTextEntry={isSecret}
        value={value}
        onChangeText={(text) => {
          // Noted before the parent is told, so that `typed` matches the `value` that comes back.
          typed.current = text;
          onChange(text);
        }}
        multiline={!!tall}
        onFocus={(event) => {
          // This handler replaces the one spread in from `input`, so the caller's own has to be
          // called here.
          setFocused(true);
          input.onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          input.onBlur?.(event);
        }}
        placeholder={tall && caption ? undefined : placeholder} // an empty input is as high as its placeholder
        placeholderTextColor={isFloating || wrapsHint ? 'transparent' : colors.hintText}
        selectionColor={colors.mainColor}
        accessibilityLabel={input.accessibilityLabel ?? (label ? resolveText(label) : placeholder)}
        style={[
          s.input,
          { minHeight: lineHeight },
          label && s.right,
          !!tall && s.tall,
          caption && s.captioned,
          webInputStyle,
        ]}
      />
      {wrapsHint && !value && <WrappedHint text={placeholder} isRight={!!label} isTall={!!tall} />}
    </View>
  );
  return (
    <View>
      <Row>
        {label ? <Labelled text={resolveText(label)}>{content}</Labelled> : content}
        {input.secureTextEntry && (
          <IconButton
            icon={isSecret ? 'visibility' : 'visibility-off'}
            name={t(isSecret ? 'label.showPassword' : 'label.hidePassword')}
            onPress={() => setSecret(!isSecret)}
          />
        )}
      </Row>
      {isFocused && <View style={s.focus} />}
    </View>
  );
}

const MARGINS = 32;
const TALL_HEIGHT = 128;
const LINE_HEIGHT = 33;
const CAPTION_LINE = 16;
/**
 * The sum of the caption style's `paddingTop` 8 and `paddingBottom` 2. It must change with them,
 * or the computed row height no longer fits the caption.
 */
const CAPTION_PADDING = 10;

const useStyles = styles((colors) => ({
  field: { flex: 1, marginVertical: -6 },
  input: {
    flex: 1,
    padding: 0,
    fontSize: 16,
    color: colors.primaryText,
  },
  right: { textAlign: 'right' },
  tall: { paddingTop: 19, paddingBottom: 12, lineHeight: 22, textAlignVertical: 'top' },
  captioned: { paddingTop: 0 },
  caption: { paddingTop: 8, paddingBottom: 2, fontSize: 12, lineHeight: CAPTION_LINE, color: colors.secondaryText },
  hidden: { color: 'transparent' },
  focus: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 2,
    backgroundColor: colors.mainColor,
    pointerEvents: 'none',
  },
}));
