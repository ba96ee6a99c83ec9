import { runSaga } from 'redux-saga';
import { expect, test, vi } from 'vitest';
import { initialState } from '@/store/state';
import * as tell from './analytics';

const { sent } = vi.hoisted(() => ({ sent: vi.fn() }));
vi.mock('@/store/analytics/localyticsTagEvent', () => ({
  *localyticsTagEvent(...event: unknown[]) {
    yield sent(...event);
  },
}));

function eventOf(send: tell.Sender, payload: tell.Told, accepted = true) {
  sent.mockClear();
  const state = { ...initialState, settings: { pip: { accepted } } };
  runSaga({ getState: () => state }, send, { payload });
  return sent.mock.calls[0];
}

const files = ['image/jpeg', 'video/mp4'].map((mimeType) => ({ id: mimeType, name: '', mimeType }));
const post = { files, count: 4, commentsCount: 2, minTime: 'min', maxTime: 'max' };
const photo = { image: { date: 'taken' }, source: 'fileSlider', pathForSliderItem: 'fileExplorer' };

// biome-ignore format: one case to a line.
test.each<[string, tell.Sender, tell.Told, object]>([
  ['Comment Added', tell.sendCommentAddedLocalitycs, { itemInfo: post, source: 'activity' }, { source: 'Kinfold', numberOfFiles: '4', numberOfComments: '3', photosAndVideos: 'YES', oldestFile: 'max' }],
  ['Comment Added', tell.sendSharedCommentAddedLocalitycs, { itemInfo: post }, { source: 'Shared', numberOfComments: '2', photos: 'NO' }],
  ['Like Added', tell.sendCreateFileGroupReactionLocalitycs, { info: post, path: 'albumPage' }, { source: 'Albums', 'Number of likes': '1', 'Number of files': '2' }],
  ['Like Removed', tell.sendDeleteFileGroupReactionLocalitycs, { info: post }, { 'Number of likes': '0', 'Created time': '' }],
  ['Comment Deleted', tell.sendDeleteCommentLocalitycs, { info: photo }, { source: 'Files & Folders', 'Number of comments': '0', 'Created date': 'taken' }],
  ['Description added photo', tell.sendFileDescriptionLocalitycs, { file: photo, source: 'mediaView' }, { source: 'Photos', 'Created Date': 'taken' }],
])('%s tells of its item (%#)', (name, send, payload, attributes) => {
  expect(eventOf(send, payload)).toEqual([name, expect.objectContaining(attributes)]);
  expect(eventOf(send, payload, false)).toBeUndefined();
});
