import { afterEach, expect, test, vi } from 'vitest';
import { Phone } from '../../simulator/phones/phones';
import { HOME_NETWORK, NEW_PHONE, type PhoneChannel } from '../../simulator/phones/record';

afterEach(() => vi.unstubAllGlobals());

function load(phone?: Phone) {
  const channel: PhoneChannel | undefined = phone && {
    record: phone.record,
    listen: (listener) => phone.listen(listener),
    send: (message) => phone.hear(message),
  };
  vi.stubGlobal('__PHONE__', channel);
  // The module reads __PHONE__ once, while it loads. So the stub has to be in place first, and the
  // import must be fresh, without the record and listeners of an earlier test.
  vi.resetModules();
  return import('./simulatedPhone');
}

test('a stand-in hears each real change of its field once, whoever makes it', async () => {
  const phone = new Phone('a', NEW_PHONE);
  const { readPhone, writePhone, onPhoneChange } = await load(phone);
  const heard: string[] = [];
  const stop = onPhoneChange('network', ({ type }) => heard.push(type));

  // A new object with the same content: fields are compared as JSON, so nobody is told.
  phone.set({ network: { ...HOME_NETWORK } });
  phone.set({ network: { type: 'cellular' } });
  // The listener hears this from the write itself, before the phone gets it.
  writePhone('network', { type: 'none' });
  expect(phone.record.network).toEqual({ type: 'none' });
  stop();
  // The listener has stopped, yet the record still follows, as the last line checks.
  phone.set({ network: HOME_NETWORK });

  expect(heard).toEqual(['cellular', 'none']);
  expect(readPhone('network')).toEqual(HOME_NETWORK);
});

test('events reach those who listen for them, and reports the simulator', async () => {
  const phone = new Phone('a', NEW_PHONE);
  const { onPhoneEvent, reportToPhone } = await load(phone);
  onPhoneEvent('knock' as never, (detail) => reportToPhone('answer' as never, detail));
  // Nobody listens for this event, so it leaves no report.
  phone.tell({ event: 'ring', detail: 1 });
  phone.tell({ event: 'knock', detail: 2 });
  expect(phone.reports).toEqual([{ kind: 'answer', what: 2 }]);
});

test('without a simulator nothing is known but what the app has written', async () => {
  const { readPhone, writePhone } = await load();
  expect(readPhone('network')).toBeUndefined();
  writePhone('network', { type: 'cellular' });
  expect(readPhone('network')).toEqual({ type: 'cellular' });
});
