import { Pressable, StyleSheet, View } from 'react-native';
import type { IconName } from '@/components/icons/Icon';
import { Icon } from '@/components/icons/Icon';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import { IS_ULO } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { jump } from '../nav';
import type { Route } from '../router/route';
import { titleOf } from '../router/sceneTable';
import type { RouteName } from '../scenes';

const ICONS: { readonly [Name in RouteName]?: IconName } = {
  activity: IS_ULO ? 'family' : 'files',
  mediaView: 'photos',
  albumsTab: 'albums',
};

/** Switches between the tabs. */
export function TabBar({ tabs }: { readonly tabs: Route }) {
  const { bgClr, borderClr } = useTheme();
  return (
    <View style={[styles.bar, bgClr.primary, borderClr.quaternary]}>
      <View role="tablist" style={[styles.tabs, isTablet && styles.tabletTabs]}>
        {tabs.routes?.map(({ key, routeName }, at) => (
          <Tab key={key} name={routeName} isOnShow={at === tabs.index} />
        ))}
      </View>
    </View>
  );
}

function Tab({ name, isOnShow }: { readonly name: RouteName; readonly isOnShow: boolean }) {
  const { borderClr, textClr, tintClr } = useTheme();
  const icon = ICONS[name];
  return (
    <Pressable
      role="tab"
      aria-selected={isOnShow}
      onPress={() => jump(name)}
      style={[styles.tab, isOnShow ? borderClr.theme : borderClr.transparent]}
    >
      {icon && <Icon name={icon} color={(isOnShow ? tintClr.theme : tintClr.quinary).tintColor} />}
      <Label text={titleOf(name)} truncate style={[styles.label, isOnShow ? textClr.theme : textClr.quaternary]} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { borderBottomWidth: StyleSheet.hairlineWidth },
  tabs: { flexDirection: 'row' },
  tabletTabs: { width: 375, alignSelf: 'center' },
  tab: { flex: 1, alignItems: 'center', gap: 2, height: 54, paddingTop: 6, borderBottomWidth: 2 },
  label: { fontSize: 12, lineHeight: 16 },
});
