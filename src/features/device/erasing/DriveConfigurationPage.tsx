import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { StepLink, StepText } from '@/components/page/StepPage';
import { askAboutBox } from '@/components/prompts/deviceAlerts';
import { RadioButtonWithLabel } from '@/components/settings/choices';
import { space } from '@/components/theme/metrics';
import { DRIVE_MODE, DRIVE_MODE_LABELS, SUPPORT_LINK_JBOD_RAID } from '@/config/constants';
import { Group, ListPage } from '@/features/settings/lists';
import { t } from '@/i18n/t';
import { close, navToScene } from '@/navigation/nav';
import { getDeviceDiskMode, getRAIDandJBODSpecificSize } from '@/store/selectors';

/** Another mode erases the box, so the page that guards the erasing sends it. */
function askToSwitch(diskMode: keyof typeof DRIVE_MODE) {
  const mode = t(DRIVE_MODE_LABELS[diskMode]);
  askAboutBox({
    title: t('device-drive-switch-confirmation-title', { mode }),
    message: t('device-drive-switch-confirmation-message', { mode }),
    approveLabel: t('device-drive-switch-confirmation-continue'),
    action: () => navToScene('verifyAction', { diskMode }),
  });
}

/** Whether the two drives of a box add up, or one mirrors the other. */
export function DriveConfigurationPage() {
  const current = useSelector(getDeviceDiskMode);
  const sizes = useSelector(getRAIDandJBODSpecificSize);
  return (
    <ListPage title={t('tab-device-configuration')} onBack={() => close('driveConfiguration')}>
      <Group>
        <View role="radiogroup" aria-label={t('tab-device-configuration')}>
          {Object.values(DRIVE_MODE).map((mode) => (
            <RadioButtonWithLabel
              key={mode}
              labelText={t(DRIVE_MODE_LABELS[mode])}
              accessibilityLabel={t(`${DRIVE_MODE_LABELS[mode]}-a11y`)}
              selected={mode === current}
              onSelect={() => mode !== current && askToSwitch(mode)}
            />
          ))}
        </View>
      </Group>
      <View style={styles.notes}>
        {sizes.capacity ? <StepText text={t('device-drive-notice', sizes)} style={styles.note} /> : null}
        <StepText style={styles.note}>
          <StepLink text={t('device-drive-learn-more')} onPress={() => openURL(SUPPORT_LINK_JBOD_RAID)} />
        </StepText>
      </View>
    </ListPage>
  );
}

const styles = StyleSheet.create({
  notes: { gap: space[2], padding: space[2] },
  note: { fontSize: 13, lineHeight: 19 },
});
