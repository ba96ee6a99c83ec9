import { useEffect } from 'react';
import { StepDrawing, StepText } from '@/components/page/StepPage';
import {
  ConnectionFailedScreen,
  DeviceConnectedScreen,
  FirstStepScreen,
  RejoinHomeScreen,
  Stressed,
} from '@/features/setup/accessPoint/pages';
import { useDriver } from '@/features/setup/link/useDriver';
import { BoxPicture, Emblem, Notice } from '@/features/setup/steps/Notice';
import { localNumber } from '@/i18n/numbers';
import { t } from '@/i18n/t';
import { pop } from '@/navigation/nav';
import { bluetooth } from '@/platform/bluetooth';
import { createDriver, sizeText } from './driver';
import { START } from './flow';

const leave = () => pop();

/** Fetches the logs of a ulo box on its own Wi-Fi, and sends them to support once the phone is back home. */
export function UploadDeviceLogsPage() {
  const { flow, driver } = useDriver(START, createDriver);
  const { step, serialNumber, received, archive, sent, error } = flow;
  const tryAgain = { text: t('send-device-logs.try-again'), onPress: driver.startOver };

  useEffect(() => driver.enter(), [driver]);

  switch (step) {
    case 'locationNeeded':
      return (
        <Notice
          title={t('send-device-logs.show-location-permissions-header')}
          texts={[t('send-device-logs.show-location-permissions-header-1')]}
          picture={<BoxPicture sign="place" />}
          primary={{ text: t('zeph.show-location-enable-location'), onPress: driver.requestAndroidLocation }}
          onBack={leave}
        />
      );
    case 'locationOff':
      return (
        <Notice
          title={t('zeph.show-location-services-header')}
          texts={[t('zeph.show-location-services-subheader'), t('zeph.show-location-services-subheader-2')]}
          picture={<Emblem name="place" />}
          primary={{ text: t('settings'), onPress: () => bluetooth.openSettings('location').catch(() => {}) }}
          onBack={leave}
        />
      );
    case 'connected':
      return (
        <DeviceConnectedScreen
          serialNumber={serialNumber}
          caption={t('send-device-logs.download-logs')}
          primary={{ text: t('send-device-logs.download'), onPress: driver.download }}
        />
      );
    case 'downloading':
      return (
        <Notice
          title={t('send-device-logs.downloading')}
          texts={[t('send-device-logs.downloading-text')]}
          picture={<Progress text={t('send-device-logs.loaded', { amount: localNumber(sizeText(received)) })} />}
        />
      );
    case 'downloaded':
      return (
        <Notice
          title={t('send-device-logs.success')}
          texts={[t('send-device-logs.success-download-text')]}
          picture={<StepDrawing name="tidy" />}
          primary={{ text: t('zeph.continue'), onPress: () => driver.moveTo('rejoinHome') }}
        >
          <Stressed text={archive?.path ?? ''} />
          <StepText text={`${t('send-device-logs.success-download-text-size')} ${localNumber(sizeText(received))}`} />
        </Notice>
      );
    case 'downloadFailed':
      return (
        <Notice
          title={t('send-device-logs.fail-download')}
          texts={[t('send-device-logs.fail-download-text')]}
          picture={<StepDrawing name="unreachable" />}
          primary={tryAgain}
          secondary={{ text: t('send-device-logs.cancel'), onPress: leave }}
        >
          <Stressed text={error} />
          <StepText text={t('send-device-logs.fail-download-text-options')} />
        </Notice>
      );
    case 'rejoinHome':
      return <RejoinHomeScreen advice={t('send-device-logs.go-to-phone-settings-text')} />;
    case 'uploading':
      return (
        <Notice
          title={t('send-device-logs.uploading')}
          texts={[t('send-device-logs.uploading-subheader'), t('send-device-logs.uploading-text')]}
          picture={<Progress text={t('send-device-logs.uploaded', { amount: percentText(sent) })} />}
        />
      );
    case 'uploaded':
      return (
        <Notice
          title={t('send-device-logs.success')}
          texts={[t('send-device-logs.uploading-success'), t('send-device-logs.uploading-success-text')]}
          picture={<StepDrawing name="approved" />}
          primary={{ text: t('zeph.continue'), onPress: leave }}
        />
      );
    case 'uploadFailed':
      return (
        <Notice
          title={t('send-device-logs.uploading-failed')}
          texts={[t('send-device-logs.failed-upload-subheader')]}
          picture={<StepDrawing name="error" />}
          primary={{ text: t('send-device-logs.retry-uploading'), onPress: driver.upload }}
          secondary={{ text: t('send-device-logs.delete-logs-file'), onPress: driver.discard }}
        >
          <Stressed text={error} />
          <StepText text={t('send-device-logs.failed-upload-text')} />
        </Notice>
      );
    case 'connectionFailed':
      return <ConnectionFailedScreen primary={tryAgain} />;
    default:
      return (
        <FirstStepScreen
          step={step}
          resetTitle={t('send-device-logs.press-btn-header')}
          onMove={driver.moveTo}
          onRequestLocation={driver.requestLocation}
          onLeave={leave}
        />
      );
  }
}

const percentText = (fraction: number) => (fraction ? `${localNumber((fraction * 100).toFixed(1))} %` : '0');

/** The figure is no caption, which a screen reader would read out at every change. */
const Progress = ({ text }: { readonly text: string }) => (
  <>
    <BoxPicture sign="waiting" />
    <Stressed text={text} />
  </>
);
