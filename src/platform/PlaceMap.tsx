import { Platform, StyleSheet, View } from 'react-native';
import MapView, { Marker } from 'react-native-maps';

interface PlaceMapProps {
  latitude: number;
  longitude: number;
  name: string;
  address: string;
  /** A tap on the marker's callout. */
  onPress: () => unknown;
}

/** Android's map crashes the app if it has no API key. */
const hasMap = Platform.OS !== 'android' || !!process.env.EXPO_PUBLIC_MAPS_KEY;

/** A map with a marker. */
export function PlaceMap({ latitude, longitude, name, address, onPress }: PlaceMapProps) {
  if (!hasMap) return null;
  const region = { latitude, longitude, latitudeDelta: 0.0922, longitudeDelta: 0.0421 };
  return (
    <MapView style={{ height: 280 }} region={region}>
      <Marker coordinate={region} title={name} description={address} onCalloutPress={() => void onPress()} />
    </MapView>
  );
}

/** A small map that fills its parent and takes no touches. */
export function MapThumbnail({ latitude, longitude }: Pick<PlaceMapProps, 'latitude' | 'longitude'>) {
  if (!hasMap) return null;
  const region = { latitude, longitude, latitudeDelta: 0.0922, longitudeDelta: 0.0421 };
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      <MapView liteMode style={{ flex: 1 }} region={region} scrollEnabled={false} zoomEnabled={false}>
        <Marker coordinate={region} />
      </MapView>
    </View>
  );
}
