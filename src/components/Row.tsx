import { createContext, type ReactNode, useContext } from 'react';
import { type AccessibilityRole, ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from './Icon';
import { selectedButtonProps } from './selectedButtonProps';
import { say, type Words } from './words';

interface RowProps {
  children: ReactNode;
  onPress?: () => void;
  onLongPress?: () => void;
  /** Least height, where it is not the section's; a row grows with its text. */
  height?: number;
  ground?: string;
  disabled?: boolean;
  /** What a screen reader says, where the shown texts do not say it. */
  name?: string;
  role?: AccessibilityRole;
  state?: { checked?: boolean; selected?: boolean; expanded?: boolean };
}

const USUAL = 60;
export const RowHeight = createContext(USUAL);

/** What else can be done with the rows inside, for screen readers: a swipe shows others the button for it. */
export const RowAction = createContext<{ name: string; run: () => void } | undefined>(undefined);

/** The box of every row: ground, line above, and one touch target from edge to edge. */
export function Row({ children, height, ground, name, role = 'button', state, ...press }: RowProps) {
  const s = useStyles();
  const usual = useContext(RowHeight);
  const action = useContext(RowAction);
  const least = height ?? usual;
  const look = [s.row, least !== USUAL && { minHeight: least }, ground && { backgroundColor: ground }];
  if (!press.onPress && !press.onLongPress) return <View style={look}>{children}</View>;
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
      style={({ pressed }) => [look, pressed && s.pressed, press.disabled && s.disabled]}
    >
      {children}
    </Pressable>
  );
}

interface LabelRowProps {
  label: Words;
  value?: string;
  icon?: IconName;
  isNew?: boolean;
  /** How many are waiting there. */
  count?: number;
  disabled?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
}

/** Leads somewhere: a menu item, with the present value beside it where there is one. */
export const LinkRow = (props: LabelRowProps) => <LabelRow arrow {...props} />;

/** Says what something is, and no more. */
export const ValueRow = (props: Pick<LabelRowProps, 'label' | 'value' | 'icon'>) => <LabelRow {...props} />;

/** Shows what was chosen for a form, and opens the place to choose it. */
export const SelectRow = (props: LabelRowProps) => (
  <LabelRow arrow {...props} value={props.value ? firstTwo(props.value) : t('pleaseSelect')} faint={!props.value} />
);

/** Of a value of many lines the first two, and how many follow. */
function firstTwo(value: string) {
  const lines = value.split('\n');
  return lines.length > 2 ? `${lines[0]}\n${lines[1]}+${lines.length - 2}` : value;
}

/** Does something at once: "Log out", "Attach file". */
export const ActionRow = (props: LabelRowProps & { loading?: boolean; danger?: boolean }) => <LabelRow {...props} />;

interface Look {
  arrow?: boolean;
  faint?: boolean;
  loading?: boolean;
  danger?: boolean;
}

/** A value up to this length keeps its width and the label wraps instead, so that it isn't broken inside a word. */
const SHORT_VALUE_LENGTH = 14;

function LabelRow({ label, value, icon, isNew, count, arrow, faint, loading, danger, ...row }: LabelRowProps & Look) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <Row {...row}>
      {loading ? (
        <ActivityIndicator color={colors.mainColor} style={s.busy} />
      ) : (
        icon && <Icon name={icon} color={danger ? colors.errorText : colors.hintText} />
      )}
      <Label text={say(label)} danger={danger} />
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
          numberOfLines={2}
          style={[s.value, value.length <= SHORT_VALUE_LENGTH ? s.shortValue : s.longValue, faint && s.faint]}
        >
          {value}
        </Text>
      ) : (
        <View style={s.gap} />
      )}
      {arrow && <Icon name="chevron-right" color={colors.hintText} style={s.arrow} />}
    </Row>
  );
}

export function Label({ text, danger }: { text: string; danger?: boolean }) {
  const s = useStyles();
  return <Text style={[s.label, danger && s.danger]}>{text}</Text>;
}

const useStyles = styles((colors) => ({
  // The line lies on the row above, so that the first row of a section, whose line is cut off, has none.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: USUAL,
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
  danger: { color: colors.errorText },
  value: { fontSize: 16, lineHeight: 22, color: colors.secondaryText, textAlign: 'right' },
  shortValue: { flexShrink: 0, maxWidth: '60%', marginLeft: 'auto' },
  longValue: { flex: 1, minWidth: '35%' },
  gap: { flexGrow: 1, marginLeft: -12 },
  faint: { color: colors.hintText },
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
