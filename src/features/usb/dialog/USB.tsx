import { decodeHTML } from 'entities/decode';
import { Fragment, type ReactNode, useEffect, useState } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { Dialog } from '@/components/dialogs/Dialog';
import { useOnChange } from '@/components/useOnChange';
import { ROOT_FOLDER } from '@/config/constants';
import { PROJECT_TYPE, USB_EXPORT_ENABLED } from '@/config/flags';
import { PRODUCT_NAME, DEFAULT_DEVICE_NAME as productName } from '@/config/products';
import type { SceneKey } from '@/config/sceneKeys';
import { localNumber } from '@/i18n/numbers';
import { t } from '@/i18n/t';
import { close, isOpen, navToScene } from '@/navigation/nav';
import { readChange } from '@/platform/appearance';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { hasEnded } from '../state';
import { CopyToUSBConfirmModal } from './CopyToUSBConfirmModal';
import { CloseButton, Notice } from './parts';
import { type Block, blocksOf, bytesConverter, type Facts, failureKey, usbTitleKey } from './rules';

const { files, usb } = actions;
const { dispatch } = store;

const BEFORE_PHOTOS = 1000;

function getShown(state: RootState) {
  const job = select.getUsbStatus(state);
  const drive = select.getUsbDevice(state);
  return {
    usbDeviceName: drive ? decodeHTML(drive.name || t('usb-general.usb')) : undefined,
    deviceName: decodeHTML(select.getSelectedDeviceName(state)),
    connectionLost: select.getUsbCopyProcessLostConnection(state),
    readError: select.getUsbCopyReadError(state),
    startError: select.getUsbCopyStartError(state),
    progress: job.status,
    storageType: job.storageType,
    isToDrive: job.copyToUsbInProgress,
    // An end is told of the person's own job alone, whoever else is copying.
    isTaken: job.anotherUsbCopyInProgress && !hasEnded(job),
    isStarting: !!select.getUsbCopyProcessStarted(state),
    isConfirming: select.getCopyToUsbShowModal(state),
    filesCopied: job.filesCopied ?? 0,
    totalBytes: job.totalBytes,
  };
}

interface Shown extends ReturnType<typeof getShown>, Pick<Facts, 'offer'> {
  readonly setOffer: (offer: Facts['offer']) => void;
  /** The drive's name, or the general word while there is no drive. */
  readonly driveName: string;
}

/** The box goes on copying. */
function toBackground() {
  dispatch(usb.onUSBtoBackground());
  close('USB');
}

function finish({ isToDrive }: Shown) {
  toBackground();
  dispatch(isToDrive ? usb.onClearCopyToUsbStatus() : usb.onBackToStart(true));
}

function finishDone(shown: Shown) {
  finish(shown);
  if (shown.isToDrive) return;
  dispatch(files.onRefreshRequested(ROOT_FOLDER));
  if (!select.getCreatingAnAlbumMode(store.getState())) setTimeout(() => navToScene('mediaView'), BEFORE_PHOTOS);
}

/** The cross leaves the poll to end by itself. A dialog that is opened later finds how the job has ended. */
function dismiss({ isStarting, isTaken, isToDrive, progress }: Shown) {
  close('USB');
  if (!isStarting && progress && isTaken) dispatch(usb.onUSBtoBackground());
  const isOver = [null, 'done', 'aborted', 'insufficientStorage'].includes(progress);
  dispatch(isToDrive && isOver ? usb.onClearCopyToUsbStatus() : usb.onBackToStart(true));
}

function chooseFiles(scene: 'copyFromUSB' | 'copyToUSB') {
  close('USB');
  dispatch(usb.onOpened());
  navToScene(scene);
}

const ok = (shown: Shown) => [t('ok'), () => finish(shown)] as const;
const fullOne = (shown: Shown) => (shown.isToDrive ? shown.driveName : shown.deviceName);

function countOf({ isToDrive, filesCopied, deviceName }: Shown) {
  if (!isToDrive) return t('usb-general.copying-files', { filesCopied, folderName: deviceName });
  return t(filesCopied === 1 ? 'usb-export.copying-file-is-running' : 'usb-export.copying-is-running', { filesCopied });
}

