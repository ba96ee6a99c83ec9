import { ActionButton } from '@/components/button/ActionButton';
import { openURL } from '@/components/links/openURL';
import { showAlert } from '@/components/prompts/showAlert';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { ACTION_BUTTON_IMAGE, LOCALYTICS_EVENT_TYPE as EVENT, FS_ROOT } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { tagEvent } from '../list/host';

/** The network shares of the box are listed, and no folder. */
export const getIsFileSystemsRoot = (state: RootState) =>
  select.getIsRoot(state) && select.getSelectedFolder(state) === FS_ROOT;

const TAKING_THE_SCREEN = [
  select.getSelectModeVisible,
  select.getCreateFolderSelected,
  select.getSearchActiveState,
  select.getPrepareToExport,
  select.getConnectionTrouble,
];

export function getHasAddButton(state: RootState): boolean {
  if (TAKING_THE_SCREEN.some((holds) => holds(state))) return false;
  return getIsFileSystemsRoot(state) ? !!select.getDeviceOwnerAccess(state) : select.getIsCurrentFolderPermWrite(state);
}

/** Shares are made on the box's own web page, which answers only in its own network. */
function addShare() {
  const state = store.getState();
  const address = select.getSelectedDeviceURL(state);
  const localAddresses = [select.getSelectedDeviceInternalUrl(state), select.getSelectedDeviceInternalDNSName(state)];
  const tag = (LAN: 'yes' | 'no') =>
    tagEvent(EVENT.configure_device, { Device: `${select.getCurrentDeviceObject(state).type ?? 'N/A'}`, LAN });

  if (address && localAddresses.includes(address)) {
    showAlert({
      title: t('nas-configuration-title'),
      message: t('nas-configuration-description'),
      cancelButtonLabel: t('nevermind'),
      approveLabel: t('proceed'),
      action() {
        tag('yes');
        openURL(`http://${select.getSelectedDeviceLocalIpAddress(state)}`);
      },
    });
    return;
  }
  tag('no');
  showAlert({
    title: t('not-local-title'),
    message: t('not-local-description'),
    approveLabel: t('got-it'),
    noCancelButton: true,
  });
}

/** Adds something to the folder on show, or a network share to the box. */
export function AddButton({
  isCollapsed,
  listsShares,
}: {
  readonly isCollapsed: boolean;
  readonly listsShares?: boolean;
}) {
  const shareText = listsShares && t('add-share');
  return (
    <ActionButton
      src={ACTION_BUTTON_IMAGE}
      text={shareText || t('add-something')}
      accessibilityLabel={shareText || t('file-explorer-action-button')}
      testID="file-explorer-action-button"
      isCollapsed={IS_ULO || isCollapsed}
      onPress={listsShares ? addShare : () => showOverflowSheet('actionSheet')}
    />
  );
}
