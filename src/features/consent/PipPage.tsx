import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { showAlert } from '@/components/prompts/showAlert';
import { SwitchToggleWithLabel } from '@/components/settings/choices';
import { useRowStyle } from '@/components/settings/Row';
import { SmallLabel } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { PROJECT_TYPE } from '@/config/flags';
import { Group, ListPage } from '@/features/settings/lists';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { feelTap } from '@/platform/haptics';
import { settingsActions } from '@/store/actions/app/settings';
import { getIsPipEnabled } from '@/store/selectors';
import { useActions } from '@/store/useActions';

/** The switch for analytics. It shows what the store holds, except while it asks whether off is meant. */
export function PipPage() {
  const { textClr } = useTheme();
  const rowStyle = useRowStyle();
  const isEnabled = !!useSelector(getIsPipEnabled);
  const { onPipToggled } = useActions(settingsActions);
  const [isAsking, setIsAsking] = useState(false);

  function toggle() {
    void feelTap();
    if (!isEnabled) return void onPipToggled();
    setIsAsking(true);
    const stopAsking = () => setIsAsking(false);
    showAlert({
      title: t('pip-change-title'),
      message: t(`pip-change-note.${PROJECT_TYPE}`),
      approveLabel: t('pip-change-turn-off'),
      isOfBox: true,
      cancelable: true,
      action() {
        onPipToggled();
        stopAsking();
      },
      cancelAction: stopAsking,
      actionDismiss: stopAsking,
      actionDropped: stopAsking,
    });
  }

  return (
    <ListPage title={t('tab-pip')} onBack={() => close('pip')}>
      <Group>
        <Pressable
          accessible={false}
          tabIndex={-1}
          onPress={isAndroid ? toggle : undefined}
          style={[rowStyle, styles.row]}
        >
          <SwitchToggleWithLabel
            labelText={t('pip-title')}
            accessibilityLabel={t('pip-a11y')}
            testID="switch-to-control-use-pip"
            switchValue={isEnabled && !isAsking}
            onChange={toggle}
          />
        </Pressable>
      </Group>
      <SmallLabel text={t(`pip-body.${PROJECT_TYPE}`)} style={[styles.note, textClr.quaternary]} />
    </ListPage>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'column', alignItems: 'stretch', paddingHorizontal: 0, paddingVertical: 4 },
  note: { padding: space[2], lineHeight: 19 },
});
