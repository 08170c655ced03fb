import { Directory, File, Paths } from 'expo-file-system';
import { requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy';
import { Platform } from 'react-native';

// React Native's XMLHttpRequest takes these records in place of a Blob, and reads the file itself.

/** Whether the device still has a picked file. The system may clear it away after the app was closed. */
export const hasFile = async (uri: string): Promise<boolean> => new File(uri).exists;

/** A picked file as the body of a request. */
export const fileBody = async (uri: string): Promise<Blob> => ({ uri, type: new File(uri).type }) as unknown as Blob;

/** A picked file as a part of a form. */
export const formFilePart = async (uri: string, name: string, type: string): Promise<Blob> =>
  ({ uri, name, type }) as unknown as Blob;

/**
 * Saves a remote file where the user can find it: a picture in the photo library, or on Android any file in Downloads.
 */
export async function saveFile(url: string, name: string, type?: string): Promise<void> {
  const isImage = type?.startsWith('image');
  if (type && isImage && Platform.OS === 'ios') return saveRemotePhoto(url, type);
  // Up to Android 10 the Download folder can't be written without it.
  if (Platform.OS === 'android' && Platform.Version <= 29) await requireWritePermission();
  const folder = Platform.OS === 'android' ? new Directory('file:///storage/emulated/0/Download') : Paths.document;
  const { uri } = await download(url, folder.createFile(name, type ?? null));
  if (isImage) await savePhoto(uri);
}

/** The permission to add to the photo library, which on Android is the one to write to shared storage. */
async function requireWritePermission() {
  const { granted } = await requestPermissionsAsync(true);
  if (!granted) throw new Error('PermissionDenied');
}

/** Saves a local picture to the photo library. Rejects with "PermissionDenied" if the permission is refused. */
export async function savePhoto(uri: string): Promise<void> {
  await requireWritePermission();
  await saveToLibraryAsync(uri);
}

async function saveRemotePhoto(url: string, type: string) {
  await requireWritePermission();
  // The library knows a picture by its extension, which the address may lack.
  const copy = await download(url, new File(Paths.cache, `${Date.now()}.${type.split('/')[1] || 'jpg'}`));
  await saveToLibraryAsync(copy.uri).finally(() => copy.delete());
}

export async function download(url: string, to: File): Promise<File> {
  try {
    return await File.downloadFileAsync(url, to, { idempotent: true });
  } catch (error) {
    if (to.exists) to.delete(); // removes a partial download
    throw error;
  }
}
