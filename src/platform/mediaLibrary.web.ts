// A browser has no library to page through: the user chooses files, which the page then reads by their blob: addresses.
import { waitAtMost } from '@/utils/waitAtMost';
import type { Capture, ChosenMedia, LibraryAccess, LibraryEntry, LibraryPage } from './mediaTypes';

const READ_LIMIT_MS = 10_000;
const THUMBNAIL_WIDTH = 300;

export const hasLibrary = false;
export const getLibraryAccess = async (): Promise<LibraryAccess> => 'limited';
export const canSaveCapture = async () => true;
export const readLibraryPage = async (): Promise<LibraryPage> => ({ entries: [] });
export const onLibraryChange = () => () => {};
export const exportEntry = async ({ uri }: LibraryEntry) => uri;
export const cleanup = () => {};

/** `onReading` is called once the files are chosen: reading many takes seconds. */
export async function chooseMedia(onReading: () => void): Promise<ChosenMedia> {
  const chosen: ChosenMedia = { entries: [], unreadable: [] };
  const files = await chooseFiles();
  onReading();
  for (const file of files) {
    const { name, type, size, lastModified } = file;
    const uri = URL.createObjectURL(file);
    try {
      const id = `${name}/${size}/${lastModified}`;
      chosen.entries.push({ id, name, type, uri, takenAt: lastModified, ...(await measure(uri, type)) });
    } catch {
      URL.revokeObjectURL(uri);
      chosen.unreadable.push(name);
    }
  }
  return chosen;
}

export async function saveCapture({ uri, type, duration }: Capture): Promise<LibraryEntry> {
  const name = `capture.${type.split('/')[1]}`;
  // A fresh recording doesn't state its length, so the recorder's is used.
  return { id: uri, name, type, uri, takenAt: Date.now(), ...(await measure(uri, type)), duration };
}

const chooseFiles = () =>
  new Promise<File[]>((resolve) => {
    const input = document.createElement('input');
    const finish = () => {
      resolve([...(input.files ?? [])]);
      input.remove();
    };
    Object.assign(input, { type: 'file', accept: 'image/*,video/*', multiple: true, hidden: true });
    input.addEventListener('change', finish);
    input.addEventListener('cancel', finish);
    document.body.append(input); // Safari sends no events to an input outside the page
    input.click();
  });

/** Rejects for a file that the browser can't show. */
async function measure(uri: string, type: string) {
  const isVideo = type.startsWith('video');
  const media = isVideo ? document.createElement('video') : new Image();
  if (media instanceof HTMLVideoElement) Object.assign(media, { muted: true, playsInline: true, preload: 'auto' });
  await waitAtMost(
    new Promise((resolve) => {
      for (const event of ['load', 'loadeddata', 'error']) media.addEventListener(event, resolve);
      media.src = uri;
    }),
    READ_LIMIT_MS,
  );
  const [width, height, duration] =
    media instanceof HTMLVideoElement
      ? [media.videoWidth, media.videoHeight, Number.isFinite(media.duration) ? media.duration : 0]
      : [media.naturalWidth, media.naturalHeight, 0];
  if (!width) throw new Error('Unreadable media');
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: THUMBNAIL_WIDTH, height: Math.ceil((THUMBNAIL_WIDTH * height) / width) });
  canvas.getContext('2d')?.drawImage(media, 0, 0, canvas.width, canvas.height);
  media.removeAttribute('src');
  return { width, height, duration, thumbnail: canvas.toDataURL('image/jpeg') };
}
