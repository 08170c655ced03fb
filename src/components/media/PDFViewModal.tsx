import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator } from 'react-native';
import { fetchPdf } from '@/platform/preview';
import { snackbar } from '../ask';
import { Viewer, ViewerBar } from './Viewer';

export interface PDFViewModalProps {
  visible: boolean;
  url: string;
  fileName: string;
  onRequestClose: () => void;
}

/** A PDF over the whole screen. The phone's own viewer takes over as soon as the file is here. */
export function PDFViewModal({ visible, url, fileName, onRequestClose }: PDFViewModalProps) {
  const show = useEffectEvent(async (isWanted: () => boolean) => {
    try {
      const open = await fetchPdf(url);
      if (isWanted()) await open(fileName);
    } catch {
      if (isWanted()) snackbar('downloadFail');
    }
    if (isWanted()) onRequestClose();
  });
  useEffect(() => {
    if (!visible) return;
    let isWanted = true;
    void show(() => isWanted);
    return () => {
      isWanted = false;
    };
  }, [visible]);
  return (
    <Viewer open={visible} name={fileName} onClose={onRequestClose}>
      <ViewerBar title={fileName} onClose={onRequestClose} />
      <ActivityIndicator size="large" color="#ffffff" style={{ flex: 1 }} />
    </Viewer>
  );
}
