/*
 * Turns one flag, `isEmpty`, into the text, the icon and the action of a single button, so that
 * the three change together. Both actions check the current scene when tapped and do nothing if
 * the user has already moved elsewhere.
 */
import { ActionButton } from '@/components/button/ActionButton';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getCurrentScene, refresh } from '@/navigation/nav';

interface Props {
  readonly isVisible: boolean;
  readonly isEmpty: boolean;
  readonly isCollapsed?: boolean;
  readonly onSelectMode: () => void;
}

/** Floats over a list of photos: it offers to select some, or to add the first ones. */
export function MediaTabActionButton({ isVisible, isEmpty, isCollapsed, onSelectMode }: Props) {
  if (!isVisible) return null;
  const add = () => {
    if (getCurrentScene() === 'mediaView') showOverflowSheet('actionSheet');
  };
  const select = () => {
    if (!['mediaView', 'filesByGroupListView'].includes(getCurrentScene())) return;
    // The mode is switched on before the scene is refreshed, so the refresh comes when select mode
    // has already been requested.
    onSelectMode();
    refresh();
  };
  const text = t(isEmpty ? 'media-view-add-photos' : 'edit-and-organize');
  return (
    <ActionButton
      text={text}
      accessibilityLabel={upperCase(text)}
      testID={t('media-view-action-button')}
      src={isEmpty ? 'add' : 'select'}
      isCollapsed={isCollapsed && !isEmpty}
      onPress={isEmpty ? add : select}
    />
  );
}
