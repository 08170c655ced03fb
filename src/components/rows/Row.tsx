import { createContext, type ReactNode, useContext } from 'react';
import {
  type AccessibilityRole,
  ActivityIndicator,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { textWidth } from '@/utils/text';
import { selectedButtonProps } from '../buttons/selectedButtonProps';
import { Icon, type IconName } from '../icons/Icon';
import { type DisplayText, resolveText } from '../text/displayText';

interface RowProps {
  children: ReactNode;
  onPress?: () => void;
  onLongPress?: () => void;
  /** Overrides the section's minimum row height. */
  height?: number;
  backgroundColor?: string;
  disabled?: boolean;
  /** The accessibility label, if the visible text is not enough. */
  name?: string;
  role?: AccessibilityRole;
  state?: { checked?: boolean; selected?: boolean; expanded?: boolean };
}

const DEFAULT_HEIGHT = 60;
export const RowHeightContext = createContext(DEFAULT_HEIGHT);

/** Offers a swipe action to screen readers, as an accessibility action of the rows inside. */
export const RowActionContext = createContext<{ name: string; run: () => void } | undefined>(undefined);

/** The base of every row: background, top border and a full-width touch target. */
export function Row({ children, height, backgroundColor, name, role = 'button', state, ...press }: RowProps) {
  const s = useStyles();
  const sectionHeight = useContext(RowHeightContext);
  const action = useContext(RowActionContext);
  const minHeight = height ?? sectionHeight;
  const rowStyle = [s.row, minHeight !== DEFAULT_HEIGHT && { minHeight }, backgroundColor && { backgroundColor }];
  if (!press.onPress && !press.onLongPress) return <View style={rowStyle}>{children}</View>;
  return (
    <Pressable
      {...press}
      accessibilityRole={role}
      aria-checked={state?.checked}
      {...selectedButtonProps(state?.selected)}
      aria-expanded={state?.expanded}
      accessibilityLabel={name}
      accessibilityActions={action && [{ name: 'action', label: action.name }]}
      onAccessibilityAction={action?.run}
      style={({ pressed }) => [rowStyle, pressed && s.pressed, press.disabled && s.disabled]}
    >
      {children}
    </Pressable>
  );
}

interface LabelRowProps {
  label: DisplayText;
  value?: string;
  icon?: IconName;
  isNew?: boolean;
  /** Shown as a badge. */
  count?: number;
  disabled?: boolean;
  /** For the rows of a picker: marks the current choice. */
  selected?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
  /** Rendered at the end of the row. */
  children?: ReactNode;
}

/** A row that opens another screen. */
export const LinkRow = (props: LabelRowProps) => <LabelRow arrow {...props} />;

/** A read-only label and value. */
export const ValueRow = (props: Pick<LabelRowProps, 'label' | 'value' | 'icon' | 'selected' | 'children'>) => (
  <LabelRow {...props} />
);

/** Shows a form's selected value and opens its picker. */
export const SelectRow = (props: LabelRowProps) => (
  <LabelRow
    arrow
    {...props}
    value={props.value ? firstTwoLines(props.value) : t('pleaseSelect')}
    isPlaceholder={!props.value}
  />
);

/** The first two lines, followed by "+n" for the rest. */
function firstTwoLines(value: string) {
  const lines = value.split('\n');
  return lines.length > 2 ? `${lines[0]}\n${lines[1]}+${lines.length - 2}` : value;
}

/** A row that acts at once, such as "Log out". */
export const ActionRow = (props: LabelRowProps & { loading?: boolean; danger?: boolean }) => <LabelRow {...props} />;

interface LabelRowVariant {
  arrow?: boolean;
  isPlaceholder?: boolean;
  loading?: boolean;
  danger?: boolean;
}

/** Such a value keeps its width and the label wraps instead, so that it isn't broken inside a word. */
const isShort = (value: string) => textWidth(value) <= 9;

/** Japanese can break anywhere, which would leave the end of "Please select" on a line of its own. */
const fitting = { numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.75 };

function LabelRow({
  label,
  value,
  icon,
  isNew,
  count,
  arrow,
  isPlaceholder,
  loading,
  danger,
  selected,
  children,
  ...row
}: LabelRowProps & LabelRowVariant) {
  const s = useStyles();
  const colors = useTheme();
  const isNarrow = useIsNarrow();
  return (
    <Row {...row} state={{ selected }}>
      {loading ? (
        <ActivityIndicator color={colors.mainColor} style={s.busy} />
      ) : (
        icon && <Icon name={icon} color={danger ? colors.errorText : colors.hintText} />
      )}
      {/* As `Labelled`, but with fewer components: a page has many of these rows. */}
      <View style={[s.labelled, isNarrow && s.wrapped]}>
        <Text style={[s.label, danger && s.danger]}>{resolveText(label)}</Text>
        {isNew && (
          <Text numberOfLines={1} style={s.badge}>
            {t('new')}
          </Text>
        )}
        {count ? (
          <Text numberOfLines={1} style={[s.badge, s.count]}>
            {count > 99 ? '99+' : count}
          </Text>
        ) : null}
        {value ? (
          <Text
            {...(isPlaceholder ? fitting : { numberOfLines: 3 })}
            style={[
              s.value,
              isNarrow ? s.wholeValue : isShort(value) ? s.shortValue : s.longValue,
              isPlaceholder && s.placeholder,
            ]}
          >
            {value}
          </Text>
        ) : null}
      </View>
      {selected && <Icon name="check" color={colors.mainText} />}
      {arrow && <Icon name="chevron-right" color={colors.hintText} style={s.arrow} />}
      {children}
    </Row>
  );
}

export function Label({ text }: { text: string }) {
  const s = useStyles();
  return <Text style={s.label}>{text}</Text>;
}

/**
 * Large text or a narrow window leaves too little room beside a label for some words. `needed` is the width at the normal
 * text size.
 */
export function useIsNarrow(needed = 340) {
  const { width, fontScale } = useWindowDimensions();
  return width < needed * fontScale;
}
/** Only large text on a small phone is narrower. */
export const LEAST_WIDTH = 250;

/** A row's label and what belongs to it: beside the label or, if both don't fit there, below it. */
export function Labelled({ text, children }: { text: string; children: ReactNode }) {
  const s = useStyles();
  return (
    <View style={[s.labelled, useIsNarrow() && s.wrapped]}>
      <Label text={text} />
      {children}
    </View>
  );
}

/** A label with inputs or buttons at the row's end. */
export function LabelledControls({ text, children }: { text: string; children: ReactNode }) {
  const s = useStyles();
  return (
    <Labelled text={text}>
      <View style={s.controls}>{children}</View>
    </Labelled>
  );
}

const useStyles = styles((colors) => ({
  // The top border overlaps the previous row, so a section can clip it from its first row.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: DEFAULT_HEIGHT,
    paddingHorizontal: 16,
    paddingVertical: 6,
    backgroundColor: colors.content,
    borderTopWidth: StyleSheet.hairlineWidth,
    marginTop: -StyleSheet.hairlineWidth,
    borderTopColor: colors.divider,
    outlineOffset: -3,
  },
  pressed: { backgroundColor: colors.selectedRow },
  disabled: { opacity: 0.38 },
  busy: { width: 24, height: 24 },
  label: { fontSize: 16, lineHeight: 22, color: colors.primaryText, flexShrink: 1 },
  labelled: { flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 12 },
  wrapped: { flexWrap: 'wrap' },
  controls: {
    maxWidth: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'center',
    columnGap: 12,
    marginLeft: 'auto',
  },
  danger: { color: colors.errorText },
  value: { fontSize: 16, lineHeight: 22, color: colors.secondaryText, textAlign: 'right' },
  shortValue: { flexShrink: 0, maxWidth: '65%', marginLeft: 'auto' },
  longValue: { flex: 1, minWidth: '30%' },
  wholeValue: { flexShrink: 0, maxWidth: '100%', marginLeft: 'auto' },
  placeholder: { color: colors.hintText },
  arrow: { marginHorizontal: -8 },
  badge: {
    flexShrink: 0,
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '700',
    color: colors.buttonText,
    backgroundColor: colors.mainColor,
    borderRadius: 8,
    overflow: 'hidden',
    paddingHorizontal: 6,
  },
  count: { minWidth: 20, textAlign: 'center' },
}));
