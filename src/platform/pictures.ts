import {
  type ImagePickerAsset,
  launchCameraAsync,
  launchImageLibraryAsync,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
  requestCameraPermissionsAsync,
} from 'expo-image-picker';

/** The app's copy of a picture that the user took or picked. Dates are seconds since 1970. */
export interface Picture {
  path: string;
  mime?: string;
  filename?: string;
  modificationDate: string;
  creationDate?: string;
  width: number;
  height: number;
  /** In bytes. */
  size?: number;
}

interface PictureOptions {
  many?: boolean;
  /** Lets the user crop a square, which is scaled to 640 pixels. For logos and portraits. */
  square?: boolean;
}

const SIDE = 640;

/** Opens the camera or the photo library. The result is empty if the user cancels or refuses the permission. */
export async function pickPictures(
  source: 'camera' | 'library',
  { many, square }: PictureOptions = {},
): Promise<Picture[]> {
  try {
    if (source === 'camera' && !(await requestCameraPermissionsAsync()).granted) return [];
    const pick = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
    const { assets } = await pick({
      mediaTypes: ['images'],
      allowsMultipleSelection: many,
      orderedSelection: many,
      allowsEditing: square,
      aspect: [1, 1],
      exif: true,
      preferredAssetRepresentationMode: Representation.Compatible, // JPEG, which every recipient can show
    });
    return await Promise.all((assets ?? []).map((asset) => (square ? squared(asset) : pictureOf(asset))));
  } catch {
    return [];
  }
}

const pictureOf = ({ uri, mimeType, fileName, width, height, fileSize, exif }: ImagePickerAsset): Picture => ({
  path: uri,
  mime: mimeType,
  filename: fileName ?? undefined,
  modificationDate: seconds(Date.now()),
  creationDate: takenAt(exif?.DateTimeOriginal),
  width,
  height,
  size: fileSize,
});

/** Where the picker can't crop, as in browsers, this crops the centre. */
async function squared(asset: ImagePickerAsset): Promise<Picture> {
  const manipulator = await import('expo-image-manipulator').catch(() => undefined);
  if (!manipulator) return pictureOf(asset); // the browser is offline, and can't load its code
  const { ImageManipulator, SaveFormat } = manipulator;
  const { uri, width, height } = asset;
  const side = Math.min(width, height);
  const image = await ImageManipulator.manipulate(uri)
    .crop({ originX: (width - side) / 2, originY: (height - side) / 2, width: side, height: side })
    .resize({ width: SIDE, height: SIDE })
    .renderAsync();
  const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: 0.8 });
  const name = asset.fileName?.replace(/\.\w+$/, '') ?? 'photo';
  return {
    ...pictureOf(asset),
    path: saved.uri,
    mime: 'image/jpeg',
    filename: `${name}.jpg`,
    width: SIDE,
    height: SIDE,
  };
}

const seconds = (milliseconds: number) => String(Math.floor(milliseconds / 1000));

/** Cameras write "2026:01:31 09:30:00", in local time. */
function takenAt(text?: string) {
  const time = Date.parse(text?.replace(/^(\d+):(\d+):(\d+) /, '$1-$2-$3T') ?? '');
  return time ? seconds(time) : undefined;
}
