import { File, Paths } from 'expo-file-system';
import { copyAsync } from 'expo-file-system/legacy';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  type Asset,
  addListener,
  createAssetAsync,
  getAssetsAsync,
  getPermissionsAsync,
  presentPermissionsPickerAsync,
  requestPermissionsAsync,
} from 'expo-media-library/legacy';
import { shortId } from '@/utils/ids';
import {
  type Capture,
  type ChosenMedia,
  type LibraryAccess,
  type LibraryEntry,
  type LibraryPage,
  UnreadableFileError,
} from './mediaTypes';

/** Whether captures are kept on the device. */
export const hasLibrary: boolean = true;

/** With `ask`, the system asks the user if it still may. */
export async function getLibraryAccess(ask: boolean): Promise<LibraryAccess> {
  const check = ask ? requestPermissionsAsync : getPermissionsAsync;
  const { granted, accessPrivileges } = await check(false, ['photo', 'video']);
  return accessPrivileges === 'limited' ? 'limited' : granted ? 'all' : 'none';
}

const toEntry = (asset: Asset): LibraryEntry => ({
  id: asset.id,
  name: asset.filename ?? '',
  type: asset.mediaType !== 'video' ? 'image' : /\.mov$/i.test(asset.filename) ? 'video/quicktime' : 'video/mp4',
  uri: asset.uri,
  thumbnail: asset.uri,
  width: asset.width,
  height: asset.height,
  duration: asset.duration || 0,
  takenAt: asset.creationTime || asset.modificationTime, // Android has no creation time for downloads
});

/** Newest first. */
export async function readLibraryPage(first: number, after?: string): Promise<LibraryPage> {
  const page = await getAssetsAsync({ first, after, mediaType: ['photo', 'video'], sortBy: 'creationTime' });
  return { entries: page.assets.map(toEntry), nextCursor: page.hasNextPage ? page.endCursor : undefined };
}

/** Lets the user change what the app may see. On a phone the choice shows up in the library's pages. */
export async function chooseMedia(): Promise<ChosenMedia> {
  await presentPermissionsPickerAsync();
  return { entries: [], unreadable: [] };
}

export function onLibraryChange(listener: () => void): () => void {
  const subscription = addListener(listener);
  return () => subscription.remove();
}

export async function saveCapture(capture: Capture): Promise<LibraryEntry> {
  const entry = toEntry(await createAssetAsync(capture.uri));
  return { ...entry, duration: entry.duration || capture.duration }; // Android may not have measured it yet
}

const isInPhotos = ({ uri }: LibraryEntry) => uri.startsWith('ph://');

/** The address of a file that can be uploaded. iOS has none for its library, so there it is a temporary copy. */
export async function exportEntry(entry: LibraryEntry): Promise<string> {
  if (!isInPhotos(entry)) {
    if (!new File(entry.uri).exists) throw new UnreadableFileError();
    return entry.uri;
  }
  if (entry.type.startsWith('video')) {
    const { uri } = new File(Paths.cache, `${shortId()}.mp4`);
    await copyAsync({ from: entry.uri, to: uri });
    return uri;
  }
  // The library holds HEIC, and the server is promised JPEG.
  const context = ImageManipulator.manipulate(entry.uri);
  const image = await context.renderAsync();
  try {
    return (await image.saveAsync({ format: SaveFormat.JPEG, compress: 0.9 })).uri;
  } finally {
    image.release();
    context.release();
  }
}

/** Deletes an exported file if it is the app's own copy, and never one of the library. */
export function cleanup(fileUrl: string) {
  if (!fileUrl.startsWith(Paths.cache.uri)) return;
  const file = new File(fileUrl);
  if (file.exists) file.delete();
}
