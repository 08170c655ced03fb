/*
 * Shows a list of files one picture at a time, with the current index held here as the single
 * source for the title, the pager and the download. Swipes set the index through the pager, while
 * arrow keys and the web arrows go through a range check first. Each picture reports whether it is
 * zoomed, and that locks the pager so that a drag pans instead of paging. Download progress lives
 * in the app store, not in this component.
 */
import { useState } from 'react';
import { Platform, View } from 'react-native';
import type { NullString } from '@/api/records';
import { t } from '@/i18n/t';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { imageURL } from '@/utils/images';
import { IconButton } from '../buttons/IconButton';
import { FullScreenViewer, ViewerBar } from './FullScreenViewer';
import { Pager } from './Pager';
import { PagerArrows } from './PagerArrows';
import { ZoomImage } from './ZoomImage';

interface ViewedFile {
  url: NullString;
  name: NullString;
  fileType: NullString;
}

interface GalleryProps<F extends ViewedFile> {
  files: readonly F[];
  /** The index of the picture shown first. */
  selectImageIndex?: number;
  onRequestClose: () => void;
  /** Overrides the image service's URL. */
  getImageUrl?: (file: F) => string;
  disableDownload?: boolean;
}

/** A full-screen gallery with swipe, zoom and download. */
export function ImageViewer<F extends ViewedFile>({ visible, ...gallery }: GalleryProps<F> & { visible: boolean }) {
  // The key remounts the gallery when another picture is selected, because `useState` reads
  // `selectImageIndex` only on the first render.
  return (
    <FullScreenViewer open={visible} name={t('photo')} onClose={gallery.onRequestClose}>
      <Gallery key={gallery.selectImageIndex} {...gallery} />
    </FullScreenViewer>
  );
}

function Gallery<F extends ViewedFile>({
  files,
  selectImageIndex = 0,
  onRequestClose,
  getImageUrl,
  disableDownload,
}: GalleryProps<F>) {
  const { actions } = useAppStore();
  // Set in the store, so a download started elsewhere disables the button here too.
  const isLoading = useStore(({ download }) => download.loading);
  const [index, setIndex] = useState(selectImageIndex);
  const [isZoomed, setZoomed] = useState(false);
  const count = files.length;
  const move = (to: number) => {
    // Callers pass `index - 1` or `index + 1` unchecked, so the ends are handled here: with 3
    // files, a move to 3 or to -1 does nothing.
    if (to >= 0 && to < count) setIndex(to);
  };
  const save = () => {
    const file = files[index];
    // There is no file at the index when the list is empty. The loading check stops a second
    // download from starting while one runs.
    if (!file || isLoading) return;
    actions.clearDownload();
    void actions.downloadFile(file);
  };
  return (
    <View
      style={{ flex: 1 }}
      onKeyDown={({ nativeEvent: { key } }) => {
        if (key === 'ArrowLeft') move(index - 1);
        if (key === 'ArrowRight') move(index + 1);
      }}
    >
      <ViewerBar
        title={`${index + 1}/${count}`}
        onClose={onRequestClose}
        right={
          !disableDownload && (
            <IconButton icon="file-download" name={t('download')} color="#ffffff" disabled={isLoading} onPress={save} />
          )
        }
      />
      <Pager count={count} index={index} onIndex={setIndex} locked={isZoomed}>
        {(i) => {
          // The pager asks only for indexes from 0 to `count - 1`, so the file exists. An empty
          // string from `getImageUrl` falls back to the image service, as a missing override does.
          const file = files[i]!;
          return (
            <ZoomImage
              uri={getImageUrl?.(file) || imageURL(file.url.String, 640)}
              name={t('label.picture', { number: i + 1, count })}
              onZoom={setZoomed}
            />
          );
        }}
      </Pager>
      {Platform.OS === 'web' && count > 1 && <PagerArrows index={index} count={count} onMove={move} />}
    </View>
  );
}
