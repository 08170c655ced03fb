/*
 * Renders one zoomable photo, swaps it for a message with a retry button when loading fails, and
 * tells the page above whether the photo is zoomed.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ZoomImage } from '@/components/media/ZoomImage';
import { t } from '@/i18n/t';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';

const MAX_SCALE = 4;

interface AlbumFileImageViewerProps {
  albumFile: OpenAlbumFile;
  uri: string;
  setIsPinchZoom: (isZoomed: boolean) => void;
}

/** A photo with zoom. Its thumbnail shows until it has loaded. */
export function AlbumFileImageViewer({ albumFile, uri, setIsPinchZoom }: AlbumFileImageViewerProps) {
  // A failure unmounts the ZoomImage, so setting this back to false mounts a new one, which is how
  // the retry starts the load over.
  const [hasFailed, setFailed] = useState(false);
  if (hasFailed)
    return (
      <View style={styles.failure}>
        <Text role="alert" style={styles.text}>
          {t('albumFile.loadFail', { target: t('photo') })}
        </Text>
        <Button text="retry" onPress={() => setFailed(false)} />
      </View>
    );
  return (
    <ZoomImage
      uri={uri}
      placeholder={albumFile.thumbnail?.url}
      name={albumFile.title.trim() || t('photo')}
      maxScale={MAX_SCALE}
      onZoom={setIsPinchZoom}
      onError={() => {
        setFailed(true);
        // The image is about to be unmounted and can't report the end of its zoom any more. If the
        // flag stayed true, the page would go on holding the pager.
        setIsPinchZoom(false);
      }}
    />
  );
}

const styles = StyleSheet.create({
  failure: { flex: 1, justifyContent: 'center', gap: 16, padding: 16 },
  text: { fontSize: 16, textAlign: 'center', color: '#ffffff' },
});
