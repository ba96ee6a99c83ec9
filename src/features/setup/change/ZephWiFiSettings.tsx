import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { StepDrawing, StepText, WayOutContext } from '@/components/page/StepPage';
import { useTheme } from '@/components/theme/useTheme';
import { ContactSupport } from '@/features/attachment/pages/ContactSupport';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screens';
import { useDriver } from '../link/useDriver';
import { ChoosingScreen } from '../networks/ChoosingScreen';
import { BoxPicture, Notice, Waiting } from '../steps/Notice';
import { ObstacleScreen } from '../steps/obstacles';
import { ScanningSpinnerScreen } from '../steps/progress';
import { BlankPage } from '../steps/SetUp';
import { WhileOnline } from '../steps/WhileOnline';
import { createDriver, type Driver } from './driver';
import { type Flow, START } from './flow';

/** Moves an installed box to another Wi-Fi: the current one, or the one that the param `serialNumber` names. */
export function ZephWiFiSettings({ params }: ScreenProps) {
  const wanted = params.serialNumber as string | undefined;
  const { flow, driver } = useDriver(START, (store, onChange) => createDriver(store, onChange, wanted));

  useEffect(() => {
    driver.enter();
    return driver.leave;
  }, [driver]);

  return (
    <WayOutContext.Provider value={driver.close}>
      <WhileOnline>
        <StepScreen flow={flow} driver={driver} />
      </WhileOnline>
    </WayOutContext.Provider>
  );
}

function StepScreen({ flow, driver }: { readonly flow: Flow; readonly driver: Driver }) {
  const { step } = flow;
  switch (step) {
    case 'checking':
      return <BlankPage />;
    case 'firstScan':
    case 'laterScan':
      return <ScanningSpinnerScreen step={step} />;
    case 'connecting':
      return <Notice title={t('connecting')} picture={<Waiting size={64} />} />;
    case 'online':
      return <Online wifiName={flow.wifiName} onContinue={driver.chooser.listNetworks} />;
    case 'moved':
      return <Online wifiName={flow.wifiName} onContinue={driver.finish} />;
    case 'noInternet':
      return (
        <Notice
          title={t('zeph.internet-not-connected')}
          texts={[whatIsMissing(flow)]}
          picture={<StepDrawing name={flow.connectedToRouter ? 'unreachable' : 'noSignal'} />}
          primary={{ text: t('change-wi-fi'), onPress: driver.chooser.listNetworks }}
        />
      );
    case 'networks':
    case 'password':
    case 'otherNetwork':
    case 'joining':
      return <ChoosingScreen flow={flow} chooser={driver.chooser} />;
    case 'support':
      return <ContactSupport onBack={driver.backToSettings} secondaryBtnAction={driver.tryAgain} />;
    default:
      return <ObstacleScreen isInstalled obstacle={step} onRequest={driver.requestPermission} />;
  }
}

function whatIsMissing({ connectedToRouter, wifiName }: Flow) {
  if (!connectedToRouter) return t('zeph.wifi-not-connected-wifi');
  return wifiName ? t('zeph.wifi-has-no-internet', { wifiName }) : t('zeph.wifi-not-connected');
}

function Online({ wifiName, onContinue }: { readonly wifiName: string; readonly onContinue: () => void }) {
  const { textClr } = useTheme();
  return (
    <Notice
      title={t('zeph.wifi-connected')}
      picture={<BoxPicture sign="wifi-strong" />}
      primary={{ text: t('zeph.continue'), onPress: onContinue }}
    >
      <StepText>
        {`${t('zeph.successfully-connected-to')} `}
        <StepText text={wifiName} style={[styles.name, textClr.primary]} />
      </StepText>
    </Notice>
  );
}

const styles = StyleSheet.create({
  name: { fontWeight: '700' },
});
