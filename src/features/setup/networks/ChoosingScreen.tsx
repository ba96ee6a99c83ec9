/*
 * Turns the step that the flow holds into the screen a person sees while choosing a network. What
 * is shown gets its callbacks from the chooser, which tells the flow what happened, and the flow's
 * next step then brings the next screen. No state is kept here.
 */
import { useMemo } from 'react';
import { orderNetworks } from '../link/formats';
import { ScanningSpinnerScreen } from '../steps/progress';
import type { Chooser } from './chooser';
import type { Choosing } from './choosing';
import { NetworkList } from './NetworkList';
import { OtherNetwork } from './OtherNetwork';
import { PasswordPrompt } from './PasswordPrompt';

/** The list, one of its two forms, or the wait for the box's answer. */
export function ChoosingScreen({ flow, chooser }: { readonly flow: Choosing; readonly chooser: Chooser }) {
  const { step, choice } = flow;
  // Ordered again only when the flow brings another list. While there is none this stays
  // undefined, which NetworkList shows as a wait.
  const networks = useMemo(() => flow.networks && orderNetworks(flow.networks), [flow.networks]);

  switch (step) {
    case 'password':
      return (
        <PasswordPrompt
          networkName={choice.name}
          takesFocus={!choice.isSent}
          onConnect={(password) => chooser.send(choice, password)}
          onBack={chooser.showWiFiList}
        />
      );
    case 'otherNetwork':
      return <OtherNetwork initial={choice} onConnect={chooser.send} onBack={chooser.showWiFiList} />;
    case 'joining':
      return <ScanningSpinnerScreen step={step} showReconnectingText={flow.isReconnecting} />;
    // Besides 'networks', any further step of the flow that holds this choice ends up here.
    default:
      return (
        <NetworkList
          networks={networks}
          onSelect={chooser.selectWifi}
          onRefresh={chooser.rescanWifi}
          onConnectManually={chooser.connectManually}
        />
      );
  }
}
