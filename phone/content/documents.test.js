/*
 * Renders the PDF, map and page views and checks what reaches the native components and what the
 * callbacks are told. A PDF is first downloaded to a file, then shown from its path by the native
 * view, whose messages come back through onChange. The spy on the download's start is shared by
 * the PDF tests, which queue one-time behaviour on it. The last test covers the geocoder.
 */
import { act, render, screen, waitFor } from '@testing-library/react-native';
import { createElement } from 'react';
import WebView from 'react-native-webview';
import { files } from '@/platform/files';
import { HtmlView } from '@/platform/html-view';
import { MapPage, MapView, reverseGeoDecoding } from '@/platform/map';
import { PdfView } from '@/platform/pdf';
import { FileSystemDownloadTask } from '../../node_modules/expo-file-system/mocks/FileSystem';

const start = jest.spyOn(FileSystemDownloadTask.prototype, 'start');
/**
 * The views appear only after asynchronous work. getByType throws until then, and waitFor tries
 * again for up to a minute.
 */
const find = (type) => waitFor(() => screen.UNSAFE_getByType(type), { timeout: 60_000 });

function mountPdf() {
  const told = { onProgress: jest.fn(), onLoad: jest.fn(), onFailure: jest.fn() };
  // Each render begins from the defaults again, so change replaces earlier overrides and does not
  // add to them. The callbacks stay the same mocks throughout.
  const element = (props) =>
    createElement(PdfView, { uri: 'https://box.test/content', password: '', attempt: 0, ...told, ...props });
  const { rerender, unmount } = render(element());
  return { told, unmount, change: (props) => rerender(element(props)) };
}

// Only a 404 counts as gone. The third message has "password" in its address and must still be
// told as a failed download, not as a wrong password.
test.each([
  ['gone', 'HTTP 404'],
  ['download', 'HTTP 500'],
  ['download', 'No route to https://box.test/content?password'],
  // A box that has fallen silent, after a minute.
  ['download', 'timeout'],
])('a PDF that does not arrive is told as "%s": %s', async (kind, words) => {
  start.mockRejectedValueOnce(new Error(`Unable to download a file: ${words}`));
  const { told } = mountPdf();
  await waitFor(() => expect(told.onFailure.mock.calls).toEqual([[kind]]));
});

test('a PDF is fetched once for all passwords, and its copy goes with the reader', async () => {
  // The count is cleared because the tests before have used the same spy. The stub is no arrow
  // function, as `this` is the task that emits the progress.
  start.mockClear().mockImplementationOnce(async function (_url, file) {
    this.emit('progress', { bytesWritten: 512, totalBytes: 1024 });
    file.write('%PDF');
  });
  const { told, change, unmount } = mountPdf();
  // The native view is looked up anew for each message, since a render may have given it other
  // props. The props returned are those it had when the message came.
  const say = async (message) => {
    const { props } = await find('RNPDFPdfView');
    act(() => props.onChange({ nativeEvent: { message } }));
    return props;
  };
  await say('error|Password required or incorrect password.');
  change({ password: 'lilac', attempt: 1 });
  await say('error|Load pdf failed. path=/cache');
  const { path, ...shown } = await say('loadComplete|2|595|842');
  expect(shown).toMatchObject({ password: 'lilac', enablePaging: true });
  // The second attempt with a password leaves the count of downloads at one: the file that was
  // fetched is opened again. Progress is told as the bytes written, 512, without the total.
  expect([told.onProgress.mock.calls, told.onFailure.mock.calls.flat(), start.mock.calls.length]).toEqual([
    [[512]],
    ['password', 'unreadable'],
    1,
  ]);
  expect(told.onLoad).toHaveBeenCalledTimes(1);

  expect(await files.read(path)).toBe('%PDF');
  unmount();
  // The file is removed asynchronously after the unmount, so its absence has to be waited for.
  await waitFor(async () => expect(await files.exists(path)).toBe(false));
});

test('a PDF that was open when the phone ended the app does not outlive the session', async () => {
  start.mockImplementationOnce(async (_url, file) => file.write('%PDF'));
  mountPdf();
  const { path } = (await find('RNPDFPdfView')).props;
  expect(await files.exists(path)).toBe(true);
  // The view is still mounted here, so it is removeCopies that takes the file away, not the
  // reader's own tidying.
  await require('@/features/files/copies/openIn').removeCopies();
  expect(await files.exists(path)).toBe(false);
});

test('a PDF that is left while it loads is fetched no further', async () => {
  // A promise that never settles keeps the download under way when the view is unmounted.
  start.mockReturnValueOnce(new Promise(() => {}));
  const cancel = jest.spyOn(FileSystemDownloadTask.prototype, 'cancel');
  const { told, unmount } = mountPdf();
  unmount();
  await waitFor(() => expect(cancel).toHaveBeenCalledTimes(1));
  expect(told.onFailure).not.toHaveBeenCalled();
});

test('a map marks its place, and a page shows in a web view', async () => {
  const latlng = { latitude: 57.6, longitude: 18.3 };
  render(createElement(MapView, { latlng }));
  expect((await find('Marker')).props.coordinate).toEqual(latlng);
  render(createElement(MapPage, { html: '<p>', label: 'Location' }));
  expect((await find('WebView')).props).toMatchObject({ source: { html: '<p>' }, androidLayerType: 'software' });
});

test('a phone without a web view, whose system would end the app that makes one, shows no page', async () => {
  WebView.isFileUploadSupported.mockResolvedValueOnce(false);
  render(createElement(HtmlView, { html: '<p>', label: 'Promotion' }));
  await waitFor(() => expect(WebView.isFileUploadSupported).toHaveBeenCalled(), { timeout: 60_000 });
  // The question has been asked by now, but its answer arrives later. Without this turn of the
  // loop the missing web view would prove nothing.
  await act(() => new Promise(setImmediate));
  expect(screen.UNSAFE_queryByType('WebView')).toBeNull();
});

test('the geocoder gets numbers, and its region is the state', async () => {
  const { reverseGeocodeAsync } = require('expo-location/build/ExpoLocation');
  reverseGeocodeAsync.mockResolvedValueOnce([{ street: 'Strandgatan', city: null, region: 'Gotland' }]);
  // A city of null is left out of the result, and the region comes back as the state.
  expect(await reverseGeoDecoding('57.6', '18.3')).toEqual({ street: 'Strandgatan', state: 'Gotland' });
  expect(reverseGeocodeAsync).toHaveBeenCalledWith({ latitude: 57.6, longitude: 18.3 });
  expect(await reverseGeoDecoding('1', '1')).toEqual({});
});
