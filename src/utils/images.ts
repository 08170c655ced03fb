import { Platform } from 'react-native';
import { appConfig } from '@/config/appConfig';

// Hosted pictures come from the image service, which takes a segment of wishes in the address: w_640 is 640 wide.

const image = (address: string, wishes?: string) =>
  `${appConfig.imgURL}${wishes ? `${wishes}/` : ''}${imagePath(address)}`;

export const imageURL = (address: string, width?: number) => image(address, width ? `w_${width}` : undefined);
/** Darkened, for text on top. */
export const backgroundImage = (address: string, width?: number) =>
  image(address, width ? `w_${width},b_black,o_50` : undefined);
/** Round and cut to the face, for avatars and logos. */
export const thumbnail = (address: string) => image(address, 'w_200,h_200,c_thumb,g_face,r_max,e_sharpen');

const kept = ['jpg', 'jpeg', 'png', 'gif', 'bmp', ...(Platform.OS === 'ios' ? ['heic'] : [])];

/** Where the image service has what an address on our media host names; it converts what can't be shown here. */
export function imagePath(address: string): string {
  const [, host, path = ''] = /^https:\/\/cdn([^/]*)(.*)/.exec(address) ?? [];
  const domain = `.${appConfig.mediaDomain}`;
  if (!host?.endsWith(domain)) return address;
  const hosted = `zorpa${host.slice(0, -domain.length)}`;
  const extension = address.slice(address.lastIndexOf('.') + 1).toLowerCase();
  if (kept.includes(extension)) return hosted + path;
  return `${hosted}${path.split('.')[0]}.${extension === 'heic' ? 'jpg' : 'png'}`;
}
