// The one place that pairs an operation of the app with the action it dispatches. A creator is named by its group and name.

import type { RootState } from '../state';
import type { REHYDRATE } from '../types/app/session';
import type { ActionRecord } from './action';
import { eula, pip, privacyStatement } from './app/agreements';
import { appTheme, eol, forceUpdate, remoteMessage, whatsNew } from './app/configuration';
import { network, telephony } from './app/connection';
import { error, localytics } from './app/diagnostics';
import { engagements, getDesktopApp } from './app/engagements';
import { nav } from './app/navigation';
import { request } from './app/requests';
import { onCreateAccount, resetPasswordAction, session } from './app/session';
import { settingsActions } from './app/settings';
import { ui } from './app/ui';
import { appsActions, appsActionsV2, sci } from './box/deviceApps';
import { attachmentStatus, firmware, userApproval } from './box/devices';
import { enterSecurityCodeAction, multiDevice, onBoarding } from './box/onboarding';
import { usb } from './box/usb';
import { albumShare, albums } from './content/albums';
import { changes } from './content/changes';
import { drafts } from './content/drafts';
import { familyTab, invite } from './content/family';
import { fileInfo, fileSystems, files, multiSort } from './content/files';
import { interactions } from './content/interactions';
import { notifications, onesignal } from './content/notifications';
import { search } from './content/search';
import { sharedAlbum, sharedByMe, sharedWithMe, shareTab } from './content/shareTab';
import { contactsSuggestions, peopleWithAccess, privateShare } from './content/sharing';
import { media } from './content/timeline';
import {
  autoBackupNotification,
  autoBackupTips,
  backupActions,
  cirrovaExtension,
  dd,
  imagePicker,
  importItems,
  selectUploadFolder,
  uploads,
} from './content/uploads';
import { chromecast, detailView, videoPlayer } from './content/viewer';

export const actions = {
  albums,
  albumShare,
  appsActions,
  appsActionsV2,
  appTheme,
  attachmentStatus,
  autoBackupNotification,
  autoBackupTips,
  backupActions,
  changes,
  chromecast,
  cirrovaExtension,
  contactsSuggestions,
  dd,
  detailView,
  drafts,
  engagements,
  enterSecurityCodeAction,
  eol,
  error,
  eula,
  familyTab,
  fileInfo,
  files,
  fileSystems,
  firmware,
  forceUpdate,
  getDesktopApp,
  imagePicker,
  importItems,
  interactions,
  invite,
  localytics,
  media,
  multiDevice,
  multiSort,
  nav,
  network,
  notifications,
  onBoarding,
  onCreateAccount,
  onesignal,
  peopleWithAccess,
  pip,
  privacyStatement,
  privateShare,
  remoteMessage,
  request,
  resetPasswordAction,
  sci,
  search,
  selectUploadFolder,
  session,
  settingsActions,
  sharedAlbum,
  sharedByMe,
  sharedWithMe,
  shareTab,
  telephony,
  ui,
  uploads,
  usb,
  userApproval,
  videoPlayer,
  whatsNew,
};

type Groups = typeof actions;
type Creator = { [Group in keyof Groups]: Groups[Group][keyof Groups[Group]] }[keyof Groups];
type Built = Creator extends infer C ? (C extends (...args: never[]) => infer Record ? Record : never) : never;
/** Made once, so that the compiler need not search all records for every type that is asked for. */
type ByType = { [Record in Built as Record['type']]: Record };

/** The action of a type as its creators build it, or as `Payloads` tells; of any other the payload is not known. */
export type ActionOf<Type extends string> = Type extends keyof Payloads
  ? ActionRecord<Type, Payloads[Type]>
  : Type extends keyof ByType
    ? ByType[Type]
    : ActionRecord<Type>;

/** What the actions without a creator carry; their senders put them together. */
export interface Payloads {
  /** The whole state once the stored slices are back and every watcher runs. */
  [REHYDRATE.DONE]: RootState;
}
