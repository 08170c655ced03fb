import { FullScreenViewer, ViewerBar } from './FullScreenViewer';
import type { PDFViewModalProps } from './PDFViewModal';

/** Shows a PDF full screen in the browser's viewer. */
export const PDFViewModal = ({ visible, url, fileName, onRequestClose }: PDFViewModalProps) => (
  <FullScreenViewer open={visible} name={fileName} onClose={onRequestClose}>
    <ViewerBar title={fileName} onClose={onRequestClose} />
    <iframe title={fileName} src={url} style={{ flex: 1, border: 0, backgroundColor: '#ffffff' }} />
  </FullScreenViewer>
);
