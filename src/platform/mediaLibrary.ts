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
import { Platform } from 'react-native';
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

async function checkAccess(check: typeof getPermissionsAsync): Promise<LibraryAccess> {
  const { granted, accessPrivileges } = await check(false, ['photo', 'video']);
  return accessPrivileges === 'limited' ? 'limited' : granted ? 'all' : 'none';
}

/** With `ask`, the system asks a user who has given no access. With limited access Android would ask every time. */
export async function getLibraryAccess(ask: boolean): Promise<LibraryAccess> {
  const access = await checkAccess(getPermissionsAsync);
  return ask && access === 'none' ? checkAccess(requestPermissionsAsync) : access;
}

/** From Android 13 on, adding to the library needs no permission. */
export const canSaveCapture = async () =>
  (Platform.OS === 'android' && Platform.Version >= 33) || (await getLibraryAccess(true)) !== 'none';

/** Android puts "file://" before the bare path, in which "#", "%" or "[" would spoil the address. */
const escapePath = (uri: string) =>
  uri.replace(/^file:\/\/(.*)/, (_, path: string) => `file://${path.split('/').map(encodeURIComponent).join('/')}`);

const toEntry = (asset: Asset): LibraryEntry => ({
  id: asset.id,
  name: asset.filename ?? '',
  type: asset.mediaType !== 'video' ? 'image' : /\.mov$/i.test(asset.filename) ? 'video/quicktime' : 'video/mp4',
  uri: escapePath(asset.uri),
  thumbnail: escapePath(asset.uri),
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
export async function chooseMedia(_onReading: () => void): Promise<ChosenMedia> {
  await presentPermissionsPickerAsync();
  return { entries: [], unreadable: [] };
}

export function onLibraryChange(listener: () => void): () => void {
  const subscription = addListener(listener);
  return () => subscription.remove();
}

/** Moves the camera's file into the library. */
export async function saveCapture(capture: Capture): Promise<LibraryEntry> {
  const entry = toEntry(await createAssetAsync(capture.uri));
  cleanup(capture.uri);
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

/** Deletes a file if it is the app's own copy, and never one of the library. */
export function cleanup(fileUrl: string) {
  if (!fileUrl.startsWith(Paths.cache.uri)) return;
  try {
    new File(fileUrl).delete();
  } catch {
    // It is gone already, or the system will clear it from the cache.
  }
}
