/*
 * Turns the selected photos and the list they stand in into the rows of a share sheet. The ids are
 * read when the rows are built, so a sheet keeps to the files it was given. Sending a link or a
 * copy and posting dispatch first and then end select mode through the host.
 */
import type { SheetEntry } from '@/components/prompts/menus';
import { withPhotoPermission } from '@/components/prompts/permissionSteps';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import type { ActionRecord } from '@/store/actions/action';
import { ui } from '@/store/actions/app/ui';
import { familyTab } from '@/store/actions/content/family';
import { getAppThemeEnabled } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';

/** The list in which the photos were selected. */
export interface SelectionHost {
  /** Where the person comes back to after posting. */
  readonly scene: 'mediaView' | 'filesByGroupListView';
  readonly postSource: Parameters<typeof familyTab.onPostToFamily>[0];
  readonly leaveSelectMode: () => void;
}

/** The ways of sharing a selection. Deleting its links needs a question first, which the caller asks. */
export function shareEntries(
  files: readonly FileRecord[],
  host: SelectionHost,
  askToDeleteLinks: () => void,
): SheetEntry[] {
  const { dispatch } = store;
  const ids = files.map(({ id }) => id);
  const only = files.length === 1 ? files[0] : undefined;
  const isOfGroup = host.scene === 'filesByGroupListView';

  // The press is built together with the rows, but nothing is dispatched until the returned
  // function runs.
  const sendLink = (press: ActionRecord) => () => {
    dispatch(press);
    host.leaveSelectMode();
  };
  const post = () => {
    dispatch(familyTab.onPostToFamily(host.postSource, ids));
    host.leaveSelectMode();
    navToScene(host.scene);
  };
  const sendCopy = ({ id, mimeType }: FileRecord) => {
    // Outside a group's list the flag is left undefined instead of false.
    dispatch(ui.onOpenLinkPressed(id, mimeType, false, { isSendCopy: true, isGroupFile: isOfGroup || undefined }));
    host.leaveSelectMode();
  };

  return [
    {
      text: t('holiday-theme.send-link'),
      condition: !isOfGroup && getAppThemeEnabled(store.getState()),
      action: sendLink(ui.onGetLinkPressed(ids, '', '', { appTheme: true })),
    },
    { text: t('send-link'), action: sendLink(ui.onGetLinkPressed(ids)) },
    { text: t('delete-share-link'), condition: files.some((file) => file.publiclyShared), action: askToDeleteLinks },
    { text: t('family-tab.post-to-kinfold'), condition: IS_ULO, action: post },
    {
      text: t('send-copy'),
      condition: !!only,
      // The condition above does not narrow the type, so `only` is tested again. Select mode ends
      // in `sendCopy`, thus after the permission is granted and not at the press.
      action: () => only && withPhotoPermission({ onGranted: () => sendCopy(only) }),
    },
  ];
}
