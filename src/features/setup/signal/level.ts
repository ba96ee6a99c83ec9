// How good a box's Wi-Fi is, from the level between 0 and 1 that it reports.
import { localNumber } from '@/i18n/numbers';
import { t } from '@/i18n/t';
import type { DeviceWifi } from '@/store/state/box/devices';

/** Cut to one decimal and not rounded, so that it never promises more than there is. */
export const shownLevel = (wifi?: DeviceWifi) => Math.floor((Number(wifi?.signalLevel) || 0) * 10) / 10;

/** No level has no verdict, whereas the text "0.0" stands for one that is too faint to show. */
export function wifiLevelLabel(level?: number | string): string {
  if (!level) return '';
  if (Number(level) <= 0.5) return t('zeph.wifi-poor');
  return t(Number(level) < 0.9 ? 'zeph.wifi-good' : 'zeph.wifi-great');
}

/** Such as "Good (0.7 out of 1.0)". */
export function describeLevel(wifi?: DeviceWifi): string {
  const level = wifi?.signalLevel ? shownLevel(wifi).toFixed(1) : 0;
  return `${wifiLevelLabel(level)} ${t('zeph.wifi-level', { level: localNumber(level) })}`.trim();
}

export const bandOf = (wifi?: DeviceWifi) => localNumber(Number(wifi?.frequency) > 4000 ? '5 GHz' : '2.4 GHz');
