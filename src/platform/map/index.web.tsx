import type { MapPageProps, MapViewProps, ReverseGeoDecoding } from './types';

export const MapPage = ({ html, label }: MapPageProps) => (
  <iframe title={label} sandbox="allow-scripts" srcDoc={html} style={{ width: '100%', height: '100%', border: 0 }} />
);

// A browser counts as Android, where the app asks for neither of these.
export const MapView = (_: MapViewProps) => null;
export const reverseGeoDecoding: ReverseGeoDecoding = async () => ({});
