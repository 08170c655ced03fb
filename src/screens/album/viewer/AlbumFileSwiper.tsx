/*
 * Pages through a stored list of album files, with one full page in view and plain previews for
 * the others. usePages turns the id of the file in view into an index. The index decides when more
 * rows are loaded, and the row at that index decides what is selected and fetched. Full screen, a
 * running change or the page itself can lock the pager. Mounting starts the swiper's state in the
 * store, and the cleanup ends it.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { getErrorMessage, isGone } from '@/api/errors';
import { ErrorView } from '@/components/feedback/ErrorView';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Pager } from '@/components/media/Pager';
import { PagerArrows } from '@/components/media/PagerArrows';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { selectOpenFile } from '@/store/album/albumFileForm';
import type { AlbumNamespace } from '@/store/album/namespaces';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';
import { DetailContent, FilePreview } from './DetailContent';
import { SwipeGuide } from './SwipeGuide';
import { useViewer } from './useViewer';

/** The next page of the list is loaded when this many files are left. */
const LOAD_MORE_DISTANCE = 3;

interface Params {
  namespace: AlbumNamespace;
  /** The file whose page is shown first. */
  fileId: string;
}

/** The files of a list, one per page. */
export const AlbumFileSwiper: Screen<Params> = ({ route, ...context }) => {
  const { actions, getState, navigator } = context;
  const { namespace, fileId } = route;
  const swiperKey = `${namespace}Swiper` as const;
  const { files, index, showPage } = usePages(context, route);
  useOwnForm([namespace], { isReadOnly: true }); // others' changes of the list would move the page in view
  const row = files[index];
  // An error counts only when the store's album file is the row in view, so a failure that belongs
  // to another file can't take over this page.
  const goneError = useStore(({ albumFile }) =>
    row && subjectOf(albumFile) === row.id && isGone(albumFile.error) ? albumFile.error : undefined,
  );
  // The list row fills in while the store has no open copy of this file, so a page has something
  // to show right after a swipe. A file that is gone gives undefined.
  const file = useStore((s) => (goneError ? undefined : row && (selectOpenFile(s, row.id) ?? row)));
  const showGuide = useStore((s) => s[swiperKey].showGuide);
  const isFullScreen = useStore(({ app }) => app.isFullScreen);
  const isBusy = useStore(({ albumFile }) => albumFile.updating || albumFile.deleting || albumFile.publishChanging);
  const [isHeldByPage, setHeldByPage] = useState(false);
  const [isDragging, setDragging] = useState(false);
  const isLocked = isFullScreen || isBusy || isHeldByPage;

  const { openActionSheet, close } = useViewer(context, row?.id, file);
  // Position 0 is a valid one, hence the comparison with zero in place of a test for truthiness.
  useTurnedTrue((s) => s[swiperKey].deletedIndex >= 0, close);
  useEffect(() => {
    // The list is read once through getState, not subscribed to; otherwise each batch of new rows
    // would end the swiper and start it again.
    const first = getState()[namespace].data.findIndex(({ id }) => id === fileId);
    actions.startAlbumFilesSwiper(first, namespace);
    void actions.getShowAlbumFilesSwipeGuide(namespace);
    return () => void actions.endAlbumFilesSwiper(namespace);
  }, [actions, getState, namespace, fileId]);

  // The effect depends on the row object, not on its id, so a refreshed row for the same file is
  // selected again.
  useEffect(() => {
    if (row && navigator.isInView()) actions.selectAlbumFile(row);
  }, [actions, navigator, row]);
  useOwnRecord('albumFile', row?.id, { load: () => row && actions.fetchAlbumFile(row.id) });

  // As an effect event it reads the current namespace without being a dependency, so only a new
  // index or a new count makes the effect below run.
  const loadMore = useEffectEvent(async () => {
    await actions.fetchMoreAlbumFiles(namespace);
    const { error, moreError } = getState()[namespace];
    if (error && error === moreError && navigator.isInView()) showSnackbar(getErrorMessage(error)); // the next swipe tries again
  });
  useEffect(() => {
    // With 20 files the limit is 20 - 1 - 3 = 16, so loading starts at index 16, when 17, 18 and
    // 19 are still ahead. A list of four files or fewer meets the condition at index 0 already.
    if (index >= files.length - 1 - LOAD_MORE_DISTANCE) void loadMore();
  }, [index, files.length]);

  // The full page is keyed by the file's id, so moving to another file starts with fresh playing,
  // zoom and control state.
  return (
    <View style={styles.screen}>
      <Pager count={files.length} index={index} onIndex={showPage} onDragging={setDragging} locked={isLocked}>
        {(i) =>
          i === index && goneError ? (
            <ErrorView error={goneError} />
          ) : i === index && file ? (
            <DetailContent
              key={file.id}
              item={file}
              playVideo={!isDragging}
              routeName={route.name}
              onHoldPaging={setHeldByPage}
              onSwipeUp={isLocked ? undefined : openActionSheet}
              onClose={close}
              {...context}
            />
          ) : (
            <FilePreview item={files[i]!} />
          )
        }
      </Pager>
      {Platform.OS === 'web' && !isFullScreen && (
        <PagerArrows disabled={isLocked} index={index} count={files.length} onMove={showPage} />
      )}
      <SwipeGuide
        open={showGuide}
        descriptionText="albumFile.swipeGuideText"
        handleClose={() => actions.setShowAlbumFilesSwipeGuide(namespace)}
      />
    </View>
  );
};

/**
 * The position follows the file in view, because the list can change under the swiper: a link loads another event's
 * files. While the list lacks that file, the swiper keeps the rows that it had.
 */
function usePages({ actions }: ScreenContext, { namespace, fileId: first }: Params) {
  const rows = useStore((s) => s[namespace].data);
  const [fileId, setFileId] = useState<string | undefined>(first);
  const [files, setFiles] = useState(rows);
  // Setting state while rendering makes React render again before anything is shown. If b is in
  // view in a, b, c and the list becomes x, a, b, c, the index moves from 1 to 2 and b stays in
  // view.
  if (files !== rows && rows.some(({ id }) => id === fileId)) setFiles(rows);
  // An id that isn't found gives -1, which is raised to 0, so the index is never negative even for
  // an empty list.
  const index = Math.max(
    0,
    files.findIndex(({ id }) => id === fileId),
  );
  useEffect(() => void actions.setAlbumFilesSwiperIndex(index, namespace), [actions, index, namespace]);
  return { files, index, showPage: (page: number) => setFileId(files[page]?.id) };
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: '#000000' } });
