import { on, reducer } from '@/store/reducer';
import { media as initial, type MediaState } from '@/store/state/content/timeline';
import { MEDIA } from '@/store/types/content/timeline';

const ERRORED = [MEDIA.GET_MEDIA_ERRORED, MEDIA.GET_MEDIA_SCROLL_DOWN_ERRORED];

export const media = reducer<MediaState>(
  initial,
  on(MEDIA.GET_MEDIA_SUCCEEDED, (state, { payload: { files, pageToken } }) => ({
    ...state,
    files,
    pageToken,
    mediaErrored: false,
  })),
  on(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED, (state, { payload: { files, pageToken } }) => ({
    ...state,
    files: [...(state.files ?? []), ...files],
    pageToken,
    mediaErrored: false,
  })),
  on(ERRORED, (state) => ({ ...state, mediaErrored: true })),
);
