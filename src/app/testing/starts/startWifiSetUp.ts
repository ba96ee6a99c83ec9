// For tests: the ulo edition with its screens, and a box that has just been unpacked.
import { fireEvent, screen } from '@testing-library/react';
import { partner } from '../../../../simulator/family';
import type { InProcess } from '../../../../simulator/inProcess';
import { HOME_PASSWORD } from '../../../../simulator/wifi/station';
import { type Setting, startApp } from '../startApp';

interface SetUpSetting extends Omit<Setting, 'before'> {
  /** Arranges the world, given the id of the new box. Every permission has been granted. */
  readonly before?: (controls: InProcess['controls'], box: string) => unknown;
}

const GRANTED = ['photo', 'location', 'bluetooth_connect', 'bluetooth_scan'] as const;

/** Somebody without a box has signed in, unless a person is named. The family's box is out of their reach. */
export async function startWifiSetUp({ before, person, ...setting }: SetUpSetting = {}) {
  let unpacked = { id: '', serialNumber: '' };
  const app = await startApp({
    edition: 'ulo',
    screens: true,
    photos: 0,
    person: person ?? partner,
    ...setting,
    async before({ box: { controls } }) {
      unpacked = await controls.unpackBox();
      if (!person) {
        await controls.setMember({ person: partner.id, status: 'NONE' });
        await controls.setPeripheral({ isAdvertising: false });
      }
      for (const name of GRANTED) await controls.setPermission({ name, status: 'authorized' });
      await before?.(controls, unpacked.id);
    },
  });

  const heading = () => screen.queryAllByRole('heading').at(-1)?.textContent;
  const type = (label: string, value: string) =>
    app.settle(() => fireEvent.change(screen.getByLabelText(label), { target: { value } }));
  const scan = () => app.advance(setting.os === 'ios' ? 10_000 : 15_000);

  /** Waits for the scan, and takes the box that it has found. */
  async function connect() {
    await scan();
    await app.press('We found your ulo');
    await app.advance(1500);
  }

  /** The box answers half a second later. */
  async function enterPassword(password = HOME_PASSWORD) {
    await type('Password', password);
    await app.press('Connect');
  }

  return {
    app,
    box: unpacked.id,
    serialNumber: unpacked.serialNumber,
    heading,
    type,
    scan,
    connect,
    enterPassword,
    /** From the scan until the box has been told the home network, and has answered. */
    async join(network: string | RegExp = /^Lindholm/, password?: string) {
      await connect();
      await app.press(network);
      await enterPassword(password);
      await app.advance(500);
    },
    /** What the box has been written, as texts. */
    async written(characteristic: string) {
      const { received } = await app.controls.readPeripheral({ box: unpacked.id });
      return received
        .filter((one) => one.characteristic === characteristic)
        .map(({ bytes }) => String(Buffer.from(bytes)));
    },
  };
}
