import { getDocumentAsync } from 'expo-document-picker';

/** A copy of a file that the user chose. */
export interface PickedDocument {
  filename: string;
  path: string;
}

/** Lets the user choose one PDF file. Gives nothing when they turn back, or choose something else. */
export async function pickPdf(): Promise<PickedDocument | undefined> {
  try {
    const { assets } = await getDocumentAsync({ type: 'application/pdf', copyToCacheDirectory: true, base64: false });
    const file = assets?.[0];
    if (file && (file.mimeType === 'application/pdf' || /\.pdf$/i.test(file.name)))
      return { filename: file.name, path: file.uri };
  } catch {}
}
