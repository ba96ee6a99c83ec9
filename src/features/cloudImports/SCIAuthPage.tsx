import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { CannotConnectToDeviceScreen, Offline, useDeviceStatusHook } from '@/components/connection/screens';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { Scroller } from '@/components/rows/Scroller';
import { BaseText } from '@/components/text/BaseText';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { sceneKeys } from '@/config/sceneKeys';
import { column, Group } from '@/features/settings/lists';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { sci } from '@/store/actions/box/deviceApps';
import { getCloudFilesystems, getSciDialogs } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { ImportDialog } from './dialogs';
import { groupsOf } from './entries';
import { SCIProvider } from './SCIProvider';
import { useImportList } from './useImportList';

const leave = leading(() => close(sceneKeys.sci));

/** The clouds from which the box can import, each with a switch. */
export function SCIAuthPage() {
  useImportList('sci');
  const dialogs = useSelector(getSciDialogs);
  const dialog = dialogs[dialogs.length - 1];
  return (
    <Page>
      <NavigationBar defaultLeft leftOnPress={leave} title={t('sci.nav-bar-title')} />
      <SciUIOptions />
      {dialog && <ImportDialog key={dialog.kind} dialog={dialog} />}
    </Page>
  );
}

function SciUIOptions() {
  const { bgClr, textClr } = useTheme();
  const { onRefreshRequested } = useActions(sci);
  const { showOfflineScreen, isCannotConnectToDevice } = useDeviceStatusHook();
  const sources = useSelector(getCloudFilesystems);
  useLayoutEffect(() => {
    if (isIOS && sources) configureNextLayoutAnimation(300);
  }, [sources]);

  if (showOfflineScreen) return <Offline />;
  if (isCannotConnectToDevice) return <CannotConnectToDeviceScreen />;
  return (
    <View style={[styleAtoms.flx1, bgClr.tertiary]}>
      <Scroller onRefresh={() => onRefreshRequested()} contentContainerStyle={column}>
        {groupsOf(sources).map(({ id, title, description, providers }) => (
          <Group key={id} title={title} about={description}>
            {providers.map((provider) => (
              <SCIProvider key={provider.cloudProvider} provider={provider} />
            ))}
          </Group>
        ))}
        <View style={styles.section}>
          <BaseText role="heading" text={t('sci.providers.bottom-title')} style={[styles.title, textClr.primary]} />
          <BaseText text={t('sci.providers.bottom-description-1')} style={[styles.text, textClr.quaternary]} />
          <BaseText text={t('sci.providers.bottom-description-2')} style={[styles.text, textClr.quaternary]} />
        </View>
      </Scroller>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 4, paddingTop: 26, paddingHorizontal: space[2] },
  title: { fontSize: 16, fontWeight: '500' },
  text: { fontSize: 13, lineHeight: 18 },
});
