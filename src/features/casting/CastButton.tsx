/*
 * Draws the platform's own cast button where there is one, and otherwise an icon that opens a
 * sheet. While disconnected the sheet lists the devices found, and while connected it offers to
 * stop.
 */
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { colors } from '@/components/theme/colors';
import { t } from '@/i18n/t';
import { casting, SystemCastButton } from '@/platform/casting';
import { getChromecastConnected } from '@/store/selectors';
import { ask, stopCastScan } from './castState';

const offerTelevisions = () =>
  ask(async () => {
    const entries = (await casting.getDevices()).map(({ id, name }) => ({
      text: name,
      // The sheet is not awaited, so the outer request ends before a choice is made and starting
      // the session needs an ask of its own.
      action: () => ask(() => casting.startSession(id)),
    }));
    // With no devices found, one entry that does nothing explains why, so the sheet is not empty.
    showOverflowSheet('chromeCast', entries.length ? entries : [{ text: t('chromecast.none'), action() {} }]);
  });

const offerToStop = () => showOverflowSheet('chromeCast', [{ text: t('chromecast.stop'), action: stopCastScan }]);

/** Connects to a television, and lets go of it. */
export function CastButton() {
  // Read ahead of the early return, because hooks must run in the same order on every render.
  const isConnected = useSelector(getChromecastConnected);
  if (SystemCastButton) return <SystemCastButton label={t('chromecast.cast')} color={colors.white} />;
  return (
    <IconButton
      name="cast"
      accessibilityLabel={t(isConnected ? 'chromecast.connected' : 'chromecast.cast')}
      color={isConnected ? colors.black : colors.white}
      onPress={isConnected ? offerToStop : offerTelevisions}
      style={isConnected && { backgroundColor: colors.white }}
    />
  );
}
