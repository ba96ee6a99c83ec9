import { useRef } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Drawer } from 'react-native-drawer-layout';
import { groundTap } from '@/components/button/leading';
import { useIsPageCovered, useLayer } from '@/components/dialogs/layers';
import { Boundary } from '@/components/page/Boundary';
import { useTheme } from '@/components/theme/useTheme';
import { DRAWER_WIDTH } from '@/config/constants';
import { t } from '@/i18n/t';
import { leadReader, reducesMotion } from '@/platform/appearance';
import { DrawerContent } from '../drawer/DrawerContent';
import { drawerPosition } from '../drawer/drawerPosition';
import { FailedScene } from '../FailedScene';
import { drawerClose, drawerOpen } from '../nav';
import type { ContainerProps } from '../router/route';
import { frontOf } from '../router/route';
import { Layer } from './Layer';

const closeByTap = groundTap(drawerClose);

/** The side menu slides in over the scene beneath. It can be dragged in from the tabs alone, with nothing over them. */
export function DrawerContainer({ route, children }: ContainerProps) {
  const { bgClr } = useTheme();
  // A phone may be folded, or another app stand beside this one: some of the page stays free to press.
  const width = Math.min(DRAWER_WIDTH, 0.85 * useWindowDimensions().width);
  const isOpen = !!route.isDrawerOpen;
  useLayer(drawerClose, isOpen);
  const isPageCovered = useIsPageCovered();
  const menu = useRef<View>(null);

  return (
    <Drawer
      open={isOpen}
      onOpen={() => isOpen || drawerOpen()}
      onClose={() => isOpen && closeByTap()}
      // Until then it is kept from a screen reader.
      onTransitionEnd={(isClosing) => isClosing || leadReader(menu.current)}
      drawerPosition={drawerPosition}
      drawerType="front"
      drawerStyle={[{ width }, bgClr.primary, reducesMotion() && styles.still]}
      swipeEnabled={frontOf(route)?.index === 0 && (isOpen || !isPageCovered)}
      overlayAccessibilityLabel={t('close-menu')}
      // What closes the menu lies beside it. An iPhone's screen reader taps the middle, and would press an entry there.
      // Android lays out the first start on an Arabic phone from right to left, and would swap the sides.
      overlayStyle={[styles.unswapped, drawerPosition === 'left' ? { paddingLeft: width } : { paddingRight: width }]}
      renderDrawerContent={() => (
        <Layer isFront={isOpen} isVisible>
          <View ref={menu} collapsable={false} onAccessibilityEscape={drawerClose} style={styles.menu}>
            <Boundary otherwise={(retry) => <FailedScene route={route} onRetry={retry} />}>
              <DrawerContent />
            </Boundary>
          </View>
        </Layer>
      )}
    >
      <Layer isFront={!isOpen} isVisible>
        {children}
      </Layer>
    </Drawer>
  );
}

const styles = StyleSheet.create({
  menu: { flex: 1 },
  unswapped: Platform.select<object>({ android: { direction: 'ltr' }, default: {} }),
  still: { transition: 'none' } as object,
});
