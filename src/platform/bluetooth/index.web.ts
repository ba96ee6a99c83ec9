/*
 * Plays the phone's radio by messages: each operation goes out as a numbered `radio` report, and
 * its promise settles when a `radioAnswer` with the same number comes back. What happens unasked,
 * such as a discovery or a lost connection, arrives as `radio` events, which `listen` hands to the
 * matching listener. The page itself keeps the time of a scan, in one timer that its scans share.
 */
import type { RadioRequest } from '../../../simulator/phones/record';
import { onPhoneChange, onPhoneEvent, openSimulatedSettings, readPhone, reportToPhone } from '../simulatedPhone';
import type { Bluetooth } from './types';

/** Every tab hears every answer, so each numbers its calls from a place of its own. */
let lastCall = Math.floor(Math.random() * 2 ** 40);
let scanTimer: ReturnType<typeof setTimeout> | undefined;

function ask<Value = void>(request: RadioRequest) {
  const call = ++lastCall;
  return new Promise<Value>((resolve, reject) => {
    // Listens before it reports, so that even an answer given at once is heard. Without an answer
    // the promise stays pending and the listener stays.
    const stopListening = onPhoneEvent('radioAnswer', (answer) => {
      if (answer.call !== call) return;
      stopListening();
      // Plain text, as the phone's package rejects.
      if (answer.error) reject(answer.error);
      else resolve(answer.value as Value);
    });
    reportToPhone('radio', { ...request, call });
  });
}

function stopScan() {
  clearTimeout(scanTimer);
  return ask({ operation: 'stopScan' });
}

// Once the scan is over, its timer would only send a needless `stopScan`.
onPhoneEvent('radio', ({ name }) => name === 'scanStopped' && clearTimeout(scanTimer));

/** A browser may not scan freely, so the simulator plays the radio and the boxes around it. */
export const bluetooth: Bluetooth = {
  start: async () => {},
  checkState: () => ask({ operation: 'checkState' }),
  async scan(services, seconds) {
    // The timer of an earlier scan would otherwise stop this one too soon: with 10 seconds each
    // and 4 between their starts, after 6.
    clearTimeout(scanTimer);
    scanTimer = setTimeout(() => stopScan().catch(() => {}), seconds * 1000);
    await ask({ operation: 'scan', services });
  },
  stopScan,
  connect: (id) => ask({ operation: 'connect', id }),
  disconnect: (id) => ask({ operation: 'disconnect', id }),
  isConnected: (id) => ask({ operation: 'isConnected', id }),
  retrieveServices: (id) => ask({ operation: 'retrieveServices', id }),
  requestMTU: (id, size) => ask({ operation: 'requestMTU', id, size }),
  read: (id, at) => ask({ operation: 'read', id, ...at }),
  write: (id, at, value) => ask({ operation: 'write', id, ...at, value }),
  startNotification: (id, at) => ask({ operation: 'startNotification', id, ...at }),
  listen(listeners) {
    const ends = [
      onPhoneChange('bluetooth', listeners.onState),
      onPhoneEvent('radio', (event) => {
        if (event.name === 'state') listeners.onState(event.state);
        else if (event.name === 'discover') listeners.onDiscover(event.peripheral);
        else if (event.name === 'scanStopped') listeners.onScanStopped();
        else if (event.name === 'value') listeners.onValue(event.id, event.characteristic, event.value);
        else listeners.onDisconnect(event.id);
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  },
  areLocationServicesOn: async () => readPhone('hasLocationServices') ?? true,
  openSettings: async (page) => openSimulatedSettings(page),
};
