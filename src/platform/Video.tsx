import { useEventListener } from 'expo';
import { Image } from 'expo-image';
import { useVideoPlayer, VideoView } from 'expo-video';
import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { StyleSheet } from 'react-native';

export interface VideoHandle {
  /** Jumps to a position in seconds. */
  seek: (seconds: number) => void;
}

export interface VideoProps {
  uri: string;
  /** Shown until the video has loaded. */
  poster?: string;
  isPlaying: boolean;
  muted?: boolean;
  fit?: 'contain' | 'cover';
  /** Android's default surface ignores a parent's transform. It can't change once the video is mounted. */
  canRotate?: boolean;
  ref?: Ref<VideoHandle>;
  /** Only browsers report the size: a phone's player gives it as stored, so a portrait recording would seem wide. */
  onLoad?: (video: { duration: number; size?: { width: number; height: number } }) => void;
  /** Reports the position in seconds, four times a second. */
  onProgress?: (seconds: number) => void;
  onEnd?: () => void;
  onError?: () => void;
}

/** A video that fills its parent, without controls of its own. */
export function Video({ uri, poster, isPlaying, muted = false, fit = 'contain', canRotate, ref, ...tell }: VideoProps) {
  const [loaded, setLoaded] = useState<string>();
  const player = useVideoPlayer(uri, (made) => {
    made.timeUpdateEventInterval = 0.25;
  });
  useImperativeHandle(
    ref,
    () => ({
      seek: (seconds) => {
        player.currentTime = seconds;
      },
    }),
    [player],
  );
  useEffect(() => {
    if (isPlaying) player.play();
    else player.pause();
  }, [player, isPlaying]);
  useEffect(() => {
    player.muted = muted;
  }, [player, muted]);
  useEventListener(player, 'sourceLoad', ({ duration }) => {
    setLoaded(uri);
    tell.onLoad?.({ duration });
  });
  useEventListener(player, 'timeUpdate', ({ currentTime }) => tell.onProgress?.(currentTime));
  useEventListener(player, 'playToEnd', () => tell.onEnd?.());
  useEventListener(player, 'statusChange', ({ status }) => status === 'error' && tell.onError?.());
  return (
    <>
      <VideoView
        player={player}
        nativeControls={false}
        contentFit={fit}
        surfaceType={canRotate ? 'textureView' : 'surfaceView'}
        style={StyleSheet.absoluteFill}
      />
      {poster && loaded !== uri && (
        <Image accessibilityLabel="" source={poster} contentFit="cover" style={StyleSheet.absoluteFill} />
      )}
    </>
  );
}
