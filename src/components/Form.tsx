/*
 * Builds pages of grouped rows: a scrolling page that holds sections, each with its heading, rows
 * and small print. The page deals with the keyboard, pulling to refresh and the busy state. A
 * section hands its row height down through `RowHeight`, so the rows needn't be told one by one.
 */
import type { ComponentRef, ReactNode, Ref } from 'react';
import { Platform, ScrollView, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { movable } from '@/platform/animateNext';
import { styles } from '@/theme/theme';
import { AboveKeyboard } from './AboveKeyboard';
import { IconButton } from './IconButton';
import { RowHeight } from './Row';
import { Spinner } from './Spinner';
import { useRefresh } from './useRefresh';
import { say, type Words } from './words';

interface FormProps {
  /** Shows a spinner in place of the page. */
  busy?: boolean;
  refreshing?: boolean;
  onRefresh?: () => void;
  /**
   * Reaches the scroll view itself, to scroll it from outside. It is empty while `busy`, as there
   * is no scroll view then.
   */
  ref?: Ref<ComponentRef<typeof ScrollView>>;
  children: ReactNode;
}

/** The scroll view of forms, settings pages and menus. Keeps the focused input above the keyboard. */
export function Form({ busy, refreshing, onRefresh, ref, children }: FormProps) {
  const s = useStyles();
  // Stands before the return for `busy`, because React needs the same hooks in the same order on
  // each render.
  const refreshControl = useRefresh(refreshing, onRefresh);
  // This unmounts the children, so what they hold in their own state is lost. Input that must
  // outlast `busy` has to be kept further up.
  if (busy) return <Spinner />;
  // Two ways to make room for the keyboard: `AboveKeyboard` on Android, and on iOS the scroll
  // view's own insets, a property that Android ignores. With "handled", a button can be tapped
  // while the keyboard is open, without a first tap to close it.
  return (
    <AboveKeyboard enabled={Platform.OS === 'android'}>
      <ScrollView
        ref={ref}
        style={s.page}
        contentContainerStyle={s.content}
        refreshControl={refreshControl}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
        automaticallyAdjustKeyboardInsets
      >
        {children}
      </ScrollView>
    </AboveKeyboard>
  );
}

interface SectionProps {
  title?: Words;
  note?: Words;
  /** Uses the smaller row height of menus. */
  menu?: boolean;
  /**
   * The help button is part of the heading, so without a `title` it doesn't show.
   */
  onHelp?: () => void;
  children?: ReactNode;
}

/** A group of rows with an optional heading and footnote. */
export function Section({ title, note, menu, onHelp, children }: SectionProps) {
  const s = useStyles();
  return (
    <View style={s.section} {...movable}>
      {title && (
        <View style={s.head}>
          <Text role="heading" style={s.title}>
            {say(title)}
          </Text>
          {onHelp && (
            <IconButton icon="help-outline" size={20} name={`${t('label.help')}: ${say(title)}`} onPress={onHelp} />
          )}
        </View>
      )}
      <View style={s.rows}>
        <RowHeight value={menu ? 48 : 60}>{children}</RowHeight>
      </View>
      {note && <Note>{say(note)}</Note>}
    </View>
  );
}

/** Small print between or below sections. */
export function Note({ children }: { children: ReactNode }) {
  const s = useStyles();
  return <Text style={s.note}>{children}</Text>;
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { paddingBottom: 48 },
  section: { marginTop: 16 },
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 36, paddingLeft: 16 },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.secondaryText },
  rows: { overflow: 'hidden' }, // clips the first row's top border
  note: { fontSize: 12, lineHeight: 17, color: colors.secondaryText, marginHorizontal: 16, marginTop: 8 },
}));
