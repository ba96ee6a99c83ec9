/*
 * Builds the HTML of a small map with a pin at its centre, as one string with the marker picture
 * inside it. The library and the tiles come from addresses in the build settings. Without two
 * finite numbers there is no page, and the caller gets undefined.
 */
import { buildConfig } from '@/config/build';

/** A pin whose tip is in the middle of its lower edge. */
const MARKER =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAEAAAABABAMAAABYR2ztAAAAMFBMVEVMaXHQAhrQARrQARrQARrQABrQAhrQAhrQAhv////rkp32zdL98/TYLEHYL0PYLkJFKgprAAAACHRSTlMA7Ys5sSLTX8IQylIAAAAJcEhZcwAACxMAAAsTAQCanBgAAAGESURBVEiJrZW/TsNADMadNk0ZEQgpI4ilIzAxMqGMsCBGBrp3ZCRtERZvEP7sMCBmpL4A6hvwBvAGbCgxSXy276JKeGrPn/Lzdz7fAfxvHByn+eWuN93fwSo29jz5jPKIc1sxqvOIUyt/1uYRxwYg5YJcQ/Z5HnFT5gfOBxDzEyFI3Dzihd+CaaSPKtwyYy04cgSHWjAzS/heLN/MIlJavCuKonim37lV43speDCq7LEPNJ/Y1ia+SPCkbSS09EKCe72XESuhKWKdCdZo6YMEj/TvehVB1IVIuoqMaenHa7PXtVFDa6snTDBA3Sx0TmX6t/i5WL6i0U1opq6N+WonKtICvk9Q++TBXUJjg4UYrSxcI8C5FNwIQRyeG1DTLUsAOb36EkpCu8AbarTSMipNlnHKBVsAYcbEEEAWJgBnWATgDJMALcMmQMuwCdDehZ73Aup+mI8B74e8hRXDSwBi+AlADD+BzpV6KZy4QrwN5UtGiFANUMBDGaOQh4qhT6sbQ9npX7/Gz7bseLYuAAAAAElFTkSuQmCC';

/** The page of a map around a place. The coordinates come out of a file and go into a script, so only numbers will do. */
export function generateMapBasedOnLatLong(latitude: number, longitude: number): string | undefined {
  // Number.isFinite converts nothing, so even the string '57.6' is refused, as are NaN and the
  // infinities. Zero passes.
  if (!Number.isFinite(latitude) || !Number.isFinite(longitude)) return undefined;
  const { MAP_LIBRARY_URL, MAP_TILES_URL } = buildConfig;
  // The library takes longitude before latitude, and the view works in the projected coordinates
  // of EPSG:3857, hence the transform. The marker stands before the script because getElementById
  // must find it, and JSON.stringify turns the tile address into a quoted script literal.
  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1.0">
<title>MapView</title>
<link rel="stylesheet" href="${MAP_LIBRARY_URL}/ol.css">
<script src="${MAP_LIBRARY_URL}/dist/ol.js"></script>
<style>html, body, #map { width: 100%; height: 100%; margin: 0; font: 12px sans-serif }</style>
</head>
<body>
<div id="map"></div>
<img id="marker" alt="" width="32" height="32" style="display: block" draggable="false" src="${MARKER}">
<script>
const center = ol.proj.transform([${longitude}, ${latitude}], 'EPSG:4326', 'EPSG:3857');
const element = document.getElementById('marker');
new ol.Map({
  target: 'map',
  layers: [new ol.layer.Tile({ source: new ol.source.OSM({ url: ${JSON.stringify(MAP_TILES_URL)} }) })],
  overlays: [new ol.Overlay({ element, position: center, positioning: 'bottom-center', stopEvent: false })],
  view: new ol.View({ center, zoom: 14 }),
});
</script>
</body>
</html>`;
}
