import { Camera, CameraView } from 'expo-camera';
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useImperativeHandle, useRef } from 'react';
import { Linking, StyleSheet } from 'react-native';
import type { CameraPreviewProps, Capture } from './mediaTypes';
import { pickPictures } from './pictures';

const KEEP_AWAKE_TAG = 'recording';

export const hasCamera = async () => true;

export async function requestCameraAccess(hasSound: boolean): Promise<boolean> {
  if (!(await Camera.requestCameraPermissionsAsync()).granted) return false;
  return !hasSound || (await Camera.requestMicrophonePermissionsAsync()).granted;
}

/** Opens the app's page of the system settings. Browsers have none. */
export const openSettings: (() => unknown) | undefined = () => Linking.openSettings();

/** Takes a photo with the system's camera app. Browsers have none. */
export const takeSystemPhoto: (() => Promise<Capture | undefined>) | undefined = async () => {
  const [picture] = await pickPictures('camera');
  return picture && { uri: picture.path, type: 'image', duration: 0, width: picture.width, height: picture.height };
};

async function record(camera: CameraView | null): Promise<Capture | undefined> {
  const startedAt = Date.now();
  activateKeepAwakeAsync(KEEP_AWAKE_TAG).catch(() => {});
  try {
    const video = await camera?.recordAsync();
    return video && { uri: video.uri, type: 'video/mp4', duration: (Date.now() - startedAt) / 1000 };
  } finally {
    deactivateKeepAwake(KEEP_AWAKE_TAG).catch(() => {});
  }
}

/** The camera's live picture. Mount it once access has been granted. */
export function CameraPreview({ ref, facing, hasSound, onReady, onError }: CameraPreviewProps) {
  const camera = useRef<CameraView>(null);
  useImperativeHandle(ref, () => ({
    record: () => record(camera.current),
    stop: () => camera.current?.stopRecording(),
  }));
  return (
    <CameraView
      ref={camera}
      style={StyleSheet.absoluteFill}
      mode="video"
      flash="on"
      facing={facing}
      mute={!hasSound}
      responsiveOrientationWhenOrientationLocked // the app stays upright, but a game is filmed with the phone turned
      onCameraReady={onReady}
      onMountError={onError}
    />
  );
}
