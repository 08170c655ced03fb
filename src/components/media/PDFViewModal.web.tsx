import type { PDFViewModalProps } from './PDFViewModal';
import { Viewer, ViewerBar } from './Viewer';

/** Shows a PDF full screen in the browser's viewer. */
export const PDFViewModal = ({ visible, url, fileName, onRequestClose }: PDFViewModalProps) => (
  <Viewer open={visible} name={fileName} onClose={onRequestClose}>
    <ViewerBar title={fileName} onClose={onRequestClose} />
    <iframe title={fileName} src={url} style={{ flex: 1, border: 0, backgroundColor: '#ffffff' }} />
  </Viewer>
);
