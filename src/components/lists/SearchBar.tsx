/*
 * Renders a search field with a button that clears it once something is typed, and optionally one
 * for filters. The text lives in the bar's own state; typing and clearing take the same path,
 * which updates that state and tells the parent. A hint too wide for its line is drawn by
 * `WrappedHint`, while the field's own placeholder turns transparent. In browsers, a blur is
 * passed on only when the focus leaves the whole bar.
 */
import { type ComponentRef, type ReactNode, useRef, useState } from 'react';
import {
  Platform,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  useWindowDimensions,
  View,
} from 'react-native';
import { t } from '@/i18n/t';
import { column } from '@/theme/layoutMetrics';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { IconButton } from '../buttons/IconButton';
import { hintWidth, WrappedHint } from '../fields/WrappedHint';
import { webInputStyle } from '../fields/webInputStyle';
import { Icon } from '../icons/Icon';
import { type DisplayText, resolveText } from '../text/displayText';

interface SearchBarProps extends Pick<TextInputProps, 'autoFocus' | 'onFocus'> {
  placeholder: DisplayText;
  /** The initial text. Later changes to this prop are ignored. */
  text?: string;
  /**
   * Also called with an empty string when the clear button is pressed.
   */
  onChange: (text: string) => void;
  /** The user leaves the bar: its own buttons take the focus only in browsers, and don't count. */
  onBlur?: () => void;
  /** Adds a filter button. */
  onFilter?: () => void;
  isFiltered?: boolean;
  /** It lies over what it searches. */
  isFloating?: boolean;
  /** Rendered at the end of the bar. */
  children?: ReactNode;
}

/**
 * What remains in `input` is spread onto the field first, so the props that the bar sets itself
 * win over it.
 */
export function SearchBar({
  placeholder,
  text = '',
  onChange,
  onBlur,
  onFilter,
  isFiltered,
  isFloating,
  children,
  ...input
}: SearchBarProps) {
  const s = useStyles();
  const colors = useTheme();
  const bar = useRef<ComponentRef<typeof View>>(null);
  const field = useRef<TextInputInstance>(null);
  const [typed, setTyped] = useState(text);
  const hint = resolveText(placeholder);
  const { width, fontScale } = useWindowDimensions();
  // In a window 360 wide, a hint has 236 beside a filter button and 292 without one. The clear
  // button needs no room here, because it shows only when the hint doesn't.
  const wrapsHint = hintWidth(hint, fontScale) > width - (onFilter || children ? 124 : 68); // the icon, a button, margins
  // At a font scale of 1 this stays 60, since 52 is less. It grows from a scale of about 1.15 on,
  // up to the cap in `maxTextScale`.
  const minHeight = Math.max(60, 52 * Math.min(fontScale, maxTextScale.line)); // for a hint of two lines
  const type = (next: string) => {
    setTyped(next);
    onChange(next);
  };
  return (
    <View ref={bar} accessibilityRole="search" style={[s.bar, isFloating && s.floating]}>
      <View style={[s.content, wrapsHint && { minHeight }]}>
        <Icon name="search" color={colors.hintText} />
        <View style={s.field}>
          <TextInput
            {...input}
            ref={field}
            value={typed}
            onChangeText={type}
            onBlur={({ nativeEvent }) => {
              // In browsers, the element that receives the focus. It is null when nothing does,
              // which `contains` answers with false, so that counts as leaving the bar.
              const { relatedTarget } = nativeEvent as { relatedTarget?: unknown };
              if (Platform.OS !== 'web' || !bar.current?.contains(relatedTarget as never)) onBlur?.();
            }}
            placeholder={hint}
            accessibilityLabel={hint}
            placeholderTextColor={wrapsHint ? 'transparent' : colors.hintText}
            selectionColor={colors.mainColor}
            returnKeyType="search"
            autoCorrect={false}
            style={[s.input, webInputStyle]}
          />
          {wrapsHint && !typed && <WrappedHint text={hint} />}
        </View>
        {typed ? (
          <IconButton
            icon="close"
            size={20}
            name={t('label.clear')}
            onPress={() => {
              // Goes through `type`, so that the parent's search is cleared along with the field.
              // The focus then returns to the field, because in a browser the press moves it to
              // this button, which disappears with the text.
              type('');
              field.current?.focus();
            }}
          />
        ) : null}
        {onFilter && (
          <IconButton
            icon="filter-list"
            name={t('label.filter')}
            color={isFiltered ? colors.mainColor : colors.hintText}
            onPress={onFilter}
          />
        )}
        {children}
      </View>
    </View>
  );
}

const useStyles = styles((colors) => ({
  bar: { marginBottom: 8, backgroundColor: colors.textInput },
  floating: { marginBottom: 0, boxShadow: '0 4px 4px rgba(0, 0, 0, 0.3)' },
  content: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 60,
    paddingLeft: 16,
    paddingRight: 8,
  },
  field: { flex: 1, alignSelf: 'stretch' },
  input: { flex: 1, fontSize: 16, color: colors.primaryText },
}));