const BLOCKS: Record<Block, (shown: Shown) => ReactNode> = {
  busyElsewhere: (shown) => (
    <Notice
      picture="spinner"
      paragraphs={[
        shown.isTaken
          ? t('usb-export.another-usb-copy-in-progress', { productName })
          : t('usb-copy.network-import-in-progress'),
      ]}
      primary={ok({ ...shown, isToDrive: false })}
    />
  ),
  starting: () => <Notice picture="spinner" paragraphs={[t('usb-copy.starting-process')]} />,
  noDrive: (shown) => (
    <Notice
      picture="usbProblem"
      paragraphs={[t('usb-copy.no-device-description', { productName })]}
      primary={[t('usb-copy.button-return-home'), () => finish(shown)]}
    />
  ),
  choice: ({ setOffer }) => (
    <Notice
      picture="usbDrive"
      paragraphs={[t('choose-how-to-copy')]}
      note={t(`usb-copy.open-note.${PROJECT_TYPE}`, { PRODUCT_NAME })}
      primary={[t('usb-general.from-usb'), () => setOffer('from')]}
      secondary={[t('usb-general.to-usb'), () => setOffer('to')]}
    />
  ),
  copyFrom: ({ driveName: usbDeviceName, setOffer }) => (
    <Notice
      paragraphs={[t('usb-copy.open-description', { usbDeviceName, PRODUCT_NAME })]}
      primary={[
        t('usb-copy.files'),
        () => {
          dispatch(usb.onCopy());
          setOffer(undefined);
        },
      ]}
      secondary={[t('usb-copy.open-select-files-button'), () => chooseFiles('copyFromUSB')]}
    />
  ),
  copyTo: ({ driveName: usbDeviceName, isConfirming, setOffer }) =>
    isConfirming ? (
      <CopyToUSBConfirmModal
        onCopyToUsb={() => {
          dispatch(usb.onCopyAllToUsb());
          setOffer(undefined);
        }}
      />
    ) : (
      <Notice
        paragraphs={[t('usb-export.export-description', { usbDeviceName, PRODUCT_NAME })]}
        primary={[t('usb-export.copy-all'), () => dispatch(usb.onCopyToUsbShowModal(true))]}
        secondary={[t('usb-copy.open-select-files-button'), () => chooseFiles('copyToUSB')]}
      />
    ),
  running: (shown) => (
    <Notice
      picture="spinner"
      lead={countOf(shown)}
      paragraphs={[
        localNumber(bytesConverter(shown.totalBytes)),
        shown.isToDrive
          ? t('usb-export.copying-is-running-description')
          : t('usb-copy.running-description', { productName }),
      ]}
      note={shown.isToDrive && t('usb-export.copy-note')}
      primary={[t('ok'), toBackground]}
      secondary={[t('cancel-copy'), () => dispatch(shown.isToDrive ? usb.onCancelCopyToUSB() : usb.onCancel())]}
    />
  ),
  done: (shown) => (
    <Notice
      picture="usbDone"
      paragraphs={[t('usb-general.done-description')]}
      primary={[t(shown.isToDrive ? 'ok' : 'usb-general.okay'), () => finishDone(shown)]}
    />
  ),
  failed: (shown) => (
    <Notice
      picture="usbProblem"
      paragraphs={[t(failureKey(shown), { usbDeviceName: shown.driveName, productName })]}
      primary={ok(shown)}
    />
  ),
  cancelling: () => (
    <Notice
      picture="spinner"
      lead={t('usb-copy.canceling-text')}
      paragraphs={[t('usb-copy.canceling-copy-text')]}
      primary={[t('ok'), toBackground]}
    />
  ),
  cancelled: (shown) => (
    <Notice
      paragraphs={[
        shown.isToDrive
          ? t('usb-export.copy-to-aborted', { usbDeviceName: shown.driveName })
          : t('usb-copy.canceled-text', { productName }),
      ]}
      primary={ok(shown)}
    />
  ),
  full: (shown) => (
    <Notice paragraphs={[t('device-full-modal-body', { deviceName: fullOne(shown) })]} primary={ok(shown)} />
  ),
};

/** A confirmation that is left open with its host would come up unasked the next time. */
export const useConfirmationEndsWithHost = () =>
  useEffect(() => () => void dispatch(usb.onCopyToUsbShowModal(false)), []);

/** What the person has to see first. The dialog waits beneath these. */
const URGENT: readonly (SceneKey | '')[] = ['passcodeVerify', 'forcedSignOut', 'outOfSpace'];

/** A prompt that comes unasked must not hide the copy. */
function useStaysInFront() {
  const scene = useSelector(select.getCurrentSceneName);
  useEffect(() => {
    if (isOpen('USB') && !URGENT.includes(scene)) navToScene('USB');
  }, [scene]);
}

/** The dialog in which a copy from or to the drive is chosen, followed and cancelled. */
export function USB() {
  const stored = useSelector(getShown, shallowEqual);
  const isChecking = useSelector(select.getIsUSBspinnerVisible);
  const [offer, setOffer] = useState<Facts['offer']>();
  useConfirmationEndsWithHost();
  useStaysInFront();

  const shown: Shown = { ...stored, offer, setOffer, driveName: stored.usbDeviceName ?? t('usb-general.usb') };
  const titleKey = isChecking ? 'usb-general.checking-status' : usbTitleKey(shown);
  const title = titleKey ? t(titleKey, { usbDeviceName: shown.driveName, deviceName: fullOne(shown) }) : '';
  useOnChange(title, readChange);

  if (isChecking) {
    return (
      <Dialog title={title} right={<CloseButton onPress={toBackground} />} onEscape={toBackground}>
        <Notice picture="spinner" />
      </Dialog>
    );
  }

  const blocks = blocksOf(shown);
  const hasOffer = blocks.includes('copyFrom') || blocks.includes('copyTo');
  const backToChoice = () => {
    dispatch(usb.onUSBtoBackground());
    setOffer(undefined);
  };
  return (
    <Dialog
      title={title}
      left={
        USB_EXPORT_ENABLED &&
        hasOffer &&
        !shown.isConfirming && <IconButton name="back" accessibilityLabel={t('back')} onPress={backToChoice} />
      }
      right={<CloseButton onPress={() => dismiss(shown)} />}
      onEscape={() => dismiss(shown)}
    >
      {blocks.map((block) => (
        <Fragment key={block}>{BLOCKS[block](shown)}</Fragment>
      ))}
    </Dialog>
  );
}
