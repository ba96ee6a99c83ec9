// What a person can do on the family's pages.

import { whenOnline } from '@/components/prompts/showAlert';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { INTERACTIONS_SOURCE, PATH } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { toggleReaction } from '@/features/interactions/toggleReaction';
import { t } from '@/i18n/t';
import { close, getCurrentScene, navToScene } from '@/navigation/nav';
import { outdatePeople } from '@/net/people';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { getFamilyTabErrored, getFamilyTabPageToken, getIsOffline, getPostUploadsCount } from '@/store/selectors';
import type { FileRecord, PostRecord } from '@/store/state/content/records';
import { getIsLoadingPage } from './selectors';

const { familyTab, importItems, interactions } = actions;

export const isFeedOnShow = () => getCurrentScene(true) === sceneKeys.activity;

export function refreshFeed() {
  const uploadsCount = getPostUploadsCount(store.getState());
  store.dispatch(familyTab.onRefreshFamilyTab({ isManualRefresh: true, uploadsCount }));
}

/** Whoever asks for it wants to see people as they are now, too. */
export function pullFeed() {
  outdatePeople();
  refreshFeed();
}

/** The list asks at every step near its end, so a page that failed waits until the very end is reached again. */
export function askForNextPage() {
  const state = store.getState();
  const isWanted = getFamilyTabPageToken(state) !== '' && !getFamilyTabErrored(state);
  if (isWanted && !getIsLoadingPage(state) && isFeedOnShow()) retryPage();
}

export function retryPage() {
  if (!getIsOffline(store.getState())) store.dispatch(familyTab.onScrollThresholdReachedFamily());
}

/** Of a feed that has no further page it was a refresh that has failed. */
export function retry() {
  if (getFamilyTabPageToken(store.getState()) !== '') retryPage();
  else store.dispatch(familyTab.onRefreshFamilyTab({ isManualRefresh: false }));
}

export const startPost = () => store.dispatch(importItems.onShowChooseImportSource({ isImportAndCreatePost: true }));

export const openInvite = () =>
  whenOnline(() => navToScene(sceneKeys.familyTabInvite), `offline-alert-invite-member-text.${PROJECT_TYPE}`);

export function openFile(postId: string, { id, mimeType }: FileRecord) {
  if (!isFeedOnShow()) return;
  const mediaType = t(mimeType?.startsWith('video') ? 'mediaType.video' : 'mediaType.image');
  const item = { fileGroupID: postId, fileID: id, sceneName: sceneKeys.activity, mediaType };
  store.dispatch(interactions.onInteractionsViewVisibility(null, item));
  store.dispatch(familyTab.onOpenFamilyPost(postId, id));
}

export function openTalk(fileGroupID: string, isFromCommentBtn: boolean) {
  const item = { fileGroupID, sceneName: sceneKeys.activity, mediaType: t('mediaType.post'), isFromCommentBtn };
  store.dispatch(interactions.onInteractionsViewVisibility(true, item));
}

export const closeTalk = (fileGroupID: string) =>
  store.dispatch(interactions.onInteractionsViewVisibility(false, { fileGroupID, sceneName: sceneKeys.activity }));

export const describe = (post: PostRecord, text: string) =>
  store.dispatch(interactions.onSetFileGroupDescription(post.id, text, post, INTERACTIONS_SOURCE.FAB));

export const react = (post: PostRecord, name: string) => toggleReaction({ item: post, path: PATH.familyPosts }, name);

export function showPostMenu(postId: string) {
  const onConfirm = () => {
    close(sceneKeys.removeMemoryModal);
    store.dispatch(familyTab.onRemoveMemory(postId));
  };
  const ask = () => navToScene(sceneKeys.removeMemoryModal, { onConfirm });
  const entries = [{ text: t('family-tab.remove-memory'), action: ask }];
  whenOnline(() => showOverflowSheet('familyTab', entries), 'offline-alert-reaction-press-text');
}
