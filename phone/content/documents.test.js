import { act, render, screen, waitFor } from '@testing-library/react-native';
import { createElement } from 'react';
import { files } from '@/platform/files';
import { MapPage, MapView, reverseGeoDecoding } from '@/platform/map';
import { PdfView } from '@/platform/pdf';
import { FileSystemDownloadTask } from '../../node_modules/expo-file-system/mocks/FileSystem';

const find = (type) => waitFor(() => screen.UNSAFE_getByType(type), { timeout: 60_000 });

const start = jest.spyOn(FileSystemDownloadTask.prototype, 'start');

function mountPdf(reply) {
  start.mockReset().mockImplementation(reply);
  const told = { onProgress: jest.fn(), onLoad: jest.fn(), onFailure: jest.fn() };
  const element = (props) =>
    createElement(PdfView, { uri: 'https://box.test/content', password: '', attempt: 0, ...told, ...props });
  const { rerender, unmount } = render(element());
  return { told, unmount, change: (props) => rerender(element(props)) };
}

test.each([
  ['gone', 'HTTP 404'],
  ['download', 'server returned HTTP 500'],
  ['download', 'No route to https://box.test/content?password'],
])('a PDF that does not arrive is told as "%s"', async (kind, words) => {
  const { told } = mountPdf(() => Promise.reject(new Error(`Unable to download a file: ${words}`)));
  await waitFor(() => expect(told.onFailure.mock.calls).toEqual([[kind]]));
});

test('a PDF is fetched once for all passwords, and its copy goes with the reader', async () => {
  const { told, change, unmount } = mountPdf(async function (_, file) {
    this.emit('progress', { bytesWritten: 1, totalBytes: 4 });
    file.write('%PDF');
    return file.uri;
  });
  const say = async (message) => {
    const { props } = await find('RNPDFPdfView');
    act(() => props.onChange({ nativeEvent: { message } }));
    return props;
  };
  await say('error|Password required or incorrect password.');
  change({ password: 'lilac', attempt: 1 });
  await say('error|Load pdf failed. path=/cache');
  const [[, { uri }], ...later] = start.mock.calls;
  const path = uri.slice('file://'.length);
  expect(await say('loadComplete|2|595|842')).toMatchObject({ password: 'lilac', path, enablePaging: true });
  expect([told.onProgress.mock.calls, told.onFailure.mock.calls.flat(), later]).toEqual([
    [[1], [4]],
    ['password', 'unreadable'],
    [],
  ]);
  expect(told.onLoad).toHaveBeenCalledTimes(1);

  expect(await files.exists(path)).toBe(true);
  unmount();
  await waitFor(async () => expect(await files.exists(path)).toBe(false));
});

test('a PDF that nobody waits for any more is no longer fetched', async () => {
  const cancel = jest.spyOn(FileSystemDownloadTask.prototype, 'cancel');
  const { told, unmount } = mountPdf(() => new Promise(() => {}));
  await waitFor(() => expect(start).toHaveBeenCalled());
  unmount();
  expect(cancel).toHaveBeenCalledTimes(1);
  expect(told.onFailure).not.toHaveBeenCalled();
});

test('a map marks its place, and a page shows in a web view', async () => {
  const latlng = { latitude: 57.6, longitude: 18.3 };
  render(createElement(MapView, { latlng }));
  expect((await find('Marker')).props.coordinate).toEqual(latlng);
  render(createElement(MapPage, { html: '<p>', label: 'Location' }));
  expect((await find('WebView')).props).toMatchObject({ source: { html: '<p>' }, androidLayerType: 'software' });
});

test('the geocoder gets numbers, and its region is the state', async () => {
  const { reverseGeocodeAsync } = require('expo-location/build/ExpoLocation');
  reverseGeocodeAsync.mockResolvedValueOnce([{ street: 'Strandgatan', city: null, region: 'Gotland' }]);
  expect(await reverseGeoDecoding('57.6', '18.3')).toEqual({ street: 'Strandgatan', state: 'Gotland' });
  expect(reverseGeocodeAsync).toHaveBeenCalledWith({ latitude: 57.6, longitude: 18.3 });
  expect(await reverseGeoDecoding('1', '1')).toEqual({});
});
