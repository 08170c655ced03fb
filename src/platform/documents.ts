import { getDocumentAsync } from 'expo-document-picker';

/** A copy of the file that the user picked. */
interface PickedDocument {
  filename: string;
  path: string;
  /** In bytes. */
  size?: number;
}

/** Lets the user pick one PDF. Undefined if they cancel, or pick another kind of file. */
export async function pickPdf(): Promise<PickedDocument | undefined> {
  try {
    const { assets } = await getDocumentAsync({ type: 'application/pdf', copyToCacheDirectory: true, base64: false });
    const file = assets?.[0];
    if (file && (file.mimeType === 'application/pdf' || /\.pdf$/i.test(file.name)))
      return { filename: file.name, path: file.uri, size: file.size };
  } catch {}
}
