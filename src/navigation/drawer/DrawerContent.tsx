import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Icon } from '@/components/icons/Icon';
import { Page } from '@/components/page/Page';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import type { SceneKey } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { session } from '@/store/actions/app/session';
import { getSelectedDeviceName, getUserName } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { drawerClose, navToScene } from '../nav';
import { DrawerNavItem } from './DrawerNavItem';

const open = (scene: SceneKey) =>
  leading(() => {
    drawerClose();
    navToScene(scene);
  });
const openSettings = open('settings');
const openLanguage = open('appLanguagePage');

/** The side menu of someone who is signed in. */
export const DrawerContent = memo(function DrawerContent() {
  const { onLogout } = useActions(session);
  const { borderClr, textClr, tintClr } = useTheme();
  const userName = useSelector(getUserName);
  const deviceName = useSelector(getSelectedDeviceName);

  return (
    <Page>
      <View style={[styles.owner, borderClr.quaternary]}>
        {userName ? <Label text={userName} truncate style={[styles.userName, textClr.primary]} /> : null}
        {deviceName ? (
          <View style={styles.device}>
            <Icon name="box" size={20} color={tintClr.quaternary.tintColor} />
            <Label text={deviceName} truncate style={[styles.deviceName, textClr.quaternary]} />
          </View>
        ) : null}
      </View>
      <View style={styles.items}>
        <DrawerNavItem icon="settings" text={t('tabs-settings')} onPress={openSettings} />
        <DrawerNavItem icon="language" text={t('language-switcher.language')} onPress={openLanguage} />
      </View>
      <DrawerNavItem icon="sign-out" text={t('sign-out')} onPress={leading(() => onLogout())} />
    </Page>
  );
});

const styles = StyleSheet.create({
  owner: {
    gap: 4,
    paddingHorizontal: 20,
    paddingTop: 28,
    paddingBottom: 20,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  userName: { fontSize: 22, lineHeight: 30, fontWeight: '600' },
  device: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  deviceName: { flexShrink: 1 },
  items: { flex: 1, paddingTop: 8 },
});
