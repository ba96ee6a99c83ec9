import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import type { IconName } from '@/components/icons/Icon';
import { FooterToolbar, FooterToolbarButton } from '@/components/toolbar/FooterToolbar';
import { SELECT_MODE_FOOTER_ICONS as ICONS } from '@/config/constants';
import { type TextKey, t } from '@/i18n/t';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { getCanSaveToCameraRoll, SAVE_TEXT } from '../copies/offers';
import { getFirstSelected, pressFooterButton } from './commands';
import type { AskToDelete } from './confirmations';
import type { MenuHost } from './menuHost';
import type { FooterButton } from './menus';

const BUTTONS: Readonly<Record<FooterButton, readonly [key: string, icon: IconName, text: TextKey]>> = {
  sharePhotoVideo: ['share', ICONS.sharePhotoVideo, 'share'],
  shareGeneric: ['share', ICONS.shareGeneric, 'share'],
  addToAlbum: ['album-add-to-existing', ICONS.addToAlbum, 'album-add-to-existing'],
  deleteSelected: ['delete', ICONS.delete, 'delete'],
  more: ['more', ICONS.more, 'more'],
  moveSelected: ['move', ICONS.move, 'move'],
  renameSelected: ['rename', ICONS.rename, 'rename'],
  saveToCamera: ['save', ICONS.saveToCamera, SAVE_TEXT],
  openIn: ['openIn', ICONS.shareGeneric, 'open-in'],
};

/** False until the phone has said yes to this very item. */
function useIsSavable(item?: FileRecord) {
  const [savable, setSavable] = useState<FileRecord>();
  useEffect(() => {
    if (item) getCanSaveToCameraRoll(item).then((canSave) => canSave && setSavable(item));
  }, [item]);
  return !!item && savable === item;
}

/** What can be done with the items that are selected in a list of files. */
export function SelectModeFooter({
  host,
  askToDelete,
  isReadingAll,
}: {
  readonly host: MenuHost;
  readonly askToDelete: AskToDelete;
  /** Some of what is selected is still to come. */
  readonly isReadingAll: boolean;
}) {
  // To look through thousands of files again with each page that arrives would hold up the app.
  const getFacts = (state: RootState) => (isReadingAll ? undefined : host.getSelectionFacts(state));
  const facts = useSelector(getFacts, shallowEqual);
  const isSavable = useIsSavable(useSelector((state: RootState) => getFirstSelected(state, host)));
  const names = facts ? host.menus.footerButtons({ ...facts, isSavable }) : [];
  const buttons = names.map((button) => {
    const [key, iconSrc, text] = BUTTONS[button];
    return { key, iconSrc, text: t(text), onPress: () => pressFooterButton(host, button, askToDelete) };
  });
  return <FooterToolbarWithButtons buttons={buttons} />;
}

interface ButtonRecord {
  readonly key: string;
  readonly text: string;
  readonly iconSrc: IconName;
  readonly onPress: () => void;
}

/** It takes its room below the list. Without buttons it is an empty bar, so that the list does not jump. */
export const FooterToolbarWithButtons = ({ buttons }: { readonly buttons: readonly ButtonRecord[] }) => (
  <FooterToolbar style={styles.footer}>
    {buttons.map(({ key, ...button }) => (
      <FooterToolbarButton key={key} testID={key} {...button} />
    ))}
  </FooterToolbar>
);

const styles = StyleSheet.create({ footer: { position: 'relative', minHeight: 74 } });
