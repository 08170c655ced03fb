import { File, Paths } from 'expo-file-system';
import { download } from './files';

/** Downloads a PDF, unless it is cached, and returns a function that opens it in the system's viewer. */
export async function fetchPdf(url: string): Promise<(title: string) => Promise<void>> {
  const file = new File(Paths.cache, `${url.replace(/\W+/g, '_').slice(-120)}.pdf`);
  if (!file.exists) await download(url, file);
  return (title) => file.preview({ title, mimeType: 'application/pdf' });
}
