import { FlashList } from '@shopify/flash-list';
import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { ListScrollView } from '@/components/layout/ScrollView';
import { Cell } from '@/components/lists/Cell';
import { useExactPlace, useKeptPlace } from '@/components/lists/useKeptPlace';
import { useRefreshControl } from '@/components/lists/useRefreshControl';
import { useSameRows } from '@/components/lists/useSameRows';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { shallowEqual } from '@/utils/shallowEqual';

const COLUMNS = [0, 1, 2];
/** How many screens before the end the next page is asked for. A page of files is less than a screen. */
const SCREENS_AHEAD = 8;

interface Section<T> {
  /** Without it the section has no header. */
  title?: string;
  items: T[];
}

interface GridProps<T> {
  /** The loading state of the list that the items come from. */
  of: { data?: unknown; loading?: boolean; refreshing?: boolean; error?: unknown; moreError?: unknown };
  sections: readonly Section<T>[];
  cell: (item: T) => ReactNode;
  /** Stays at the top while its section is in view. */
  header?: (title: string, items: T[]) => ReactElement;
  empty?: ReactNode;
  /** Handles pull-to-refresh, and "Retry" after a failed load. */
  onRefresh?: () => unknown;
  onEnd: () => unknown;
}

/** A header with all items of its section, or a row with up to three. */
type Entry<T> = Section<T> & { key: string };

function toEntries<T extends { id: number | string }>({ title, items }: Section<T>): Entry<T>[] {
  const entries = title ? [entryOf(items, title)] : [];
  for (let i = 0; i < items.length; i += COLUMNS.length) entries.push(entryOf(items.slice(i, i + COLUMNS.length)));
  return entries;
}

/** By their first item. The list renders an entry again when it is another object. */
const knownHeaders = new WeakMap<object, Entry<unknown>>();
const knownRows = new WeakMap<object, Entry<unknown>>();
function entryOf<T extends { id: number | string }>(items: T[], title?: string): Entry<T> {
  const known = title ? knownHeaders : knownRows;
  const last = known.get(items[0]!);
  if (last?.title === title && shallowEqual(last?.items, items)) return last as Entry<T>;
  const entry = { key: title ?? String(items[0]!.id), title, items };
  known.set(items[0]!, entry);
  return entry;
}

/** Squares in three columns, with the states of `List`. It renders only the visible rows. */
export function Grid<T extends { id: number | string }>({
  of,
  sections,
  cell,
  header,
  empty,
  onRefresh,
  onEnd,
}: GridProps<T>) {
  const s = useStyles();
  const refresh = onRefresh && (() => void (of.refreshing || onRefresh()));
  const refreshControl = useRefreshControl(of.refreshing, refresh);
  const entries = useSameRows(sections.flatMap(toEntries), [of.refreshing, of.data]);
  const keptPlace = useKeptPlace<Entry<T>>(false);
  // Taken out here: React's compiler skips a component that reads `keptPlace.ref` in its JSX, and all rows would render again.
  const { ref, maintainVisibleContentPosition } = keptPlace;
  const exactPlace = useExactPlace(keptPlace, entries);
  const headerIndices = entries.flatMap(({ title }, index) => (title ? [index] : []));
  const hasMoreFailed = !!of.error && of.error === of.moreError;
  if (of.loading) return <LoadingSpinner />;
  if (!entries.length)
    return of.error ? <ErrorView error={of.error} buttonText="retry" handleOnPress={refresh} /> : empty;
  return (
    <View style={s.page}>
      {!!of.error && !hasMoreFailed && <LoadFailedNotice error={of.error} onRetry={refresh} />}
      <FlashList
        data={entries}
        renderScrollComponent={ListScrollView}
        CellRendererComponent={Cell}
        keyExtractor={({ key }) => key}
        getItemType={({ title }) => (title ? 'header' : 'row')}
        renderItem={({ item: { title, items } }) =>
          title && header ? (
            header(title, items)
          ) : (
            <View style={s.row}>
              {COLUMNS.map((column) => (
                <View key={column} style={s.cell}>
                  {items[column] && cell(items[column])}
                </View>
              ))}
            </View>
          )
        }
        stickyHeaderIndices={header && headerIndices}
        ref={ref}
        maintainVisibleContentPosition={maintainVisibleContentPosition}
        onCommitLayoutEffect={exactPlace?.follow}
        onScroll={exactPlace?.look}
        ListFooterComponent={hasMoreFailed ? <Button text="retry" type="flat" onPress={() => onEnd()} /> : undefined}
        contentContainerStyle={s.content}
        refreshControl={refreshControl}
        onEndReached={hasMoreFailed ? undefined : () => onEnd()}
        onEndReachedThreshold={SCREENS_AHEAD}
      />
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  row: { flexDirection: 'row', gap: 1.5, paddingBottom: 1.5 },
  cell: { flex: 1, aspectRatio: 1 },
}));
