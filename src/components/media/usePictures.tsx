import { useState } from 'react';
import type { Attachment } from '@/api/records';
import { ImageViewer } from './ImageViewer';

interface Attached {
  files: readonly Attachment[];
}
/** The files that can be shown: of a document, its first page. */
export const picturesOf = ({ files }: Attached) => files.filter(({ fileType }) => fileType.Valid);

/** The pictures of a post or an event over the whole screen: `show` opens one of them in the `viewer`. */
export function usePictures() {
  const [shown, setShown] = useState<{ files: readonly Attachment[]; index: number }>();
  const [isOpen, setOpen] = useState(false);
  return {
    show: (of: Attached, index: number) => {
      setShown({ files: picturesOf(of), index });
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
