/** A photo or video on this device. */
export interface LibraryEntry {
  id: string;
  name: string;
  /** "image", or a media type such as "video/mp4" or "image/gif". */
  type: string;
  uri: string;
  /** What an image view can show of it. */
  thumbnail?: string;
  /** As it is shown, after any rotation. */
  width: number;
  height: number;
  /** Seconds; 0 for a photo. */
  duration: number;
  /** Milliseconds since 1970. */
  takenAt: number;
}

export interface LibraryPage {
  entries: LibraryEntry[];
  /** Missing on the last page. */
  nextCursor?: string;
}

/** With "limited" the app sees only what the user has chosen for it, as always in a browser. */
export type LibraryAccess = 'all' | 'limited' | 'none';

/** What a file chooser returned, with the names of the files that couldn't be read. */
export interface ChosenMedia {
  entries: LibraryEntry[];
  unreadable: string[];
}

/** A photo or video that the camera has just written to a temporary file. */
export type Capture = Pick<LibraryEntry, 'uri' | 'type' | 'duration'> & Partial<Pick<LibraryEntry, 'width' | 'height'>>;

export interface CameraHandle {
  /** Resolves once `stop` was called; without a result if nothing was recorded. */
  record: () => Promise<Capture | undefined>;
  stop: () => void;
  /** Only where there is no `takeSystemPhoto`. */
  takePhoto?: () => Promise<Capture | undefined>;
}
export interface CameraPreviewProps {
  ref: React.Ref<CameraHandle>;
  facing: 'back' | 'front';
  hasSound: boolean;
  onReady: () => void;
  onError: () => void;
}

export interface UploadOptions {
  headers: Record<string, string>;
  signal: AbortSignal;
  /** From 0 to 1. */
  onProgress: (share: number) => void;
}

/** The file is gone or closed to the app, so nothing of it was sent. */
export class UnreadableFileError extends Error {}
