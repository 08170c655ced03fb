/*
 * Shows rows, with or without headings, and decides what stands in their place while there are
 * none. Groups are flattened into one array in which a string is a heading and an object is a row;
 * keys, item types and drawing all tell them apart by that. The search bar only reports what is
 * typed: the caller does the filtering and hands in new rows.
 */
import { FlashList } from '@shopify/flash-list';
import { type ReactElement, type ReactNode, useState } from 'react';
import { Pressable, RefreshControl, Text, TextInput, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { Empty, type EmptyTexts } from './Empty';
import { Icon } from './Icon';
import { Spinner } from './Spinner';

export interface Group<T> {
  /**
   * Also the key of the heading, so no two groups with rows may share a title, nor may a title
   * equal the id of a row.
   */
  title: string;
  rows: readonly T[];
}

interface ListProps<T> {
  of: { loading?: boolean; loaded?: boolean; refreshing?: boolean }; // the slice that the rows come from
  /**
   * Wins over `groups` if both are given.
   */
  rows?: readonly T[];
  groups?: readonly Group<T>[]; // in place of `rows`; an empty group is left out
  row: (item: T, index: number) => ReactElement;
  empty: EmptyTexts;
  onAdd?: () => void; // the round button, and the button of the empty views
  search?: { text: string; placeholder: TextKey; nothing: EmptyTexts; onChange: (text: string) => void };
  top?: ReactNode; // above the rows
  onRefresh?: () => void;
  onEnd?: () => void;
}

// Every list: spinner, then the empty view or the rows.
export function List<T extends { id: number | string }>({
  of,
  rows,
  groups,
  row,
  empty,
  onAdd,
  search,
  top,
  onRefresh,
  onEnd,
}: ListProps<T>) {
  const s = useStyles();
  // Groups A with two rows, B with none and C with one become A, a1, a2, C, c1: five items, and B
  // leaves no heading behind.
  const items: readonly (T | string)[] =
    rows ?? groups?.flatMap(({ title, rows: own }) => (own.length ? [title, ...own] : [])) ?? [];
  // Takes the place of the search bar too, which then mounts anew and starts from `search.text`.
  if (of.loading) return <Spinner />;
  // Only without a search text does the empty view fill the whole page. When a search finds
  // nothing, the bar has to stay so that the text can be changed, and `search.nothing` shows below
  // it. Until `loaded` is set, no items means a list without rows, not an empty view.
  if (of.loaded && !items.length && !search?.text) return <Empty {...empty} onPress={onAdd} />;
  return (
    <View style={s.page}>
      {search && <SearchBar {...search} />}
      {of.loaded && !items.length && search ? (
        <Empty {...search.nothing} onPress={onAdd} />
      ) : (
        <FlashList
          getItemType={(item) => typeof item}
          data={items as (T | string)[]}
          keyExtractor={(item) => (typeof item === 'string' ? item : String(item.id))}
          renderItem={({ item, index }) => {
            if (typeof item === 'string')
              return (
                <Text role="heading" style={s.head}>
                  {item}
                </Text>
              );
            // True after a heading and at the very top, where `items[-1]` is undefined and the
            // empty string stands in. In A, a1, a2 only a1 is wrapped, which hides its upper line;
            // a2 keeps the line that parts it from a1.
            const first = typeof (items[index - 1] ?? '') === 'string';
            return first ? <View style={s.first}>{row(item, index)}</View> : row(item, index);
          }}
          ListHeaderComponent={top ? <>{top}</> : undefined}
          contentContainerStyle={onAdd && s.clear}
          refreshControl={onRefresh && <RefreshControl refreshing={!!of.refreshing} onRefresh={onRefresh} />}
          onEndReached={onEnd}
          onEndReachedThreshold={0.3}
          keyboardShouldPersistTaps="handled"
        />
      )}
      {onAdd && items.length > 0 && <AddButton onPress={onAdd} />}
    </View>
  );
}

/**
 * Placed absolutely, 16 from the right and bottom edges of its parent, so it has to stand beside
 * the scrolling content, not in it.
 */
export function AddButton({ onPress }: { onPress: () => void }) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('add')}
      style={({ pressed }) => [s.add, pressed && { opacity: 0.7 }]}
      onPress={onPress}
    >
      <Icon name="add" size={28} color={colors.actionButtonIcon} />
    </Pressable>
  );
}

function SearchBar({ text, placeholder, onChange }: NonNullable<ListProps<never>['search']>) {
  const s = useStyles();
  const colors = useTheme();
  // The field shows its own copy, so typing doesn't wait for the caller to send the text back.
  // `text` counts only on mounting: a later change from outside doesn't reach the field.
  const [typed, setTyped] = useState(text);
  return (
    <View style={s.search}>
      <Icon name="search" color={colors.hintText} />
      <TextInput
        value={typed}
        onChangeText={(next) => {
          setTyped(next);
          onChange(next);
        }}
        placeholder={t(placeholder)}
        accessibilityLabel={t(placeholder)}
        placeholderTextColor={colors.hintText}
        selectionColor={colors.mainColor}
        style={s.input}
      />
    </View>
  );
}

/**
 * `clear` lets the last row scroll out from under the round button: that takes up 16 + 56 = 72
 * from the bottom, and 88 leaves 16 to spare.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  head: {
    fontSize: 14,
    fontWeight: '600',
    color: colors.secondaryText,
    backgroundColor: colors.background,
    paddingHorizontal: 16,
    paddingTop: 20,
    paddingBottom: 8,
  },
  first: { overflow: 'hidden' }, // cuts off the line above
  clear: { paddingBottom: 88 },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 60,
    paddingHorizontal: 16,
    marginBottom: 8,
    backgroundColor: colors.textInput,
  },
  input: { flex: 1, alignSelf: 'stretch', fontSize: 16, color: colors.primaryText, outlineWidth: 0 },
  add: {
    position: 'absolute',
    right: 16,
    bottom: 16,
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.actionButton,
    elevation: 4,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.3)',
  },
}));
