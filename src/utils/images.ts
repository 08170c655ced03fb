import { Platform } from 'react-native';
import { appConfig } from '@/config/appConfig';

// The image service takes its transformations as a path segment: "w_640" scales to a width of 640.

const image = (address: string, transformations?: string) =>
  `${appConfig.imgURL}${transformations ? `${transformations}/` : ''}${imagePath(address)}`;

export const imageURL = (address: string, width?: number) => image(address, width ? `w_${width}` : undefined);
/** Darkened, for text on top. */
export const backgroundImage = (address: string, width?: number) =>
  image(address, width ? `w_${width},b_black,o_50` : undefined);
/** Round and cropped to the face, for avatars and logos. Empty for somebody without a picture. */
export const thumbnail = (address: string) => address && image(address, 'w_200,h_200,c_thumb,g_face,r_max,e_sharpen');

const displayableTypes = ['jpg', 'jpeg', 'png', 'gif', 'bmp', ...(Platform.OS === 'ios' ? ['heic'] : [])];

/** Maps a URL on our media host to its path in the image service, converting formats that this platform can't show. */
export function imagePath(address: string): string {
  const [, host, path = ''] = /^https:\/\/cdn([^/]*)(.*)/.exec(address) ?? [];
  const domain = `.${appConfig.mediaDomain}`;
  if (!host?.endsWith(domain)) return address;
  const hosted = `zorpa${host.slice(0, -domain.length)}`;
  const extension = address.slice(address.lastIndexOf('.') + 1).toLowerCase();
  if (displayableTypes.includes(extension)) return hosted + path;
  return `${hosted}${path.split('.')[0]}.${extension === 'heic' ? 'jpg' : 'png'}`;
}
