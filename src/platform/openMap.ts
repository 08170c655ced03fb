import { Linking, Platform } from 'react-native';
import { mapLinks, type Place } from '@/utils/placeLinks';

/** Shows a place in the maps app, or on a web page. */
export async function openMap(place: Place) {
  const links = mapLinks(place, Platform.OS);
  for (const link of links.slice(0, -1))
    if (await Linking.canOpenURL(link).catch(() => false)) return Linking.openURL(link).catch(() => {});
  await Linking.openURL(links.at(-1)!).catch(() => {});
}

/** Shows a point that has no name. */
export async function openPosition({ latitude, longitude }: { latitude: number; longitude: number }) {
  const point = `${Number(latitude)},${Number(longitude)}`; // another user's device has written them
  await Linking.openURL(`https://maps.google.com/?q=${point}`)
    .catch(() => Linking.openURL(`https://maps.apple.com/?ll=${point}`))
    .catch(() => {});
}
