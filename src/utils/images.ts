import { Platform } from 'react-native';
import { appConfig } from '@/config/appConfig';
import { logMissingSetting } from '@/config/logMissingSetting';
import { hasStepUp } from './paths';

// The image service takes its transformations as a path segment: "w_640" scales to a width of 640.

/**
 * Empty for an address that would lead out of the image service's folder: from there, loading a "picture" could be any
 * request to our server, with the user's session.
 */
function image(address: string, transformations?: string) {
  const path = imagePath(address);
  return hasStepUp(path) ? '' : `${appConfig.imgURL}${transformations ? `${transformations}/` : ''}${path}`;
}

export const imageURL = (address: string, width?: number) => image(address, width ? `w_${width}` : undefined);
/** Darkened, for text on top. */
export const backgroundImage = (address: string, width?: number) =>
  image(address, width ? `w_${width},b_black,o_50` : undefined);
/** Round and cropped to the face, for avatars and logos. Empty for somebody without a picture. */
export const thumbnail = (address: string) => address && image(address, 'w_200,h_200,c_thumb,g_face,r_max,e_sharpen');

const displayableTypes = ['jpg', 'jpeg', 'png', 'gif', 'bmp', ...(Platform.OS === 'ios' ? ['heic'] : [])];

/**
 * The host and the path of a URL on our media hosts. The whole address counts: URL parsers drop line breaks and tabs, so
 * that what follows one can belong to the host.
 */
function splitMediaURL(address: string) {
  const [, host = '', path = ''] = /^https:\/\/cdn([\w.-]*)(\/[^\\\p{Cc}]*)?$/u.exec(address) ?? [];
  const domain = `.${appConfig.mediaDomain}`;
  return host.endsWith(domain) ? { host: host.slice(0, -domain.length), path } : undefined;
}

/** Maps a URL on our media host to its path in the image service, converting formats that this platform can't show. */
export function imagePath(address: string): string {
  const media = splitMediaURL(address);
  if (!media) return address;
  const hosted = `zorpa${media.host}`;
  const extension = address.slice(address.lastIndexOf('.') + 1).toLowerCase();
  if (displayableTypes.includes(extension)) return hosted + media.path;
  return `${hosted}${media.path.split('.')[0]}.${extension === 'heic' ? 'jpg' : 'png'}`;
}

/**
 * Whether an address is that of an uploaded file. Another one may be a request to our server, or lead to one by a
 * redirect, and phones send the session along with downloads.
 */
export function isMediaAddress(address: string): boolean {
  const { mediaDomain, standInMediaURL } = appConfig;
  if (!standInMediaURL && !mediaDomain) logMissingSetting('Files in the chat', 'EXPO_PUBLIC_MEDIA_DOMAIN');
  const isMedia = standInMediaURL ? address.startsWith(standInMediaURL) : !!splitMediaURL(address);
  return isMedia && !hasStepUp(address);
}
