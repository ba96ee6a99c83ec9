// What the owner is asked before the box restarts, shuts down or is erased.
import { askAboutBox } from '@/components/prompts/deviceAlerts';
import { DEVICE_TYPE } from '@/config/constants';
import { DEFAULT_DEVICE_NAME, DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { navToSceneCb } from '@/navigation/nav';

const box = { productName: DEFAULT_PHYSICAL_DEVICE_NAME };

/** The models with two drives have a power button. The others are switched on by their plug. */
const WITH_POWER_BUTTON: readonly unknown[] = [DEVICE_TYPE.BRISKAL, DEVICE_TYPE.BRISKAL2];

export const askToRestart = (restart: () => void) =>
  askAboutBox({
    title: t('reboot-device', box),
    message: t('reboot-device-note', box),
    approveLabel: t('reboot'),
    action: restart,
  });

/** Asks twice, because nothing in the app can switch the box on again. */
export function askToShutDown(model: string | undefined, shutDown: () => void) {
  const hasButton = WITH_POWER_BUTTON.includes(model);
  const askAgain = () =>
    askAboutBox({
      title: t('shut-down-device-sure-title'),
      message: hasButton ? t('shut-down-device-sure-note-two') : t('shut-down-device-sure-note', box),
      approveLabel: t('shut-down-understand'),
      action: shutDown,
    });
  askAboutBox({
    title: t('shut-down-device-title', box),
    message: hasButton
      ? t('shut-down-device-note-two', { productName: DEFAULT_DEVICE_NAME })
      : t('shut-down-device-note', box),
    approveLabel: t('shut-down'),
    action: askAgain,
  });
}

export const askToErase = () =>
  askAboutBox({
    title: t('confirm-changes'),
    message: t('factory-reset-are-you-sure-note'),
    approveLabel: t('factory-reset-confirm'),
    action: navToSceneCb.verifyAction,
  });
