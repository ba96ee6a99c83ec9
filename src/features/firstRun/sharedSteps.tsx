// What both first runs have in common: how they move from step to step, and how they ask for permissions.
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { goToSettings } from '@/components/prompts/permissionSteps';
import { isAndroidSdk33OrAbove, isAndroidSdk34OrAbove, isIOS } from '@/config/checks';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { noteQuestion, requestNotifications } from '@/features/notifications/permission';
import { t } from '@/i18n/t';
import { onAppStateChange } from '@/platform/app-state';
import { permissions } from '@/platform/permissions';
import type { PermissionStatus } from '@/platform/permissions/types';
import { store } from '@/store/access';
import { onBoarding } from '@/store/actions/box/onboarding';
import { backupActions } from '@/store/actions/content/uploads';
import { getAutoBackupSettings, getUserId } from '@/store/selectors';
import { Drawing, Step } from './Step';

export const product = { productName: DEFAULT_DEVICE_NAME };

/** Holds the step on show. `follow` takes a move that has to ask the phone first, and that yields the next step, if any. */
export function useSteps<Name extends string>(first: Name) {
  const [step, show] = useState(first);
  const isMoving = useRef(false);

  async function follow(move: () => Promise<Name | undefined>) {
    if (isMoving.current) return;
    isMoving.current = true;
    // When the phone fails to answer, the step stays and its button can be pressed again.
    const next = await move().catch(() => undefined);
    isMoving.current = false;
    if (next) show(next);
  }

  return { step, show, follow };
}

/** Lets the end of a flow act once, and not at all when its screen has gone, as it does at a sign-out. */
export function useOnce() {
  const mayAct = useRef(false);
  useEffect(() => {
    mayAct.current = true;
    return () => {
      mayAct.current = false;
    };
  }, []);
  return (act: () => void) => {
    if (!mayAct.current) return;
    mayAct.current = false;
    act();
  };
}

/** The set-up is forgotten with it, or the next one would take the person for the owner of its box. */
export function markFinished() {
  store.dispatch(onBoarding.onFtueFinished(getUserId(store.getState())));
  store.dispatch(onBoarding.onClearOnboardingState());
}

/** The backup is on if the person has gone back, or has left an earlier run half-way, and may be on until it is known. */
export function refuseBackup() {
  if (getAutoBackupSettings(store.getState()) !== false) store.dispatch(backupActions.onAutoBackupSet(false));
}

export function useOnReturn(listener: () => unknown) {
  const tell = useEffectEvent(listener);
  useEffect(() => onAppStateChange((state) => state === 'active' && tell()), []);
}

/** Only Android asks about notifications here, and only while the person has not answered. */
export async function notificationOrStart() {
  if (!isAndroidSdk33OrAbove) return 'start';
  const status = await permissions.check('notification').catch(() => 'denied');
  return status === 'authorized' || status === 'denied' ? 'start' : 'notification';
}

export async function askForNotifications() {
  if ((await permissions.check('notification')) === 'undetermined') {
    await requestNotifications();
    // Else the next start would bring up what they have just refused.
    store.dispatch(noteQuestion());
  }
  return 'start' as const;
}

/** With only some photos in sight, "backed up" would not be true. */
const forAllPhotos = async (status: PermissionStatus) =>
  status === 'authorized' && !(await permissions.seesAllPhotos()) ? 'denied' : status;

/** Goes on with `onGranted` once all photos may be read. Otherwise it yields the step that helps, if there is one. */
export function photoSteps<Name>(onGranted: () => Promise<Name>) {
  const check = () => permissions.check('photo').then(forAllPhotos);
  return {
    begin: async () => ((await check()) === 'authorized' ? onGranted() : ('photoAccess' as const)),
    async ask() {
      const status = await check();
      const answer = status === 'undetermined' ? await permissions.request('photo').then(forAllPhotos) : status;
      if (answer === 'authorized') return onGranted();
      return status === 'undetermined' && answer === 'restricted' ? undefined : ('needsPhotoAccess' as const);
    },
    checkAgain: async () => ((await check()) === 'authorized' ? onGranted() : undefined),
  };
}

export const NotificationStep = ({ onContinue }: { readonly onContinue: () => void }) => (
  <Step
    title={t('ftue.notification-permission-title', product)}
    paragraphs={[t('ftue.notification-permission-text-1', product), t('ftue.notification-permission-text-2')]}
    picture={<Drawing isKept name="notifications" />}
    main={{ text: t('ftue.continue'), testID: 'link-to-continue-2', onPress: onContinue }}
  />
);

const ON_ANDROID = isAndroidSdk34OrAbove ? 'android-sdk-34' : 'android';

interface NeedsPhotoAccessProps {
  /** Is told of each return from the phone's settings, which are the only way on. */
  readonly onReturn: () => void;
  /** Leads to the page on which the backup can be refused. */
  readonly onBack: () => void;
}

export function NeedsPhotoAccessStep({ onReturn, onBack }: NeedsPhotoAccessProps) {
  useOnReturn(onReturn);
  return (
    <Step
      title={t('ftue.need-photo-access-header', product)}
      paragraphs={[t(`ftue.need-photo-access-text-${isIOS ? 'ios' : ON_ANDROID}`, product)]}
      picture={<Drawing name="photosLocked" />}
      onBack={onBack}
      main={{ text: t('ftue.settings'), testID: 'link-to-settings-1', onPress: goToSettings }}
    />
  );
}
