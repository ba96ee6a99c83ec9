import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { withStore } from '@/components/testing/withStore';
import { ShareTabThumbnails } from './ShareTabThumbnails';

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
