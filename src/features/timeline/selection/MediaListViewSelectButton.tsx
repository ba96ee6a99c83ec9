import { ActionButton } from '@/components/button/ActionButton';
import { FAMILY_SHARE_SOURCE } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { setSelectMode } from '@/features/files/selectMode';
import { type TextKey, t } from '@/i18n/t';
import { navToScene, pop, popTo } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';

const { albums, familyTab, importItems, media } = actions;

type Ids = readonly string[];

function post(ids: Ids) {
  store.dispatch(familyTab.onPostToFamily(FAMILY_SHARE_SOURCE.FAB, ids));
  setSelectMode('photos', false);
  store.dispatch(familyTab.onAddMemoryOpened(false));
  popTo('activity');
}

function addToOpenAlbum(ids: Ids) {
  store.dispatch(albums.onAddFilesToAlbum(ids));
  store.dispatch(media.onAlbumAddPhotoMode());
  setSelectMode('photos', false);
  popTo('albumPage');
}

/** The album's page makes the album once it has a name. It is reached by way of these scenes. */
const createAlbum =
  (...way: 'albumsTab'[]) =>
  (ids: Ids) => {
    store.dispatch(albums.onSaveSelectedFiles(ids));
    setSelectMode('photos', false);
    pop();
    for (const scene of way) navToScene(scene);
    navToScene('albumPage');
  };

/** The page stays, with its selection, until a choice in the sheet closes it. */
const askWhereTo = (ids: Ids) => store.dispatch(importItems.onShowImportToSource({ items: ids }));

interface Target {
  readonly text: TextKey;
  readonly isNew?: boolean;
  readonly take: (ids: Ids) => void;
}

/** What the photos are picked for, by the scene from which the page was opened. */
const TARGETS: Readonly<Record<string, Target>> = {
  [sceneKeys.activity]: { text: 'family-tab.post-to-kinfold', isNew: true, take: post },
  [sceneKeys.albumsTab]: { text: 'album-create-new', isNew: true, take: createAlbum() },
  [sceneKeys.mediaView]: { text: 'album-create-new', isNew: true, take: createAlbum('albumsTab') },
  [sceneKeys.albumPage]: { text: 'album-add-photos', take: addToOpenAlbum },
  [sceneKeys.drawerOpen]: { text: 'add-button', take: askWhereTo },
};

const NO_TARGET: Target = { text: 'done', take() {} };

export function MediaListViewSelectButton({ sceneName, ids }: { readonly sceneName: string; readonly ids: Ids }) {
  const { text, isNew, take } = TARGETS[sceneName] ?? NO_TARGET;
  return (
    <ActionButton
      text={t(text)}
      accessibilityLabel={t(text)}
      testID="media-select-button"
      src={isNew ? 'add' : undefined}
      onPress={() => take(ids)}
    />
  );
}
