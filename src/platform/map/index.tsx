import { lazy, Suspense } from 'react';
import { StyleSheet } from 'react-native';
import { loadWebView } from '../html-view/loadWebView';
import type { MapPageProps, MapViewProps, ReverseGeoDecoding } from './types';

const NativeMap = lazy(() => import('react-native-maps'));
const Marker = lazy(async () => ({ default: (await import('react-native-maps')).Marker }));
const WebView = lazy(loadWebView);

/** In degrees: a few streets around the place. */
const SPAN = 0.02;

export const MapView = ({ latlng, ...gestures }: MapViewProps) => (
  <Suspense>
    <NativeMap
      {...gestures}
      initialRegion={{ ...latlng, latitudeDelta: SPAN, longitudeDelta: SPAN }}
      style={styles.map}
    >
      <Marker coordinate={latlng} />
    </NativeMap>
  </Suspense>
);

export const MapPage = ({ html, label }: MapPageProps) => (
  <Suspense>
    <WebView source={{ html }} aria-label={label} androidLayerType="software" nestedScrollEnabled style={styles.map} />
  </Suspense>
);

export const reverseGeoDecoding: ReverseGeoDecoding = async (latitude, longitude) => {
  const { reverseGeocodeAsync } = await import('expo-location');
  const [found] = await reverseGeocodeAsync({ latitude: Number(latitude), longitude: Number(longitude) });
  return {
    street: found?.street ?? undefined,
    city: found?.city ?? undefined,
    state: found?.region ?? undefined,
    country: found?.country ?? undefined,
  };
};

const styles = StyleSheet.create({ map: { flex: 1 } });
