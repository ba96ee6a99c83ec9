import { render, renderHook, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { thumbnailSource } from '@/components/pictures/thumbnailSource';
import { withStore } from '@/components/testing/withStore';
import { ShareTabThumbnails, useAddressesBeside } from './ShareTabThumbnails';

vi.mock('@/components/pictures/MediaFileThumbnails', () => ({
  MediaFileThumbnails: ({ file }: { file: { name: string } }) => <p>{file.name}</p>,
}));

test.each([
  ['another item with the same tag', { id: 'b', eTag: '1' }, 'second'],
  ['another content', { id: 'a', eTag: '2' }, 'second'],
  ['the same content', { id: 'a', eTag: '1' }, 'first'],
])('given %s, %j, it shows the %s picture', (_, next, shown) => {
  const { store } = withStore(null);
  const thumbnail = (file: { id: string; eTag: string; name: string }) => (
    <Provider store={store}>
      <ShareTabThumbnails file={file} of={{ network: { proxyURL: 'https://relay.example' } }} width={48} height={48} />
    </Provider>
  );
  const { rerender } = render(thumbnail({ id: 'a', eTag: '1', name: 'first' }));
  rerender(thumbnail({ ...next, name: 'second' }));
  expect(screen.getByRole('paragraph').textContent).toBe(shown);
});

test.each([
  [1080, '480h', 'size=480h'],
  [360, '480h', '/content$'],
  [360, '200c', 'size=200c'],
] as const)('a photo of %i px on another box is whole and sharp at %s', (previewSourceHeight, size, address) => {
  const { store } = withStore(null);
  const { result } = renderHook(() => useAddressesBeside({ network: { proxyURL: 'https://relay.example' } }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const file = { id: 'a', mimeType: 'image/jpeg', image: { previewSourceHeight } };
  const source = thumbnailSource(file, { ...result.current, size, tempSizeMax: 50, isV3Thumbnails: true });
  expect(source?.uri).toMatch(new RegExp(`^https://relay.example/.*${address}`));
});
