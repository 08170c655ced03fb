import type { ReactNode } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { Icon } from './Icon';
import { RowHeight } from './Row';
import { Spinner } from './Spinner';

// A page of sections: every form, settings page and menu. Keeps the input that has the focus above the keyboard.
export function Form({ busy, children }: { busy?: boolean; children: ReactNode }) {
  const s = useStyles();
  if (busy) return <Spinner />;
  return (
    <ScrollView
      style={s.page}
      contentContainerStyle={s.content}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="interactive"
      automaticallyAdjustKeyboardInsets
    >
      {children}
    </ScrollView>
  );
}

interface SectionProps {
  title?: TextKey;
  note?: TextKey;
  menu?: boolean;
  onHelp?: () => void;
  children?: ReactNode;
}

// Rows that belong together, with a heading above and a remark below. The rows of a menu are lower than those of a form.
export function Section({ title, note, menu, onHelp, children }: SectionProps) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <View style={s.section}>
      {title && (
        <View style={s.head}>
          <Text role="heading" style={s.title}>
            {t(title)}
          </Text>
          {onHelp && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`${t('help')}: ${t(title)}`}
              style={s.help}
              onPress={onHelp}
            >
              <Icon name="help-outline" size={20} color={colors.secondaryText} />
            </Pressable>
          )}
        </View>
      )}
      <View style={s.rows}>
        <RowHeight value={menu ? 48 : 60}>{children}</RowHeight>
      </View>
      {note && <Note>{t(note)}</Note>}
    </View>
  );
}

// Small print between or below sections.
export function Note({ children }: { children: ReactNode }) {
  const s = useStyles();
  return <Text style={s.note}>{children}</Text>;
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { paddingBottom: 48 },
  section: { marginTop: 16 },
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 36, paddingLeft: 16 },
  title: { fontSize: 14, fontWeight: '600', color: colors.secondaryText },
  help: { width: 44, height: 44, marginVertical: -4, alignItems: 'center', justifyContent: 'center' },
  rows: { overflow: 'hidden' }, // cuts off the line above the first row
  note: { fontSize: 12, lineHeight: 17, color: colors.secondaryText, marginHorizontal: 16, marginTop: 8 },
}));
