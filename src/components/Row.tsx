import { createContext, type ReactNode, useContext } from 'react';
import { type AccessibilityRole, Pressable, StyleSheet, Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from './Icon';

interface RowProps {
  children: ReactNode;
  onPress?: () => void;
  onLongPress?: () => void;
  height?: number; // least height, where it is not the section's; a row grows with its text
  ground?: string;
  disabled?: boolean;
  name?: string; // what a screen reader says, where the shown texts do not say it
  role?: AccessibilityRole;
  state?: { checked?: boolean; selected?: boolean };
}

export const RowHeight = createContext(60);

// The box of every row: ground, line above, and one touch target from edge to edge.
export function Row({ children, height, ground, name, role = 'button', state, ...press }: RowProps) {
  const s = useStyles();
  const colors = useTheme();
  const usual = useContext(RowHeight);
  const look = [s.row, { minHeight: height ?? usual, backgroundColor: ground ?? colors.content }];
  if (!press.onPress) return <View style={look}>{children}</View>;
  return (
    <Pressable
      {...press}
      accessibilityRole={role}
      accessibilityState={{ ...state, disabled: press.disabled }}
      accessibilityLabel={name}
      style={({ pressed }) => [look, pressed && s.pressed, press.disabled && s.disabled]}
    >
      {children}
    </Pressable>
  );
}

interface LabelRowProps {
  label: TextKey;
  value?: string;
  icon?: IconName;
  isNew?: boolean;
  disabled?: boolean;
  onPress?: () => void;
}

// Leads somewhere: a menu item, with the present value beside it where there is one.
export const LinkRow = (props: LabelRowProps) => <LabelRow arrow {...props} />;

// Shows what was chosen for a form, and opens the place to choose it.
export const SelectRow = (props: LabelRowProps) => (
  <LabelRow arrow {...props} value={props.value || t('pleaseSelect')} faint={!props.value} />
);

// Does something at once: "Logout", "Attach File".
export const ActionRow = (props: LabelRowProps) => <LabelRow {...props} />;

function LabelRow({
  label,
  value,
  icon,
  isNew,
  arrow,
  faint,
  ...row
}: LabelRowProps & { arrow?: boolean; faint?: boolean }) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <Row {...row}>
      {icon && <Icon name={icon} color={colors.hintText} />}
      <Label text={t(label)} />
      {isNew && <Text style={s.badge}>{t('new')}</Text>}
      <Text numberOfLines={2} style={[s.value, faint && s.faint]}>
        {value}
      </Text>
      {arrow && <Icon name="chevron-right" color={colors.hintText} style={s.arrow} />}
    </Row>
  );
}

export function Label({ text }: { text: string }) {
  const s = useStyles();
  return <Text style={s.label}>{text}</Text>;
}

const useStyles = styles((colors) => ({
  // The line lies on the row above, so that the first row of a section, whose line is cut off, has none.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderTopWidth: StyleSheet.hairlineWidth,
    marginTop: -StyleSheet.hairlineWidth,
    borderTopColor: colors.divider,
  },
  pressed: { backgroundColor: colors.selectedRow },
  disabled: { opacity: 0.38 },
  label: { fontSize: 16, color: colors.primaryText, flexShrink: 1 },
  value: { flex: 1, minWidth: '35%', fontSize: 16, color: colors.secondaryText, textAlign: 'right' },
  faint: { color: colors.hintText },
  arrow: { marginHorizontal: -8 },
  badge: {
    fontSize: 11,
    fontWeight: '700',
    color: colors.buttonText,
    backgroundColor: colors.mainColor,
    borderRadius: 4,
    overflow: 'hidden',
    paddingHorizontal: 5,
    paddingVertical: 2,
  },
}));
