/*
 * Shows a full-screen camera and hands what it takes to `onCapture`. `step` drives the view: from
 * `starting` to `ready` once the preview reports so, then to `recording` or `saving` when the
 * shutter is pressed, and back to `ready` after a failure. `pressShutter` starts the capture and
 * leaves the result to `save`, which stores it, closes the view and passes it on if it is short
 * enough. A second press during a recording only stops the camera; the promise from the first
 * press then carries on into `save`.
 */
import { useContext, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/buttons/IconButton';
import { alert } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { NavigationBar } from '@/components/layout/NavigationBar';
import { FullScreenViewer } from '@/components/media/FullScreenViewer';
import { t } from '@/i18n/t';
import { FormHostContext } from '@/navigation/useOwnForm';
import { CameraPreview } from '@/platform/CameraPreview';
import { hasLibrary, saveCapture } from '@/platform/mediaLibrary';
import type { CameraHandle, Capture, LibraryEntry } from '@/platform/mediaTypes';
import { SELECTABLE_ALBUM_FILES_LIMIT } from '@/store/album/fileModel';
import { styles, useTheme } from '@/theme/theme';
import { formatVideoDuration } from '@/utils/dates';
import { MAX_DURATION } from './limits';
import { showNoCameraAccess } from './showNoCameraAccess';

interface CameraViewProps {
  mode: 'Image' | 'Video';
  /** Gets what was taken, if it may be uploaded. */
  onCapture: (entry: LibraryEntry) => void;
  onClose: () => void;
}

/** Records one video. In browsers, which have no camera app, it takes the photos too. */
export function CameraView({ mode, onCapture, onClose }: CameraViewProps) {
  const s = useStyles();
  const { mainColor } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // The value is asserted to exist, so this view must be rendered inside a provider of
  // `FormHostContext`.
  const { whilePicking } = useContext(FormHostContext)!;
  const camera = useRef<CameraHandle>(null);
  // The shutter is disabled in `starting` and `saving`. `onReady` only moves `starting` on, so a
  // further report, such as after switching the camera, can't end a recording or a save.
  const [step, setStep] = useState<'starting' | 'ready' | 'recording' | 'saving'>('starting');
  const [facing, setFacing] = useState<'back' | 'front'>('back');
  const [seconds, setSeconds] = useState(0);
  const isRecording = step === 'recording';
  // While this holds, the close, gallery and switch buttons are gone and the viewer's own closing
  // is ignored, so a capture in progress isn't cut off.
  const isBusy = isRecording || step === 'saving';
  // Measures from the clock instead of adding one per tick, so late ticks don't add up to an
  // error: a tick after 10.4 seconds shows 10. The cleanup stops the timer when the recording ends
  // or the view goes. `seconds` keeps its last value until the next press resets it.
  useEffect(() => {
    if (!isRecording) return;
    const startedAt = Date.now();
    const timer = setInterval(() => setSeconds(Math.round((Date.now() - startedAt) / 1000)), 1000);
    return () => clearInterval(timer);
  }, [isRecording]);

  async function save(capture: Capture | undefined) {
    // Nothing was taken, for instance because the camera's ref is empty, so the user can simply
    // try again.
    if (!capture) return setStep('ready');
    setStep('saving');
    // A failure isn't caught here. It rejects the promise in `pressShutter`, where `fail` reports
    // it, and the view stays open because `onClose` hasn't run yet.
    const entry = await saveCapture(capture);
    if (hasLibrary) showSnackbar('mediaUploader.saveVideoSuccess');
    onClose();
    // The file is already saved by now, so a recording that is too long is only kept out of the
    // selection. With a limit of 300 seconds, 300 passes and 300.5 doesn't, and the message names
    // 5 minutes.
    if (entry.duration <= MAX_DURATION) return onCapture(entry);
    alert(
      t('mediaUploader.restrictForUploadVideo', { maxDurationMinutes: MAX_DURATION / 60 }),
      t('mediaUploader.restrictModalTitle', { maxUpload: SELECTABLE_ALBUM_FILES_LIMIT }),
    );
  }
  function fail() {
    showSnackbar(mode === 'Video' ? 'mediaUploader.saveVideoFail' : 'errorOccurred');
    setStep('ready');
  }
  function pressShutter() {
    if (isRecording) return camera.current?.stop();
    setSeconds(0);
    // A photo has no recording phase. Going straight to `saving` also disables the shutter, so a
    // second press can't take another one meanwhile.
    setStep(mode === 'Video' ? 'recording' : 'saving');
    const capture = async () =>
      save(await (mode === 'Video' ? camera.current?.record() : camera.current?.takePhoto?.()));
    whilePicking(capture).catch(fail);
  }
  // A browser has nowhere to keep a recording that is too long, so it stops in time.
  const mustStop = !hasLibrary && isRecording && seconds >= MAX_DURATION - 1;
  // The stop comes at 299 seconds, not 300, because the count is rounded and moves only once a
  // second; waiting longer could end in a file that `save` turns down. Depending on the boolean
  // rather than on `seconds` calls `stop` once per recording.
  useEffect(() => {
    if (mustStop) camera.current?.stop();
  }, [mustStop]);

  const shutterName = mode === 'Image' ? 'recordMedia.takePhoto' : 'recordMedia.recordVideo';
  return (
    <FullScreenViewer open name={t('recordMedia.text')} onClose={() => isBusy || onClose()}>
      <NavigationBar
        isBlack
        title={mode === 'Video' ? formatVideoDuration(seconds) : ''}
        left={!isBusy && <IconButton icon="close" name={t('label.close')} color="#ffffff" onPress={onClose} />}
      />
      <View style={{ flex: 1 }}>
        <CameraPreview
          ref={camera}
          facing={facing}
          hasSound={mode === 'Video'}
          onReady={() => setStep((now) => (now === 'starting' ? 'ready' : now))}
          onError={() => {
            onClose();
            showNoCameraAccess();
          }}
        />
      </View>
      <View style={[s.controls, { paddingBottom: bottom + 16 }]}>
        {!isBusy && (
          <IconButton icon="video-library" size={36} name={t('label.gallery')} color="#ffffff" onPress={onClose} />
        )}
        <Pressable
          role="button"
          aria-label={t(isRecording ? 'label.stopRecording' : shutterName)}
          disabled={step === 'starting' || step === 'saving'}
          style={[s.shutter, step === 'starting' && s.disabled]}
          onPress={pressShutter}
        >
          {isRecording && <View style={s.stop} />}
        </Pressable>
        {!isBusy && (
          <IconButton
            icon="flip-camera-ios"
            size={36}
            name={t('label.switchCamera')}
            color="#ffffff"
            onPress={() => setFacing(facing === 'back' ? 'front' : 'back')}
          />
        )}
      </View>
      {step === 'saving' && hasLibrary && (
        <View style={s.saving}>
          <View style={s.box}>
            <Text style={[s.text, s.title]}>{t('mediaUploader.saveVideoLocalTitle')}</Text>
            <ActivityIndicator size="large" color={mainColor} />
            <Text style={s.text}>{t('mediaUploader.saveVideoLocalDescription')}</Text>
          </View>
        </View>
      )}
    </FullScreenViewer>
  );
}

const useStyles = styles((colors) => ({
  controls: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around', paddingTop: 16 },
  shutter: {
    width: 64,
    height: 64,
    borderRadius: 32,
    borderWidth: 4,
    borderColor: '#ffffff',
    backgroundColor: '#e53935',
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.38 },
  stop: { width: 20, height: 20, backgroundColor: '#ffffff' },
  saving: { ...StyleSheet.absoluteFill, justifyContent: 'center', padding: 20, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  box: { gap: 24, padding: 24, borderRadius: 12, backgroundColor: colors.content },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.primaryText },
  title: { fontSize: 17, fontWeight: '700' },
}));
