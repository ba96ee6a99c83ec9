import { act, render, screen, waitFor } from '@testing-library/react-native';
import { createElement } from 'react';
import BlobUtil from 'react-native-blob-util';
import { MapPage, MapView, reverseGeoDecoding } from '@/platform/map';
import { PdfView } from '@/platform/pdf';

const find = (type) => waitFor(() => screen.UNSAFE_getByType(type), { timeout: 60_000 });

function mountPdf(reply) {
  const task = Object.assign(reply, { progress: jest.fn(), cancel: jest.fn() });
  BlobUtil.config.mockReset().mockReturnValue({ fetch: () => task });
  const told = { onProgress: jest.fn(), onLoad: jest.fn(), onFailure: jest.fn() };
  const element = (props) =>
    createElement(PdfView, { uri: 'https://box.test/content', password: '', attempt: 0, ...told, ...props });
  const { rerender, unmount } = render(element());
  return { task, told, unmount, change: (props) => rerender(element(props)) };
}

const answer = async (status) => ({ info: () => ({ status }) });

test.each([
  ['gone', () => answer(404)],
  ['download', () => answer(500)],
  ['download', () => Promise.reject(new Error('No route to https://box.test/content?password'))],
])('a PDF that does not arrive is told as "%s"', async (kind, reply) => {
  const { told } = mountPdf(reply());
  await waitFor(() => expect(told.onFailure.mock.calls).toEqual([[kind]]));
});

test('a PDF is fetched once for all passwords, and its copy goes with the reader', async () => {
  const { task, told, change, unmount } = mountPdf(answer(200));
  const say = async (message) => {
    const { props } = await find('RNPDFPdfView');
    act(() => props.onChange({ nativeEvent: { message } }));
    return props;
  };
  task.progress.mock.calls[0][1]('512', '1024');
  await say('error|Password required or incorrect password.');
  change({ password: 'lilac', attempt: 1 });
  await say('error|Load pdf failed. path=/cache');
  const [[{ path }], ...later] = BlobUtil.config.mock.calls;
  expect(await say('loadComplete|2|595|842')).toMatchObject({ password: 'lilac', path, enablePaging: true });
  expect([told.onProgress.mock.calls, told.onFailure.mock.calls.flat(), later]).toEqual([
    [[512]],
    ['password', 'unreadable'],
    [],
  ]);
  expect(told.onLoad).toHaveBeenCalledTimes(1);

  BlobUtil.fs.unlink.mockClear();
  unmount();
  await waitFor(() => expect(BlobUtil.fs.unlink).toHaveBeenCalledWith(path));
  expect(task.cancel).toHaveBeenCalled();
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
