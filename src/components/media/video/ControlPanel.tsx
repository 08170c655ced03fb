/*
 * Draws the buttons and the time bar over a video and fades them in and out. It keeps no playing
 * state: times and flags come from the parent, and presses go back through handlers. Which
 * handlers are set decides the layout: `handleSeek` brings the draggable bar instead of the skip
 * buttons, and `handleMute` takes the place of full screen. Dragging also goes through the play
 * and pause handlers, so the parent needs no separate logic for it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { Animated, useAnimatedStyle } from '@/platform/animated';
import { formatVideoDuration } from '@/utils/dates';
import { IconButton } from '../../buttons/IconButton';
import { usePresence } from '../../dialogs/usePresence';
import type { IconName } from '../../icons/Icon';
import { ScrubbableSeekBar } from './ScrubbableSeekBar';
import { SeekBar } from './SeekBar';

interface ControlPanelProps {
  isPlaying: boolean;
  isEnd: boolean;
  /** While false, touches go through to the video. */
  showControls: boolean;
  /**
   * In seconds, like `duration`; the seek bar adds its ten-second steps to it.
   */
  currentTime: number;
  duration: number;
  handlePlay: () => void;
  handlePause: () => void;
  handleReplay: () => void;
  /** Skip by ten seconds. Each button appears only if its handler is set. */
  handleRewind?: () => void;
  handleForward?: () => void;
  /** Makes the seek bar draggable and hides the skip buttons. */
  handleSeek?: (percent: number) => void;
  toggleScrubbing?: (isScrubbing: boolean) => void;
  /** The panel is rotated by 90°, for a landscape video on a portrait screen. */
  isRotated?: boolean;
  fullScreen?: boolean;
  handleFullScreen?: () => void;
  /** Replaces the full-screen button with a mute button. */
  handleMute?: () => void;
  muted?: boolean;
}

/** The controls over a video. Stateless: the parent owns the player. */
export function ControlPanel({ showControls, ...controls }: ControlPanelProps) {
  // The panel's mounting follows `isMounted`, not `showControls`. If it is still mounted after
  // `showControls` turns false, `pointerEvents` already lets touches through.
  const { isMounted, progress } = usePresence(showControls);
  const fade = useAnimatedStyle(() => ({ opacity: progress.get() }));
  // Has to come after the hooks, which must run in the same order on every render.
  if (!isMounted) return null;
  return (
    <Animated.View pointerEvents={showControls ? 'auto' : 'none'} style={[StyleSheet.absoluteFill, styles.panel, fade]}>
      <Buttons {...controls} />
      <Bar {...controls} />
    </Animated.View>
  );
}

type Controls = Omit<ControlPanelProps, 'showControls'>;

/**
 * `handleSeek` is taken out only to tell whether the video can be dragged; the buttons never call
 * it.
 */
function Buttons({ isPlaying, isEnd, handleSeek, ...press }: Controls) {
  const button = (icon: IconName, name: TextKey, onPress: () => void) => (
    <IconButton icon={icon} name={t(name)} size={48} color="#ffffff" onPress={onPress} />
  );
  // After the end only replay is offered, and a draggable bar makes skipping needless.
  const canSkip = !isEnd && !handleSeek;
  // If just one skip handler is set, the other side still gets an empty cell, so the middle button
  // stays centred. When skipping is off, both cells go and the middle one fills the row.
  const skip = (icon: IconName, name: TextKey, onPress?: () => void) =>
    canSkip && <View style={styles.cell}>{onPress && button(icon, name, onPress)}</View>;
  // `isEnd` is tested before `isPlaying`, so a finished video shows replay whatever the playing
  // flag says.
  return (
    <View style={styles.buttons}>
      {skip('fast-rewind', 'label.rewind', press.handleRewind)}
      <View style={styles.cell}>
        {isEnd
          ? button('replay', 'label.replay', press.handleReplay)
          : isPlaying
            ? button('pause', 'label.pause', press.handlePause)
            : button('play-arrow', 'label.play', press.handlePlay)}
      </View>
      {skip('fast-forward', 'label.forward', press.handleForward)}
    </View>
  );
}

function Bar({ currentTime, duration, handleSeek, ...rest }: Controls) {
  const { handlePause, handlePlay, toggleScrubbing, isRotated } = rest;
  const elapsed = formatVideoDuration(currentTime);
  const length = formatVideoDuration(duration);
  // Pauses before telling the parent that a drag has begun, so the video doesn't run on under the
  // finger. When the drag ends or is cancelled, it plays, even if the video was paused before.
  const scrub = (isScrubbing: boolean) => {
    if (isScrubbing) handlePause();
    else handlePlay();
    toggleScrubbing?.(isScrubbing);
  };
  // The draggable bar needs the width, so both times stand together before it, as "elapsed /
  // length". The plain bar has one time on each side.
  const times: ReactNode = handleSeek ? (
    <>
      <Text style={styles.time}>{`${elapsed} / ${length}`}</Text>
      <ScrubbableSeekBar
        currentTime={currentTime}
        duration={duration}
        isRotated={isRotated}
        toggleScrubbing={scrub}
        handleSeek={handleSeek}
      />
    </>
  ) : (
    <>
      <Text style={styles.time}>{elapsed}</Text>
      <View style={styles.cell}>
        <SeekBar currentTime={currentTime} duration={duration} />
      </View>
      <Text style={styles.time}>{length}</Text>
    </>
  );
  return (
    <View style={styles.bar}>
      {times}
      <Toggle {...rest} />
    </View>
  );
}

type ToggleProps = Pick<ControlPanelProps, 'fullScreen' | 'handleFullScreen' | 'handleMute' | 'muted'>;

/**
 * Shows at most one button. Icon and label name what a press will do for full screen, while the
 * mute icon shows the present state and its label the action.
 */
function Toggle({ fullScreen, handleFullScreen, handleMute, muted }: ToggleProps) {
  // A mute handler wins if both are set. `as const` keeps each result a tuple of literal names,
  // which the icon and `t` accept as types.
  const [icon, name, onPress] = handleMute
    ? ([muted ? 'volume-off' : 'volume-up', muted ? 'label.unmute' : 'label.mute', handleMute] as const)
    : ([
        fullScreen ? 'fullscreen-exit' : 'fullscreen',
        fullScreen ? 'label.exitFullScreen' : 'label.fullScreen',
        handleFullScreen,
      ] as const);
  // With neither handler, `onPress` is undefined and nothing is drawn.
  return onPress && <IconButton icon={icon} name={t(name)} size={32} color="#ffffff" onPress={onPress} />;
}

const styles = StyleSheet.create({
  panel: { justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  buttons: { flexDirection: 'row', alignItems: 'center' },
  cell: { flex: 1, alignItems: 'center' },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingBottom: 8,
  },
  time: { color: '#ffffff', fontVariant: ['tabular-nums'] },
});
