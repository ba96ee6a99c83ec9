import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { NavigationBar } from '@/components/page/NavigationBar';
import { t } from '@/i18n/t';
import { drawerOpen } from '../nav';
import { frontOf, type Route } from '../router/route';
import { titleOf } from '../router/sceneTable';

const openDrawer = leading(drawerOpen);

/** The bar over the tabs: the title of the one on show, and the button of the side menu. */
export function NavigationBarTabBar({ tabs }: { readonly tabs: Route }) {
  const tab = frontOf(tabs);
  const menu = t('nav-drawer');
  return (
    <NavigationBar
      title={tab && titleOf(tab.routeName)}
      left={<IconButton name="menu" accessibilityLabel={menu} testID={menu} onPress={openDrawer} />}
      noBorder
    />
  );
}
