/*
 * Plays an ad's video in a view that fills its parent, and lays a tap area and a control panel
 * over it. Being in view, the page's blur and the panel's buttons all end in `play` or `stop`,
 * which set the `isPlaying` state that `Video` follows. Load, progress and end events come back
 * from `Video` into state, and from there to the panel. One timer delays the autoplay and the
 * other hides the controls, and `stop` cancels both.
 */
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { AdDecision } from '@/api/records';
import { useInView } from '@/components/layout/InViewProvider';
import { ControlPanel } from '@/components/media/video/ControlPanel';
import { useOnBlur } from '@/navigation/focus';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { Video, type VideoHandle } from '@/platform/Video';
import { adContentOf } from './useAd';

const AUTOPLAY_DELAY_MS = 2000;
const CONTROLS_TIMEOUT_MS = 5000;

interface AdVideoProps {
  ad: AdDecision;
  screen: string;
}

/** An ad's video. It plays while it is visible, muted until the user turns the sound on. */
export function AdVideo({ ad, screen }: AdVideoProps) {
  // The view has `collapsable={false}` so that Android doesn't flatten it away and leave this ref
  // without a native view.
  const frame = useRef<ComponentRef<typeof View>>(null);
  const video = useRef<VideoHandle>(null);
  const [isPlaying, setPlaying] = useState(false);
  // Keeps a finished video from autoplaying when it is scrolled back into view. Only a replay
  // clears it.
  const [isEnd, setEnd] = useState(false);
  const [muted, setMuted] = useState(true);
  const [showControls, setShowControls] = useState(false);
  const [duration, setDuration] = useState(0);
  const [currentTime, setCurrentTime] = useState(0);
  const autoplayTimer = useTimer();
  const controlsTimer = useTimer();

  const logActivity = (result: string, action: ActionType = ActionType.Tap) =>
    void addUserActivity(screen, 'ads/VideoInfeed', `VideoInfeed-${ad.flightId}`, action, result);
  const play = () => {
    setPlaying(true);
    setShowControls(false);
  };
  // A pending autoplay must go too, or the video would start after it has left the view. As the
  // hiding timer is also cancelled, controls that show during a pause stay.
  const stop = () => {
    autoplayTimer.cancel();
    controlsTimer.cancel();
    setPlaying(false);
  };
  // Each call starts the wait anew: controls shown at 0 s and used for a rewind at 3 s hide at 8
  // s, not at 5 s.
  const reveal = () => {
    setShowControls(true);
    controlsTimer.in(CONTROLS_TIMEOUT_MS, () => setShowControls(false));
  };
  useInView(frame, (isSeen) => {
    // An ad that is scrolled past within two seconds never starts. A video that was paused by hand
    // does start again when it comes back into view.
    if (!isSeen) stop();
    else if (!isPlaying && !isEnd) autoplayTimer.in(AUTOPLAY_DELAY_MS, play);
  });
  useOnBlur(stop);

  return (
    <View ref={frame} collapsable={false} style={StyleSheet.absoluteFill}>
      <Video
        ref={video}
        uri={adContentOf(ad).ctVideoFile!}
        isPlaying={isPlaying}
        muted={muted}
        onLoad={(loaded) => {
          logActivity('load', ActionType.None);
          setDuration(loaded.duration);
        }}
        onProgress={setCurrentTime}
        onEnd={() => {
          // `isEnd` is still the value from before this event, so a repeated end is logged once,
          // and an end after a replay is logged again.
          if (!isEnd) logActivity('complete', ActionType.None);
          // A hiding timer that is still running would take away the controls that are shown here
          // for the replay.
          controlsTimer.cancel();
          setPlaying(false);
          setEnd(true);
          setShowControls(true);
        }}
      />
      <Pressable
        accessible={false}
        tabIndex={-1}
        style={StyleSheet.absoluteFill}
        onPress={() => showControls || reveal()}
      />
      <ControlPanel
        {...{ isPlaying, isEnd, muted, showControls, currentTime, duration }}
        handlePlay={() => {
          logActivity('play');
          play();
        }}
        handlePause={() => {
          logActivity('pause');
          stop();
        }}
        handleReplay={() => {
          logActivity('replay');
          video.current?.seek(0);
          // Puts the panel back to the start without waiting for the next progress event.
          setCurrentTime(0);
          setEnd(false);
          play();
        }}
        handleRewind={() => {
          // At 25 s this goes to 15 s; at 4 s it goes to 0 instead of -6.
          video.current?.seek(Math.max(0, currentTime - 10));
          reveal();
        }}
        handleMute={() => {
          logActivity(muted ? 'unmute' : 'mute');
          setMuted(!muted);
        }}
      />
    </View>
  );
}

/** A timer that is cancelled by the next call and on unmount. */
function useTimer() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const cancel = () => clearTimeout(timer.current);
  return {
    cancel,
    in: (milliseconds: number, run: () => void) => {
      cancel();
      timer.current = setTimeout(run, milliseconds);
    },
  };
}
