// Descriptions, comments and reactions show at once, and are taken back when the box refuses them.
import { PATH } from '@/config/constants';
import * as talk from '@/features/interactions/talk';
import type { AlbumsState } from '@/store/state/content/albums';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { withFields } from './list';

function changeAlbum(state: AlbumsState, id: string, change: talk.Change) {
  const album = state.allAlbums?.[id];
  return album ? withFields(state, id, change(album)) : state;
}

function changeFile(state: AlbumsState, fileId: string, change: talk.Change) {
  if (!state.selectedAlbumFiles.some(({ id }) => id === fileId)) return state;
  const files = state.selectedAlbumFiles.map((file) => (file.id === fileId ? { ...file, ...change(file) } : file));
  const changed = { ...state, selectedAlbumFiles: files };
  return state.allAlbums?.[state.selectedAlbumId]?.files
    ? withFields(changed, state.selectedAlbumId, { files })
    : changed;
}

const apply: talk.Apply<AlbumsState> = (state, { groupId, fileId }, change) =>
  fileId ? changeFile(state, fileId, change) : changeAlbum(state, groupId, change);

const rule = (talk.talkRule<AlbumsState>).bind(null, apply);

export const talkRules = [
  rule([INTERACTIONS.SET_FILE_GROUP_DESCRIPTION, INTERACTIONS.SET_FILE_DESCRIPTION], ({ description }) =>
    talk.describe(description),
  ),
  rule([INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_SUCCEEDED], ({ description }) => talk.confirmDescription(description)),
  rule(
    [INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_ERRORED, INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED],
    () => talk.restoreDescription,
  ),

  rule([INTERACTIONS.GET_COMMENTS_SUCCEEDED, INTERACTIONS.GET_LAST_COMMENTS_SUCCEEDED], (_, ...told) =>
    talk.countLoadedComments(...told),
  ),
  rule([INTERACTIONS.GET_REACTIONS_SUCCEEDED], (_, { payload }) => talk.showLoadedReactions(payload)),
  rule([INTERACTIONS.CREATE_COMMENT_SUCCEEDED, INTERACTIONS.DELETE_COMMENT_SUCCEEDED], (_, ...told) =>
    talk.countWrittenComment(...told),
  ),
  ...talk.reactionRules(apply, PATH.albums),
];
