// Descriptions, comments and reactions show at once, and are taken back when the box refuses them.
import { PATH } from '@/config/constants';
import * as talk from '@/features/interactions/talk';
import type { AlbumsState } from '@/store/state/content/albums';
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

/** A photo may lie in several albums, and is liked and commented on in each by itself. */
const applyInOpenAlbum: talk.Apply<AlbumsState> = (state, item, change) =>
  item.fileId && item.groupId !== state.selectedAlbumId ? state : apply(state, item, change);

export const talkRules = [...talk.descriptionRules(apply), ...talk.conversationRules(applyInOpenAlbum, PATH.albums)];
