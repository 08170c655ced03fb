/*
 * Drives the video controls from local state and a timer, with a coloured box in place of the
 * video. The two players keep separate state, so playing one leaves the other alone.
 */
import { useEffect, useState } from 'react';
import { Pressable, View } from 'react-native';
import { Form, Section } from '@/components/Form';
import { ControlPanel } from '@/components/media/video/ControlPanel';

const LENGTH = 120;

/** The controls of the album's player, and those of an advertisement, over a video that isn't there. */
export const Video = () => (
  <Form>
    <Section>
      <Player isDraggable />
    </Section>
    <Section>
      <Player />
    </Section>
  </Form>
);

/**
 * isDraggable picks the set of handlers: seeking and full screen with it, muting without it.
 */
function Player({ isDraggable }: { isDraggable?: boolean }) {
  const [isPlaying, setPlaying] = useState(false);
  // Starts partway, at 75 of 120 seconds, so the progress shows before anything is played.
  const [time, setTime] = useState(75);
  const [showControls, setControls] = useState(true);
  const [muted, setMuted] = useState(true);
  const [fullScreen, setFullScreen] = useState(false);
  useEffect(() => {
    // No timer runs while paused. The cleanup stops it on pause and on unmount.
    if (!isPlaying) return;
    // The updater form reads the latest time, since the effect doesn't rerun on each tick. The
    // time stops at 120.
    const timer = setInterval(() => setTime((now) => Math.min(LENGTH, now + 1)), 1000);
    return () => clearInterval(timer);
  }, [isPlaying]);
  const playFrom = (seconds: number) => {
    setTime(seconds);
    setPlaying(true);
  };
  return (
    <View style={{ height: 220, backgroundColor: 'seagreen' }}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Controls"
        style={{ flex: 1 }}
        onPress={() => setControls(!showControls)}
      />
      <ControlPanel
        isPlaying={isPlaying}
        isEnd={time >= LENGTH}
        showControls={showControls}
        currentTime={time}
        duration={LENGTH}
        handlePlay={() => setPlaying(true)}
        handlePause={() => setPlaying(false)}
        handleReplay={() => playFrom(0)}
        handleRewind={() => setTime(Math.max(0, time - 10))}
        {...(isDraggable
          ? {
              // Takes a percentage from 0 to 100: 50 gives 60 seconds.
              handleSeek: (percent) => setTime((LENGTH * percent) / 100),
              fullScreen,
              handleFullScreen: () => setFullScreen(!fullScreen),
            }
          : { muted, handleMute: () => setMuted(!muted) })}
      />
    </View>
  );
}
