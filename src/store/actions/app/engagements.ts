/*
 * Builds the actions for the dialogs that draw attention to a feature, and for sending the desktop
 * app. A dialog is named by its `msgid`, so opening, mounting and closing can be matched to each
 * other.
 */
import type { Engagement } from '../../state/app/engagements';
import { ENGAGEMENTS, GET_DESKTOP_APP } from '../../types/app/engagements';
import { action } from '../action';

interface EngagementDialog {
  readonly msgid: Engagement;
}

export const engagements = {
  onEngagementClosed: (dialog: EngagementDialog) => action(ENGAGEMENTS.CLOSED, dialog),
  onEngagementOpened: (dialog: EngagementDialog) => action(ENGAGEMENTS.OPENED, dialog),
  // The flag is wrapped as `payload.status`, unlike `onShowInstallSprocket`, whose payload is the
  // flag itself.
  onHelpPageEngagementOpened: (status: boolean) => action(ENGAGEMENTS.HELP_PAGE_ENGAGEMENT_OPENED, { status }),
  onMountEngagement: (dialog: EngagementDialog) => action(ENGAGEMENTS.DIALOG_MOUNTED, dialog),
  onTriggerCoolDownTime: () => action(ENGAGEMENTS.TRIGGER_COOLDOWN_TIME),
  onShowSprocketGuide: () => action(ENGAGEMENTS.SHOW_SPROCKET_GUIDE),
  onShowInstallSprocket: (isDue: boolean) => action(ENGAGEMENTS.SHOW_INSTALL_SPROCKET_APP, isDue),
};

export const getDesktopApp = {
  onSend: () => action(GET_DESKTOP_APP.ON_SEND),
};
