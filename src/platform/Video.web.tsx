import { useEffect, useImperativeHandle, useRef } from 'react';
import type { VideoProps } from './Video';

/** A video that fills its parent, without controls of its own. */
export function Video({ uri, poster, isPlaying, muted = false, fit = 'contain', ref, ...tell }: VideoProps) {
  const video = useRef<HTMLVideoElement>(null);
  useImperativeHandle(
    ref,
    () => ({
      seek: (seconds) => {
        if (video.current) video.current.currentTime = seconds;
      },
    }),
    [],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: another video has to be started too
  useEffect(() => {
    if (isPlaying)
      video.current?.play().catch(() => {}); // browsers refuse to play with sound before the first touch
    else video.current?.pause();
  }, [isPlaying, uri]);
  return (
    <video
      ref={video}
      src={uri}
      poster={poster}
      muted={muted}
      playsInline
      style={{ position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: fit }}
      onLoadedMetadata={({ currentTarget: it }) =>
        tell.onLoad?.({ duration: it.duration, size: { width: it.videoWidth, height: it.videoHeight } })
      }
      onTimeUpdate={({ currentTarget }) => tell.onProgress?.(currentTarget.currentTime)}
      onEnded={() => tell.onEnd?.()}
      onError={() => tell.onError?.()}
    />
  );
}
