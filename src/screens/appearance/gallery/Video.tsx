/*
 * Shows two players of the same clip, each with its own state, under a shared control panel
 * component. The panel's callbacks change the state or seek through the ref, and the player's
 * events bring back time, duration and the end. The two differ in the controls that they are
 * given.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Form, Section } from '@/components/layout/Form';
import { ControlPanel } from '@/components/media/video/ControlPanel';
import { appConfig } from '@/config/appConfig';
import { Video as Player, type VideoHandle } from '@/platform/Video';

/**
 * Built from the configured protocol and domain, so the clip has to be served by that host.
 */
const clip = `${appConfig.protocol}://${appConfig.domain}/media/drawn/clip.mp4`;

/** The controls of the album's player, and those of an advertisement. */
export const Video = () => (
  <Form>
    <Section>
      <Controlled isDraggable />
    </Section>
    <Section>
      <Controlled />
    </Section>
  </Form>
);

/**
 * With isDraggable the panel gets seeking and full screen, otherwise the mute button. The
 * draggable player has no way to unmute and so stays muted.
 */
function Controlled({ isDraggable }: { isDraggable?: boolean }) {
  const video = useRef<VideoHandle>(null);
  const [isPlaying, setPlaying] = useState(false);
  const [isEnd, setEnd] = useState(false);
  // The duration is 0 until the clip has loaded. Time and duration share one object, so each
  // update has to carry the duration along.
  const [{ currentTime, duration }, setTimes] = useState({ currentTime: 0, duration: 0 });
  const [showControls, setControls] = useState(true);
  const [muted, setMuted] = useState(true);
  const [fullScreen, setFullScreen] = useState(false);
  // Moves the shown time at once, without waiting for the player's next progress event, and clears
  // the end mark.
  const seek = (seconds: number) => {
    video.current?.seek(seconds);
    setTimes({ currentTime: seconds, duration });
    setEnd(false);
  };
  // The Pressable comes after the player and before the panel, so it covers the picture but lies
  // beneath the controls.
  return (
    <View style={{ height: 220, backgroundColor: '#000000' }}>
      <Player
        ref={video}
        uri={clip}
        isPlaying={isPlaying}
        muted={muted}
        onLoad={(loaded) => setTimes({ currentTime: 0, duration: loaded.duration })}
        onProgress={(seconds) => setTimes({ currentTime: seconds, duration })}
        onEnd={() => {
          // Brings the controls back, as they were hidden when playing began and the replay would
          // be out of sight.
          setPlaying(false);
          setEnd(true);
          setControls(true);
        }}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Controls"
        style={StyleSheet.absoluteFill}
        onPress={() => setControls(!showControls)}
      />
      <ControlPanel
        isPlaying={isPlaying}
        isEnd={isEnd}
        showControls={showControls}
        currentTime={currentTime}
        duration={duration}
        handlePlay={() => {
          setPlaying(true);
          setControls(false);
        }}
        handlePause={() => setPlaying(false)}
        handleReplay={() => {
          // Seeking clears isEnd as well, so setting isPlaying is all that is left to do.
          // Rewinding stops at the start: from 4 seconds it goes to 0, not to -6.
          seek(0);
          setPlaying(true);
        }}
        handleRewind={() => seek(Math.max(0, currentTime - 10))}
        {...(isDraggable
          ? {
              // Turns a percentage into seconds: 25 percent of an 80-second clip is 20.
              handleSeek: (percent) => seek((duration * percent) / 100),
              fullScreen,
              // Changes the flag for the panel; the surrounding view keeps its height of 220.
              handleFullScreen: () => setFullScreen(!fullScreen),
            }
          : { muted, handleMute: () => setMuted(!muted) })}
      />
    </View>
  );
}
