/*
 * Plays one video under a layer of controls, inside the page or in full screen. Time, duration,
 * the end and a failure are kept here, while playing, orientation and the visibility of the
 * controls belong to the page and change through its setters. The control panel and the video's
 * own events meet in play, pause and seek: play hides the controls, and pause brings them back.
 * The measured page, the orientation and full screen together give the size and rotation of the
 * video's box.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppState, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { showSnackbar } from '@/components/feedback/snackbar';
import { ControlPanel } from '@/components/media/video/ControlPanel';
import { t } from '@/i18n/t';
import { useOnBlur } from '@/navigation/focus';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { Video, type VideoHandle } from '@/platform/Video';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';
import { getVideoBox } from './videoBox';

/** The page owns the video's orientation, whether it plays and whether the controls show. */
interface VideoPlayerProps {
  video: OpenAlbumFile;
  uri: string;
  routeName: string;
  isFullScreen: boolean;
  setFullScreen: (isFullScreen: boolean) => unknown;
  isLandscape: boolean;
  setLandscape: (isLandscape: boolean) => void;
  isPlaying: boolean;
  setPlaying: (isPlaying: boolean) => void;
  showControls: boolean;
  setShowControls: (showControls: boolean) => void;
  toggleScrubbing: (isScrubbing: boolean) => void;
}

/** Plays one video; give it a `key` to play another. */
export function VideoPlayer(props: VideoPlayerProps) {
  const { video, uri, routeName, isFullScreen, isPlaying, setPlaying, showControls, setShowControls } = props;
  const { isLandscape, setLandscape } = props;
  const player = useRef<VideoHandle>(null);
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // The window's size stands in until the first layout reports the page's own, so the box can be
  // worked out on the first render.
  const [page, setPage] = useState({ width: window.width, height: window.height });
  const [currentTime, setCurrentTime] = useState(0);
  const [duration, setDuration] = useState(video.duration);
  const [isEnd, setEnd] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const { isRotated, ...size } = getVideoBox(page, isLandscape, isFullScreen);

  const logActivity = (result: string, action: ActionType = ActionType.None) =>
    void addUserActivity(routeName, 'VideoPlayer', `Video-${video.id}`, action, result);
  const play = () => {
    setFailed(false); // mounts a new player, which loads the video again
    setPlaying(true);
    setShowControls(false);
  };
  const pause = () => {
    setPlaying(false);
    setShowControls(true);
  };
  // The percentage runs from 0 to 100: 50 in a video of 80 seconds seeks to 80 * 50 / 100 = 40.
  // The time is set at once, without waiting for the next progress event. After a failure there is
  // no player to seek, but the time is kept and applied when the next one has loaded.
  const seek = (percent: number) => {
    const seconds = (duration * percent) / 100;
    player.current?.seek(seconds);
    setCurrentTime(seconds);
    // The video plays only while isEnd is false, so moving back from the end has to clear it. A
    // seek to 100 leaves it as it is.
    if (percent < 100) setEnd(false);
  };

  useOnBlur(pause);
  // The effect event sees the setters of the latest render, so the listener can be added just
  // once. Only the background state pauses; the brief inactive state on iOS lets the video go on.
  const pauseInBackground = useEffectEvent((state: string) => state === 'background' && pause());
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => void pauseInBackground(state));
    return () => subscription.remove();
  }, []);

  // In full screen there is no top bar to keep the controls clear of the notch and the home indicator.
  const safeArea = isFullScreen && (isRotated ? { left: top, right: bottom } : { top, bottom });
  return (
    <View style={styles.page} onLayout={({ nativeEvent }) => setPage(nativeEvent.layout)}>
      <View style={[size, isRotated && styles.rotated]}>
        {!hasFailed && (
          <Video
            ref={player}
            uri={uri}
            poster={video.thumbnail?.url}
            isPlaying={isPlaying && !isEnd}
            fit={isFullScreen ? 'contain' : 'cover'}
            canRotate
            onLoad={(loaded) => {
              logActivity('START');
              // The size of the loaded video replaces the guess made from the metadata: 1080 by
              // 1920 turns the page to portrait. If no width is reported, the earlier value stays.
              if (loaded.size?.width) setLandscape(loaded.size.width > loaded.size.height);
              // A stored duration takes precedence. The check keeps out NaN and Infinity, which
              // would make the seconds in seek useless.
              if (!duration && Number.isFinite(loaded.duration)) setDuration(loaded.duration);
              if (currentTime) player.current?.seek(currentTime); // where it was when it failed
            }}
            onProgress={setCurrentTime}
            onEnd={() => {
              // An end event that comes again while isEnd is still true isn't logged twice. A
              // replay or a seek back clears the flag, and the next end is logged again.
              if (!isEnd) logActivity('END');
              setEnd(true);
              pause();
            }}
            onError={() => {
              showSnackbar(t('albumFile.loadFail', { target: t('video') }));
              setFailed(true);
              pause();
            }}
          />
        )}
        <Pressable
          role="button"
          aria-label={t('label.videoControls')}
          style={StyleSheet.absoluteFill}
          onPress={() => setShowControls(!showControls)}
        />
        <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, safeArea]}>
          <ControlPanel
            isPlaying={isPlaying && !hasFailed}
            isEnd={isEnd}
            showControls={showControls}
            currentTime={currentTime}
            duration={duration}
            isRotated={isRotated}
            fullScreen={isFullScreen}
            handlePlay={play}
            handlePause={pause}
            handleReplay={() => {
              // The seek clears isEnd. Calling play alone would leave the video stopped, because
              // isPlaying && !isEnd would still be false.
              seek(0);
              play();
              logActivity('REPLAY', ActionType.Tap);
            }}
            handleSeek={seek}
            toggleScrubbing={props.toggleScrubbing}
            handleFullScreen={() => props.setFullScreen(!isFullScreen)}
          />
        </View>
      </View>
    </View>
  );
}

/**
 * The rotation is clockwise, so the left edge of the box ends up at the top of the screen and the
 * right edge at the bottom. The safe area swaps its insets to match, so a change of angle must
 * change both.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  rotated: { transform: [{ rotate: '90deg' }] },
});
