/*
 * Shows one page at a time of a guide through a firmware update, and moves on either by a press or
 * by a change in the store. Presses run handlers that log, switch the page or dispatch an action;
 * a store listener compares the facts before and after each change and lets the rules choose the
 * next page. Both ways end in the same function, which writes the position to a ref, for the
 * listener and the handlers, and the page to state, for drawing. The page table then turns the
 * current page and the handlers into the props of one common layout, except for the support page,
 * which has its own component.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { openURL } from '@/components/links/openURL';
import type { IllustrationName } from '@/components/list/Illustration';
import { UloSpinner } from '@/components/page/Spinner';
import { StepButton, StepDrawing, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { showAlert } from '@/components/prompts/showAlert';
import { HELP_FREE_SPACE_ON_DEVICE_LINK } from '@/config/constants';
import { DEFAULT_DEVICE_NAME as productName } from '@/config/products';
import { ContactSupport } from '@/features/attachment/pages/ContactSupport';
import { LightQuestion } from '@/features/attachment/pages/LightQuestion';
import { t } from '@/i18n/t';
import { sendFuhLogs } from '@/net/logs/records';
import { store } from '@/store/access';
import { firmware } from '@/store/actions/box/devices';
import { getIsShowFwUpdateHelper, getOtaDetailsSpinner } from '@/store/selectors';
import { getFacts, nextMove, type Position, type ScreenName } from './rules';

const { dispatch } = store;

/** What the buttons do. Each press is logged under its name, with the page on which it came. */
function createHandlers(currentScreen: () => ScreenName, show: (screen: ScreenName) => void) {
  // The page is read at the press, not when the handler is made, and logged before the action
  // runs. The other way round, a handler that switches the page would be logged under the page it
  // leads to.
  const logged = (operation: string, run: () => unknown) => (): void => {
    sendFuhLogs(operation, { currScreenName: currentScreen() });
    run();
  };
  const cancel = logged('onPressCancel', () => dispatch(firmware.onHideFirmwareUpgradeHelper()));
  // The spinner page is set before the dispatch, since the store listener may run during it and
  // must judge from the new position. A press on the solid light logs checkLightScreen, makes the
  // position spinnerScreen with wasMissed still true, and only then asks for the device.
  const lookForDevice = logged('onLookingForDeviceScreen', () => {
    show('spinnerScreen');
    dispatch(firmware.onPingDeviceInfoById());
  });
  return {
    cancel,
    lookForDevice,
    start: logged('onPressGetOtaStatus', () => dispatch(firmware.onGetDeviceInfoById())),
    needHelp: logged('onPressNeedHelp', () => show('customerSupportScreen')),
    finish: logged('onExitFuhFlow', () => dispatch(firmware.clearOtaFuhState())),
    freeSpace: logged('onPressFreeDeviceSpaceLink', () => {
      // Without a link the press still closes the helper. As cancel is a logged handler itself,
      // one press here leaves two log entries.
      if (HELP_FREE_SPACE_ON_DEVICE_LINK) openURL(HELP_FREE_SPACE_ON_DEVICE_LINK);
      cancel();
    }),
    confirmRestart: logged('onPressShowAlert', () =>
      showAlert({
        title: t('firmware-upgrade.confirm-reboot-title'),
        message: t('firmware-upgrade.confirm-reboot-msg'),
        cancelButtonLabel: t('firmware-upgrade.confirm-reboot-label-cancel'),
        approveLabel: t('firmware-upgrade.confirm-reboot-label-ok'),
        action: lookForDevice,
      }),
    ),
    tellOffline: logged('onShowAlertRebootDevice', () =>
      showAlert({
        title: t('firmware-upgrade.alert-t'),
        message: t('firmware-upgrade.alert-m', { productName }),
        noCancelButton: true,
        action: cancel,
      }),
    ),
  };
}

type Handlers = ReturnType<typeof createHandlers>;

/** It listens to the store itself, because the rules compare each state with the one before, drawn or not. */
function useHelper() {
  const { subscribe } = useStore();
  // The ref can be read at once by the listener and the handlers, while the state below changes
  // only with the next drawing.
  const position = useRef<Position>({ screen: 'updateYourDeviceScreen', wasMissed: false });
  const [screen, setScreen] = useState(position.current.screen);
  // Made once through the state initialiser, so that it stays the same function and the effect
  // below does not subscribe again at each drawing.
  const [show] = useState(() => (next: ScreenName) => {
    sendFuhLogs('setCurrentScreen', { nextScreenName: next });
    // Once the light page has been shown, wasMissed stays true for as long as the component is
    // mounted, whatever page follows.
    position.current = { screen: next, wasMissed: position.current.wasMissed || next === 'checkLightScreen' };
    setScreen(next);
  });
  // These are made only once, too, so they get a function that reads the ref; a plain value would
  // stay at the first page.
  const [handlers] = useState(() => createHandlers(() => position.current.screen, show));

  useEffect(() => {
    sendFuhLogs('firmwareUpdateHelperOpened');
    // The first change is compared with the state at the opening.
    let facts = getFacts(store.getState());
    return subscribe(() => {
      const before = facts;
      // The facts are renewed even while the helper is hidden, so a change from that time is not
      // taken for a new one later. They are also renewed before the dispatch at the end, which can
      // call this listener again from within: that inner call then compares with the new facts and
      // finds the new page already in place.
      facts = getFacts(store.getState());
      const move = getIsShowFwUpdateHelper(store.getState()) && nextMove(before, facts, position.current);
      if (!move) return;
      sendFuhLogs(...move.log);
      show(move.screen);
      if (move.report) dispatch(firmware.onChangeDeviceOtaStatus(move.report));
    });
  }, [show, subscribe]);

  return { screen, handlers };
}

