/*
 * Shows the start page of the album: a tile for all files, then a horizontal strip of folders for
 * each kind. `Album` reads the store and ends in one of four results, a spinner, a full-page
 * error, an empty page or the tiles. Each strip is a `FolderSection`, which reads its own list
 * from the store, so it needs only the kind and the screen's context. A tap on a folder goes
 * through `openFolder`, while "viewAll" leads to the full list of that kind. Pulling down and both
 * kinds of retry run the same `refresh`.
 */
import { FlatList, Pressable, Text, View } from 'react-native';
import { HeadingLink } from '@/components/buttons/HeadingLink';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Icon } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import { useRefreshControl } from '@/components/lists/useRefreshControl';
import { t } from '@/i18n/t';
import { usePreload } from '@/navigation/Embedded';
import { useWelcome } from '@/navigation/focus';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { isOtherSport } from '@/sports/sports';
import { type FolderKind, folderKindList, folderKinds } from '@/store/album/namespaces';
import { useStore } from '@/store/kit/hooks';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { NoMedia, openUploader, UploadButton } from '../grid/uploadEntries';
import { useOwnFilter } from '../grid/useOwnFilter';
import { AlbumFolder } from './AlbumFolder';
import { openFolder } from './openFolder';

/** The album tab: all files, and the folders by location, opponent, season and tournament. */
export const Album: Screen = ({ actions, getState, navigator }) => {
  const s = useStyles();
  // Sums up the lists of all kinds as one state: a single list that loads or fails is enough for
  // `loading` or `error`, but `hasFolders` needs each of them loaded. With three lists loaded and
  // one failed, the page therefore counts as not loaded. A team without a sport id is treated as
  // sport 1.
  const { loading, refreshing, error, hasFolders, isEmpty, cover, hasGames } = useStore((state) => {
    // Covers the kinds that are hidden when `hasGames` is false too, so they count for loading and
    // errors as well.
    const lists = folderKindList.map((kind) => state[folderKinds[kind].key]);
    return {
      loading: lists.some((list) => list.loading),
      refreshing: lists.some((list) => list.refreshing),
      error: lists.find((list) => list.error)?.error,
      hasFolders: lists.every((list) => list.loaded),
      isEmpty: state.albumFiles.allAlbumFilesCount === 0,
      cover: state.albumFiles.allAlbumFilesThumbnail,
      hasGames: !isOtherSport(state.currentTeam.sportId ?? 1),
    };
  });
  // The files' state supplies the cover and the count, the folders' state the strips, so both are
  // fetched.
  const refresh = () => {
    actions.refreshAlbumFiles();
    actions.refreshAllAlbumFileFolders();
  };
  const refreshControl = useRefreshControl(refreshing, refresh);
  useOwnFilter('albumFiles', {});
  useWelcome('WELCOME_ALBUM', () => navigator.showModal('albumWelcomeSlide'));
  usePreload('AlbumFiles');
  const upload = () => openUploader(navigator);

  // The order of these checks matters. Loading wins over an error, and both take the whole page
  // only until all lists are loaded. After that a failure shows as a notice above the tiles, which
  // stay usable.
  if (loading && !hasFolders) return <LoadingSpinner />;
  if (error && !hasFolders)
    return (
      <ErrorView error={error} category="video" navigator={navigator} buttonText="retry" handleOnPress={refresh} />
    );
  if (isEmpty) return <NoMedia refreshing={refreshing} onRefresh={refresh} onUpload={upload} />;
  return (
    <View style={{ flex: 1 }}>
      {!!error && <LoadFailedNotice error={error} onRetry={refresh} />}
      <ScrollView contentContainerStyle={s.page} refreshControl={refreshControl}>
        <View style={[s.tile, s.single]}>
          <AlbumFolder image={cover} name={t('albumFile.all')} onPress={() => navigator.push('allAlbumFiles')} />
        </View>
        {(hasGames ? folderKindList : (['locations'] as const)).map((kind) => (
          <FolderSection key={kind} {...{ kind, actions, getState, navigator }} />
        ))}
      </ScrollView>
      <UploadButton onPress={upload} />
    </View>
  );
};

/**
 * The screen that lists all folders of a kind. A new kind needs an entry here, or `viewAll` has
 * nowhere to go.
 */
const folderLists = {
  locations: 'locationFolderList',
  opponents: 'opponentFolderList',
  seasons: 'seasonFolderList',
  tournaments: 'tournamentFolderList',
} as const;

function FolderSection({ kind, ...context }: ScreenContext & { kind: FolderKind }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  const folders = useStore((state) => state[folderKinds[kind].key].data);
  // Shared by the heading's link, which appears from three folders on, and by the placeholder
  // tile, which stands in when there are none. With one or two folders neither is shown.
  const viewAll = () => context.navigator.push(folderLists[kind]);
  return (
    <View>
      <View style={s.header}>
        <Text role="heading" style={s.title}>
          {t(kind)}
        </Text>
        {folders.length > 2 && <HeadingLink text="viewAll" of={kind} onPress={viewAll} />}
      </View>
      {folders.length ? (
        <FlatList
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={s.strip}
          initialNumToRender={4}
          data={folders}
          renderItem={({ item }) => (
            <View style={s.tile}>
              <AlbumFolder image={item.thumbnail} name={item.name} onPress={() => openFolder(context, kind, item)} />
            </View>
          )}
        />
      ) : (
        <Pressable role="button" aria-label={t(kind)} style={[s.tile, s.single, s.placeholder]} onPress={viewAll}>
          <Icon name="video-library" size={40} color={secondaryText} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * `AlbumFolder` fills its parent, so `tile` must give the size, and its `overflow` clips the cover
 * to the round corners. `single` repeats the 16 of `strip`'s padding, which keeps lone tiles in
 * line with the strips.
 */
const useStyles = styles((colors) => ({
  page: { gap: 8, paddingTop: 16, paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  tile: { width: 128, height: 128, borderRadius: 8, overflow: 'hidden' },
  single: { marginLeft: 16 },
  placeholder: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.video.emptyFolder },
  strip: { gap: 8, paddingHorizontal: 16 },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingHorizontal: 16 },
  title: { flex: 1, fontSize: 18, fontWeight: '700', color: colors.primaryText },
}));
