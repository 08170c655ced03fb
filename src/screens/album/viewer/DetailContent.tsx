/*
 * Builds the page of one file and owns the state that its parts share: whether it plays, whether
 * the controls show, and whether a zoom or a scrub is under way. The photo viewer and the video
 * player report back through setters. A zoom or a scrub is passed up as a hold on paging and also
 * turns off the vertical swipes here. A file without a source url gets the preview in place of a
 * viewer.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { FastImage } from '@/components/media/FastImage';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';
import { useStore } from '@/store/kit/hooks';
import { AlbumFileImageViewer } from './AlbumFileImageViewer';
import { kindOf } from './openFile';
import { ReactionColumn } from './ReactionColumn';
import { useVerticalSwipes } from './useVerticalSwipes';
import { VideoPlayer } from './VideoPlayer';

const HIDE_CONTROLS_MS = 3000;

interface DetailContentProps extends ScreenContext {
  item: OpenAlbumFile;
  playVideo: boolean;
  /** For the activity records. */
  routeName: string;
  /** True while the page needs sideways drags itself: a photo is zoomed, or the seek bar is being dragged. */
  onHoldPaging?: (isHeld: boolean) => void;
  onSwipeUp?: () => unknown;
  onClose: () => void;
}

/** The page of the file in view: the photo or the video, with its like and comment buttons. */
export function DetailContent(props: DetailContentProps) {
  const { item, playVideo, routeName, onHoldPaging, onSwipeUp, onClose, ...context } = props;
  const { id } = item;
  const isPhoto = kindOf(item) === 'photo';
  const uri = item.sources[0]?.url;
  const isFullScreen = useStore(({ app }) => app.isFullScreen);
  const [isPlaying, setPlaying] = useState(playVideo);
  const [showControls, setShowControls] = useState(true);
  const [isScrubbing, setScrubbing] = useState(false);
  const [isZoomed, setZoomed] = useState(false);
  // The stored size decides until the player reports the real one. 1920 by 1080 starts as
  // landscape, and so does a file without metadata, since 0 >= 0.
  const [isLandscape, setLandscape] = useState((item.metadata?.width ?? 0) >= (item.metadata?.height ?? 0));
  const isHeld = isScrubbing || isZoomed;

  // The player can change isPlaying by itself, so the prop is copied again only when it changes,
  // as when a drag between pages starts or ends.
  useEffect(() => setPlaying(playVideo), [playVideo]);
  useEffect(() => {
    // A pause or a scrub clears the timer through the cleanup, and the full delay starts anew
    // afterwards. For a photo isPlaying just follows playVideo, so its buttons fade out after the
    // delay too.
    if (!showControls || !isPlaying || isScrubbing) return;
    const timer = setTimeout(() => setShowControls(false), HIDE_CONTROLS_MS);
    return () => clearTimeout(timer);
  }, [showControls, isPlaying, isScrubbing]);
  // The cleanup releases the hold when the zoom or scrub ends, and also when the page unmounts in
  // the middle of one; without it the pager would stay locked.
  useEffect(() => {
    if (!isHeld) return;
    onHoldPaging?.(true);
    return () => onHoldPaging?.(false);
  }, [isHeld, onHoldPaging]);
  useEffect(() => {
    const result = isPhoto ? 'ImageView' : 'VideoView';
    void addUserActivity(routeName, 'albumFiles/DetailContent', `AlbumFile-${id}`, ActionType.None, result);
  }, [routeName, id, isPhoto]);
  // No handlers are passed while the page is held or in full screen, so dragging a zoomed photo
  // downwards doesn't close the viewer.
  const swipes = useVerticalSwipes(isHeld || isFullScreen ? {} : { onSwipeUp, onSwipeDown: onClose });

  return (
    <View testID="albumFilePage" style={styles.page} {...swipes}>
      <Pressable accessible={false} tabIndex={-1} style={styles.page} onPress={() => setShowControls(!showControls)}>
        {!uri ? (
          <FilePreview item={item} />
        ) : isPhoto ? (
          <AlbumFileImageViewer albumFile={item} uri={uri} setIsPinchZoom={setZoomed} />
        ) : (
          <VideoPlayer
            video={item}
            uri={uri}
            routeName={routeName}
            isFullScreen={isFullScreen}
            setFullScreen={context.actions.setAppFullScreen}
            isLandscape={isLandscape}
            setLandscape={setLandscape}
            isPlaying={isPlaying}
            setPlaying={setPlaying}
            showControls={showControls}
            setShowControls={setShowControls}
            toggleScrubbing={setScrubbing}
          />
        )}
      </Pressable>
      {!isFullScreen && !isZoomed && (
        <ReactionColumn
          file={item}
          isRaised={!isPhoto && !isLandscape}
          isVisible={showControls}
          onReveal={() => setShowControls(true)}
          {...context}
        />
      )}
    </View>
  );
}

/** Stands in for a file that isn't in view, or isn't ready. It loads only the thumbnail. */
export const FilePreview = ({ item }: { item: OpenAlbumFile }) => (
  <View style={[styles.page, styles.centered]}>
    {item.status === 'Encoding' ? (
      <Text style={styles.text}>{t('albumFile.processing')}</Text>
    ) : (
      <FastImage uri={item.thumbnail?.url} resizeMode="contain" />
    )}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#000000' },
  centered: { alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 16, color: '#ffffff' },
});
