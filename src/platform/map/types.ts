export interface LatLng {
  readonly latitude: number;
  readonly longitude: number;
}

/** The map of iOS with a marker. It fills its parent. */
export interface MapViewProps {
  readonly latlng: LatLng;
  readonly zoomEnabled?: boolean;
  readonly scrollEnabled?: boolean;
}

/** A map that comes as a web page, which can reach nothing of the app. It fills its parent. */
export interface MapPageProps {
  readonly html: string;
  readonly label: string;
}

export type Address = Readonly<Partial<Record<'street' | 'city' | 'state' | 'country', string>>>;

export type ReverseGeoDecoding = (latitude: string, longitude: string) => Promise<Address>;
