import { FlashList } from '@shopify/flash-list';
import { type ReactElement, type ReactNode, useDeferredValue, useState } from 'react';
import { Platform, Text, View } from 'react-native';
import { column, DRAW_DISTANCE, FIRST_ROWS, layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { AddButton } from '../buttons/ActionButton';
import { Button } from '../buttons/Button';
import { Empty, type EmptyTexts } from '../feedback/Empty';
import { ErrorView } from '../feedback/ErrorView';
import { LoadFailedNotice } from '../feedback/LoadFailedNotice';
import { LoadingSpinner } from '../feedback/LoadingSpinner';
import { LateArea } from '../layout/lateContent';
import { ListScrollView } from '../layout/ScrollView';
import type { DisplayText } from '../text/displayText';
import { Cell } from './Cell';
import { SearchBar } from './SearchBar';
import { useAdPlaces } from './useAdPlaces';
import { useExactPlace, useKeptPlace } from './useKeptPlace';
import { useRefreshControl } from './useRefreshControl';
import { useSameRows } from './useSameRows';

/** How many screens before the end the next page is asked for: a fling passes one in less time than a reply takes. */
const SCREENS_AHEAD = 3;

export interface Group<T> {
  title: string;
  rows: readonly T[];
  /** Shows the title even when there are no rows. */
  showsEmpty?: boolean;
}

interface ListProps<T, Extra> {
  /** The loading state of the slice that the rows come from. */
  of: { loading?: boolean; loaded?: boolean; refreshing?: boolean; error?: unknown; moreError?: unknown };
  rows?: readonly T[];
  /** Use instead of `rows`. Empty groups are skipped. */
  groups?: readonly (Group<T> & Extra)[];
  row: (item: T, index: number) => ReactElement;
  /**
   * The ad below one of the first four rows, if it has one. It follows from `place`, which is the row's index while the list
   * is at its top. Further down, an ad stays with its row when others come above it, so that what is in view doesn't move.
   */
  ad?: (place: number, isLast: boolean) => ReactNode;
  /** Replaces the plain title of a group. */
  groupHeader?: (group: Group<T> & Extra) => ReactElement;
  /** Without it, an empty list shows only `top` and the add button. */
  empty?: EmptyTexts;
  /** Handles the empty state's button, or that of a floating add button where there is none. */
  onAdd?: () => void;
  /** Leaves room below the rows for a floating button that the screen renders itself. */
  hasActionButton?: boolean;
  search?: {
    text: string;
    placeholder: DisplayText;
    nothing: EmptyTexts;
    onChange: (text: string) => void;
    onBlur?: () => void;
    autoFocus?: boolean;
    /** Opens what narrows the list further. */
    onFilter?: () => void;
    isFiltered?: boolean;
  };
  /** A header that scrolls with the rows. */
  top?: ReactNode;
  /** Scrolls with the rows, below the last one. */
  bottom?: ReactNode;
  /** Handles pull-to-refresh, and "Retry" after a failed load. */
  onRefresh?: () => void;
  onScroll?: (y: number) => void;
  /** Loads the next page near the end of the list. After a failure, a "Retry" button in the footer calls it. */
  onEnd?: () => void;
  /** Shows a spinner in the footer. */
  loadingMore?: boolean;
}

interface RowEntry<T> {
  key: string;
  item: T;
  index: number;
  isFirst: boolean;
  isLast: boolean;
  place: number;
}
interface TitleEntry<T, Extra> {
  key: string;
  group: Group<T> & Extra;
}

/** A virtualized list with loading, empty and error states. */
export function List<T extends { id: number | string }, Extra = unknown>(props: ListProps<T, Extra>) {
  const { of, rows, groups, groupHeader, row, ad, empty, onAdd, search, top, onRefresh, onScroll, onEnd, loadingMore } =
    props;
  const s = useStyles();
  const refreshControl = useRefreshControl(of.refreshing, onRefresh);
  const hasSearch = useDeferredValue(!!search); // deferred, because the bar can appear during a scroll
  const keptPlace = useKeptPlace<RowEntry<T> | TitleEntry<T, Extra>>(!!search?.text);
  const placeOf = useAdPlaces((ad && rows) || [], keptPlace);
  const entries = useSameRows(
    rows ? entriesOf(rows, '', placeOf) : (groups ?? []).flatMap((group) => withTitle<T, Extra>(group)),
    onEnd ? [of.refreshing, ...(rows ? [rows] : (groups ?? []).map((group) => group.rows))] : [],
  );
  // Taken out here: React's compiler skips a component that reads `keptPlace.ref` in its JSX, and all rows would render again.
  const { ref, maintainVisibleContentPosition } = keptPlace;
  const exactPlace = useExactPlace(keptPlace, entries);
  const hasMoreFailed = !!of.error && of.error === of.moreError;
  const hasFailed = !!of.error && !of.loaded && !of.loading && !hasMoreFailed;
  const hasNone = of.loaded && !entries.length && !of.loading;
  const isEmpty = !!empty && hasNone;
  const isSearching = !!search?.text || !!search?.isFiltered;
  // From a search or filter on, its bar stays in every state: it is the only way to change them.
  const [hasSearched, setSearched] = useState(false);
  const keepsBar = isSearching || (hasSearched && !!search);
  if (hasSearched !== keepsBar) setSearched(keepsBar);
  // What was read before stays until the reply comes, which can take half a minute on a bad line.
  const isLoading = of.loading && (keepsBar || !entries.length);
  // A bar that comes during a scroll moves no rows. After a search, the list begins anew below it.
  const isAbove = !onScroll || keepsBar || hasFailed;
  const emptyTexts = search && isSearching ? search.nothing : empty;
  // An empty state may have no button of its own.
  const hasAddButton = !!onAdd && (entries.length > 0 || ((isSearching || hasNone) && !emptyTexts?.button));
  const errorView = <ErrorView error={of.error} buttonText={onRefresh && 'retry'} handleOnPress={onRefresh} />;
  const emptyView = emptyTexts && (
    <Empty
      {...emptyTexts}
      top={search ? undefined : top}
      onPress={onAdd}
      refreshing={of.refreshing}
      onRefresh={onRefresh}
    />
  );
  // Inside the JSX below, React's compiler would make it anew in each render, and all rows would render again.
  const renderEntry = ({ item: entry }: { item: RowEntry<T> | TitleEntry<T, Extra> }) =>
    'group' in entry ? (
      (groupHeader?.(entry.group) ?? (
        <Text role="heading" style={s.head}>
          {entry.group.title}
        </Text>
      ))
    ) : (
      <>
        <View style={entry.isFirst && s.first}>{row(entry.item, entry.index)}</View>
        {ad?.(entry.place, entry.isLast)}
      </>
    );
  if (!keepsBar) {
    if (isLoading) return <LoadingSpinner />;
    if (hasFailed && !entries.length) return errorView;
    if (isEmpty && !top && !hasAddButton) return emptyView;
  }
  return (
    <View style={s.page}>
      {search && hasSearch && (
        <View style={!isAbove && s.overRows}>
          <SearchBar {...search} isFloating={!isAbove} />
        </View>
      )}
      {isEmpty && search && top}
      {hasFailed && entries.length > 0 && <LoadFailedNotice error={of.error} onRetry={onRefresh} />}
      {isLoading ? (
        <LoadingSpinner />
      ) : hasFailed && !entries.length ? (
        errorView
      ) : isEmpty ? (
        emptyView
      ) : (
        <LateArea rows={entries.map(({ key }) => key)} search={search?.text}>
          <FlashList
            key={`${!!search?.text} ${!!search?.isFiltered}`} // a search or filter that starts or ends leads to the top
            ref={ref}
            maintainVisibleContentPosition={maintainVisibleContentPosition}
            onCommitLayoutEffect={exactPlace?.follow}
            getItemType={(entry) => ('group' in entry ? 'title' : entry.isFirst ? 'first' : 'row')}
            data={entries}
            style={s.column}
            drawDistance={DRAW_DISTANCE}
            overrideProps={FIRST_ROWS}
            renderScrollComponent={ListScrollView}
            CellRendererComponent={Cell}
            keyExtractor={({ key }) => key}
            renderItem={renderEntry}
            ListHeaderComponent={top ? <View>{top}</View> : undefined}
            ListFooterComponent={
              loadingMore ? (
                <LoadingSpinner />
              ) : hasMoreFailed && onEnd ? (
                <Button text="retry" type="flat" onPress={onEnd} />
              ) : props.bottom ? (
                <View>{props.bottom}</View>
              ) : undefined
            }
            contentContainerStyle={onAdd || props.hasActionButton ? s.aboveAddButton : undefined}
            refreshControl={refreshControl}
            onScroll={
              (onScroll || exactPlace) &&
              (({ nativeEvent }) => {
                exactPlace?.look();
                onScroll?.(nativeEvent.contentOffset.y);
              })
            }
            onEndReached={hasFailed ? undefined : onEnd}
            onEndReachedThreshold={SCREENS_AHEAD}
            keyboardShouldPersistTaps="handled"
            // Browsers report any change of the rows as a drag, which would blur the search field.
            keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
          />
        </LateArea>
      )}
      {hasAddButton && <AddButton onPress={onAdd} />}
    </View>
  );
}

/** The list renders a row again when its entry is another object. One that hasn't changed keeps its entry. */
const knownEntries = new WeakMap<object, RowEntry<unknown>>();
const entriesOf = <T extends { id: number | string }>(
  rows: readonly T[],
  group: string,
  placeOf = (_: T, index: number) => index,
): RowEntry<T>[] =>
  rows.map((item, index) => {
    const key = `${group}${item.id}`;
    const place = placeOf(item, index);
    const isLast = index === rows.length - 1;
    const known = knownEntries.get(item);
    if (known?.key === key && known.index === index && known.isLast === isLast && known.place === place)
      return known as RowEntry<T>;
    const entry = { key, item, index, isFirst: !index, isLast, place };
    knownEntries.set(item, entry);
    return entry;
  });
const withTitle = <T extends { id: number | string }, Extra>(
  group: Group<T> & Extra,
): (RowEntry<T> | TitleEntry<T, Extra>)[] => {
  const { title, rows, showsEmpty } = group;
  return rows.length || showsEmpty ? [{ key: title, group }, ...entriesOf(rows, `${title} `)] : [];
};

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  overRows: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  column,
  head: {
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: colors.secondaryText,
    backgroundColor: colors.background,
    paddingHorizontal: 16,
    paddingTop: 20,
    paddingBottom: 8,
  },
  first: { overflow: 'hidden' }, // clips the row's top border
  aboveAddButton: { paddingBottom: layoutMetrics.actionButtonPaddingBottom },
}));
