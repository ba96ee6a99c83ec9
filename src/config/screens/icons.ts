import crh from '@/assets/crh/logo.png';
import pvo from '@/assets/pvo/logo.png';
import avatar from '@/assets/ulo/avatar.png';
import ulo from '@/assets/ulo/logo.png';

// Names of line icons.
export const TAB_ICONS = {
  family: 'family',
  files: 'files',
  photos: 'photos',
  album: 'albums',
  shared: 'share',
} as const;
export const ACTION_BUTTON_IMAGE = 'add';
export const SELECT_MODE_FOOTER_ICONS = {
  addToAlbum: 'add-to-album',
  delete: 'delete',
  getLink: 'link',
  more: 'more',
  move: 'move',
  postToFamily: 'post-to-family',
  rename: 'rename',
  saveToCamera: 'save',
  shareGeneric: 'share',
  sharePhotoVideo: 'share-photos',
} as const;

// Their colours on a light theme and on the dark one.
export const iconColorBlack = 'black';
export const iconColorWhite = 'white';

/** For a person without a picture. */
export const USER_PIC_PLACEHOLDER = avatar;

export const logoImage = { ulo, crh, pvo } as const;
