import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { withStore } from '../testing/withStore';
import { RadioButtonWithLabel, SwitchToggleWithLabel } from './choices';
import { DeviceListItem, signalOf } from './DeviceListItem';

const show = (rows: ReactNode) => render(withStore(rows).element);

test.each([
  [undefined, undefined, false],
  [-1, undefined, false],
  [0, 'wifi-weak', true],
  [0.4, 'wifi-medium', false],
  [0.9, 'wifi-strong', false],
])('a Wi-Fi level of %s', (level, signal, warns) => {
  show(<DeviceListItem leftText="Wi-Fi" textWithImage wifiLevel={level} poorConnectionAlert onPress={() => {}} />);
  expect(signalOf(level)).toBe(signal);
  expect(screen.queryByText(/Weak connection/) !== null).toBe(warns);
});

test('the row of a box that is offline says so and can still be pressed; a disabled row cannot', () => {
  const onPress = vi.fn();
  show(
    <>
      <DeviceListItem
        leftText="Attic"
        otherDeviceItem={{ cloudConnected: false, attachedStatus: 'APPROVED' }}
        onPress={onPress}
      />
      <DeviceListItem leftText="Restart" disabled onPress={onPress} />
    </>,
  );
  fireEvent.click(screen.getByRole('button', { name: /Attic.*Device is offline/ }));
  fireEvent.click(screen.getByRole('button', { name: 'Restart' }));
  expect(onPress.mock.calls).toEqual([[]]);
});

test('a spinner stands in place of the value', () => {
  show(<DeviceListItem leftText="Free space" rightTextEnd="2 TB" spinner />);
  expect(screen.queryByRole('progressbar')).not.toBeNull();
  expect(screen.queryByText('2 TB')).toBeNull();
});

test('switches and radio buttons tell their state and leave the change to their owner', () => {
  const onChange = vi.fn();
  const onSelect = vi.fn();
  show(
    <>
      <SwitchToggleWithLabel labelText="Backup" switchValue onChange={onChange} />
      <SwitchToggleWithLabel labelText="Cellular" isDisabled onChange={onChange} />
      <RadioButtonWithLabel labelText="WPA2" selected onSelect={onSelect} />
    </>,
  );
  fireEvent.click(screen.getByText('Backup'));
  fireEvent.click(screen.getByRole('switch', { name: 'Cellular', checked: false }));
  expect(onChange).not.toHaveBeenCalled();

  fireEvent.click(screen.getByRole('switch', { name: 'Backup', checked: true }));
  fireEvent.click(screen.getByRole('radio', { name: 'WPA2', checked: true }));
  expect(onChange).toHaveBeenCalledOnce();
  expect(onSelect).toHaveBeenCalledOnce();
});
