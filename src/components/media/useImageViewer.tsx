import { useState } from 'react';
import type { Attachment } from '@/api/records';
import { ImageViewer } from './ImageViewer';

interface Attached {
  files: readonly Attachment[];
}
/** The files that have a preview image. A PDF's preview is its first page. */
export const previewableFiles = ({ files }: Attached) => files.filter(({ fileType }) => fileType.Valid);

/** Render `viewer`, and call `show` to open it at one of a post's or event's pictures. */
export function useImageViewer() {
  const [shown, setShown] = useState<{ files: readonly Attachment[]; index: number }>();
  const [isOpen, setOpen] = useState(false);
  return {
    show: (of: Attached, index: number) => {
      setShown({ files: previewableFiles(of), index });
      setOpen(true);
    },
    viewer: shown && (
      <ImageViewer
        visible={isOpen}
        files={shown.files}
        selectImageIndex={shown.index}
        onRequestClose={() => setOpen(false)}
      />
    ),
  };
}
