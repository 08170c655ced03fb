/*
 * Downloads a PDF when it becomes visible, opens it in another viewer and then asks the parent to
 * close it. The effect gives each opening its own flag, and the async work checks that flag after
 * every wait. Closing doesn't stop the download, but its result is then ignored.
 */
import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator } from 'react-native';
import { fetchPdf } from '@/platform/fetchPdf';
import { showSnackbar } from '../feedback/snackbar';
import { FullScreenViewer, ViewerBar } from './FullScreenViewer';

export interface PDFViewModalProps {
  visible: boolean;
  url: string;
  fileName: string;
  onRequestClose: () => void;
}

/** Shows a spinner while the PDF downloads, then hands it to the phone's viewer. */
export function PDFViewModal({ visible, url, fileName, onRequestClose }: PDFViewModalProps) {
  // An effect event sees the latest props when it is called, so the effect depends on `visible`
  // alone and a new `onRequestClose` doesn't restart the download.
  const show = useEffectEvent(async (isActive: () => boolean) => {
    try {
      const open = await fetchPdf(url);
      // Awaited inside the `try`, so a failure to open the file shows the same message as a failed
      // download.
      if (isActive()) await open(fileName);
    } catch {
      if (isActive()) showSnackbar('downloadFail');
    }
    // Reached after success and failure alike, so the spinner never stays behind.
    if (isActive()) onRequestClose();
  });
  useEffect(() => {
    if (!visible) return;
    let isActive = true;
    void show(() => isActive);
    return () => {
      isActive = false;
    };
  }, [visible]);
  return (
    <FullScreenViewer open={visible} name={fileName} onClose={onRequestClose}>
      <ViewerBar title={fileName} onClose={onRequestClose} />
      <ActivityIndicator size="large" color="#ffffff" style={{ flex: 1 }} />
    </FullScreenViewer>
  );
}
