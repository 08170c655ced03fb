/*
 * Shows a row for each PDF and a single viewer that they share, which is first mounted when a row
 * is tapped.
 */
import { useState } from 'react';
import type { Attachment } from '@/api/records';
import { ActionRow } from '../rows/Row';
import { PDFViewModal } from './PDFViewModal';

/**
 * The string counts only if it is marked Valid, and must match exactly.
 */
export const isPdf = ({ fileType }: Attachment) => fileType.Valid && fileType.String === 'application/pdf';

/** Lists the PDFs among `files`. A tap opens one. */
export function DocumentList({ files }: { files: readonly Attachment[] }) {
  // Kept apart from isOpen: closing changes only the flag, so the viewer stays mounted with its
  // file while it goes out of view.
  const [shown, setShown] = useState<Attachment>();
  const [isOpen, setOpen] = useState(false);
  const open = (file: Attachment) => {
    setShown(file);
    setOpen(true);
  };
  return (
    <>
      {files.filter(isPdf).map((file) => (
        <ActionRow
          key={file.id.Int64}
          icon="picture-as-pdf"
          label={{ text: file.name.String }}
          onPress={() => open(file)}
        />
      ))}
      {shown && (
        <PDFViewModal
          visible={isOpen}
          url={shown.url.String}
          fileName={shown.name.String}
          onRequestClose={() => setOpen(false)}
        />
      )}
    </>
  );
}
