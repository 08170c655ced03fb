/*
 * Shows the browser's camera in a video element and lets the parent record or take a still through
 * the ref. An effect opens a stream for the current facing and sound and attaches it to that
 * element, from which both kinds of capture read, so they need the stream first. Stopping the
 * recorder makes it deliver its data, which settles the promise from `record`.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import type { CameraPreviewProps, Capture } from './mediaTypes';

export const openSettings = undefined;
export const takeSystemPhoto = undefined;

const hasDevice = async (kind: MediaDeviceKind) =>
  !!(await navigator.mediaDevices?.enumerateDevices())?.some((device) => device.kind === kind);

export const hasCamera = () => hasDevice('videoinput');

/** A browser asks when the preview opens its stream. */
export const requestCameraAccess = async () => true;

/**
 * Sound is requested only if a microphone exists, since asking for a missing device would reject
 * the whole stream, picture included.
 */
const openStream = async (facing: CameraPreviewProps['facing'], hasSound: boolean) =>
  navigator.mediaDevices.getUserMedia({
    video: { facingMode: facing === 'back' ? 'environment' : 'user' },
    audio: hasSound && (await hasDevice('audioinput')),
  });

function closeStream(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

const record = (recorder: MediaRecorder) =>
  new Promise<Capture | undefined>((resolve, reject) => {
    const startedAt = Date.now();
    // Drops the codecs: 'video/webm;codecs=vp8' becomes 'video/webm'.
    const type = recorder.mimeType.split(';')[0] || 'video/webm';
    recorder.onerror = reject;
    // Without a time slice in `start`, the data comes in one piece after the stop. An empty
    // recording resolves to undefined.
    recorder.ondataavailable = ({ data }) =>
      resolve(
        data.size ? { uri: URL.createObjectURL(data), type, duration: (Date.now() - startedAt) / 1000 } : undefined,
      );
    recorder.start();
  });

async function takePhoto(video: HTMLVideoElement): Promise<Capture | undefined> {
  const canvas = Object.assign(document.createElement('canvas'), {
    width: video.videoWidth,
    height: video.videoHeight,
  });
  canvas.getContext('2d')?.drawImage(video, 0, 0);
  const photo = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg'));
  return photo ? { uri: URL.createObjectURL(photo), type: photo.type, duration: 0 } : undefined;
}

export function CameraPreview({ ref, facing, hasSound, onReady, onError }: CameraPreviewProps) {
  const video = useRef<HTMLVideoElement>(null);
  const recorder = useRef<MediaRecorder>(undefined);
  const fail = useEffectEvent(onError);
  useEffect(() => {
    let isCurrent = true;
    const opened = openStream(facing, hasSound);
    opened.then(
      (stream) => {
        if (isCurrent && video.current) video.current.srcObject = stream;
      },
      () => isCurrent && fail(),
    );
    return () => {
      isCurrent = false;
      // Waits for the opening, so that a stream granted only after unmounting or a switch of
      // camera is stopped too. Otherwise the camera would stay on.
      opened.then(closeStream, () => {});
    };
  }, [facing, hasSound]);
  useImperativeHandle(ref, () => ({
    async record() {
      // If neither type is supported, this is undefined and the browser picks its own.
      const mimeType = ['video/mp4', 'video/webm'].find((type) => MediaRecorder.isTypeSupported(type));
      recorder.current = new MediaRecorder(video.current!.srcObject as MediaStream, { mimeType });
      return record(recorder.current);
    },
    stop: () => recorder.current?.stop(),
    takePhoto: () => takePhoto(video.current!),
  }));
  return <video ref={video} autoPlay muted playsInline style={fill} onPlaying={onReady} />;
}

const fill = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;