type Choice = readonly [label: string, onPress: () => void];

interface FlowPageProps {
  readonly title: string;
  readonly message?: string;
  readonly picture?: IllustrationName;
  readonly children?: ReactNode;
  readonly primary?: Choice;
  readonly secondary?: Choice;
  /** What the primary button has started is under way. */
  readonly isBusy?: boolean;
}

/**
 * The foot is left out when a page has neither button, as with the spinner page. Being busy blocks
 * only the primary button, so the secondary one can still be pressed.
 */
const UloHelperFlowPage = ({ title, message, picture, children, primary, secondary, isBusy }: FlowPageProps) => (
  <StepPage
    title={title}
    foot={
      (primary || secondary) && (
        <>
          {primary && (
            <StepButton
              text={primary[0]}
              testID="helper-primary"
              isBusy={isBusy}
              disabled={isBusy}
              onPress={primary[1]}
            />
          )}
          {secondary && (
            <StepButton primary={false} text={secondary[0]} testID="helper-secondary" onPress={secondary[1]} />
          )}
        </>
      )
    }
  >
    {message && <StepText text={message} />}
    {picture && (
      <StepPicture>
        <StepDrawing name={picture} />
      </StepPicture>
    )}
    {children}
  </StepPage>
);

const help = ({ needHelp }: Handlers): Choice => [t('zeph.need-help'), needHelp];

/**
 * The support page is excluded from the keys, so the component must check for it before it looks a
 * page up here. Every other screen name needs an entry, or the types do not match. The entries are
 * functions, so the texts are fetched at each drawing and not when the module loads.
 */
const PAGES: Record<
  Exclude<ScreenName, 'customerSupportScreen'>,
  (on: Handlers, isReading: boolean) => FlowPageProps
> = {
  updateYourDeviceScreen: (on, isReading) => ({
    title: t('firmware-upgrade.update-device-title'),
    message: t('firmware-upgrade.update-device-message', { productName }),
    picture: 'firmware',
    primary: [t('firmware-upgrade.lets-start'), on.start],
    secondary: [t('firmware-upgrade.later'), on.cancel],
    isBusy: isReading,
  }),
  // No button leads away from here: the page changes when the rules answer a store change with a
  // move, and escape closes the helper.
  spinnerScreen: () => ({ title: t('looking-for-your-device', { productName }), children: <UloSpinner size={64} /> }),
  // The primary button opens a notice without a cancel button, and confirming that notice closes
  // the helper.
  checkDeviceScreen: (on) => ({
    title: t('firmware-upgrade.check-device-title'),
    message: t('firmware-upgrade.check-device-message'),
    picture: 'pluggedIn',
    primary: [t('firmware-upgrade.fuh-6'), on.tellOffline],
    secondary: help(on),
  }),
  // A solid light starts another look for the device, a blinking one leads to support, as the
  // secondary button does.
  checkLightScreen: (on) => ({
    title: t('zeph.check-light'),
    message: t('zeph.check-light-description-troubleshooting', { productName }),
    children: (
      <LightQuestion
        solidLabel={t('zeph.solid-light')}
        blinkingLabel={t('zeph.blinking-light')}
        onSolid={on.lookForDevice}
        onBlinking={on.needHelp}
      />
    ),
    secondary: help(on),
  }),
  // Unlike the buttons that close the helper by hiding it, this one clears the state of the update
  // flow.
  deviceIsUpdatingScreen: (on) => ({
    title: t('firmware-upgrade.device-is-updating-title'),
    message: t('firmware-upgrade.device-is-updating-message'),
    picture: 'firmware',
    children: <UloSpinner size={48} />,
    primary: [t('done'), on.finish],
  }),
  deviceOfflineScreen: (on) => ({
    title: t('firmware-upgrade.device-not-found-title', { productName }),
    message: t('firmware-upgrade.device-not-found-message', { productName }),
    picture: 'unreachable',
    primary: [t('firmware-upgrade.fuh-7'), on.cancel],
    secondary: help(on),
  }),
  notEnoughSpaceScreen: (on) => ({
    title: t('firmware-upgrade.not-enough-space-title'),
    message: t('firmware-upgrade.not-enough-space-message'),
    picture: 'full',
    primary: [t('firmware-upgrade.fuh-6'), on.freeSpace],
    secondary: help(on),
  }),
  // The search for the device starts only after the owner has approved the prompt; cancelling it
  // leaves this page as it is.
  rebootRequiredScreen: (on) => ({
    title: t('firmware-upgrade.reboot-required-title'),
    message: t('firmware-upgrade.reboot-required-message', { productName }),
    picture: 'rebooting',
    primary: [t('firmware-upgrade.fuh-6'), on.confirmRestart],
    secondary: help(on),
  }),
};

/** Leads the owner through an update that is stuck. Drawn anew, it begins at its first page. */
export function FirmwareUpdateHelperComponent() {
  const { screen, handlers } = useHelper();
  const isReading = !!useSelector(getOtaDetailsSpinner);
  return (
    <ModalLayer isPage label={t('firmware-upgrade.fuh-4')} onEscape={handlers.cancel}>
      {screen === 'customerSupportScreen' ? (
        <ContactSupport
          noNavBar
          secondaryBtnLabel={t('firmware-upgrade.customer-support-secondary-btn-label')}
          secondaryBtnAction={handlers.cancel}
        />
      ) : (
        <UloHelperFlowPage {...PAGES[screen](handlers, isReading)} />
      )}
    </ModalLayer>
  );
}
