/*
 * Shows the children of a route one at a time beneath two bars and keeps those that were shown
 * before. The key of the route in front leads everything: it decides which child is mounted, which
 * Layer is in front and what each GivesWay is told. Both bars receive the same front route, each
 * in its own Boundary.
 */
import { useContext, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { GivesWay, useGivingWay } from '@/components/dialogs/layers';
import { AboveTab } from '@/components/dialogs/ModalLayer';
import { Boundary } from '@/components/page/Boundary';
import { Page } from '@/components/page/Page';
import type { RootState } from '@/store/state';
import type { ContainerProps } from '../router/route';
import { frontOf } from '../router/route';
import { NavigationBarTabBar } from '../tabs/NavigationBarTabBar';
import { getIsNavigationBarHidden, getShowsFamilyComments } from '../tabs/selectors';
import { TabBar } from '../tabs/TabBar';
import { Layer } from './Layer';

/** The tabs under their two bars. A tab is mounted when it is first shown, and then kept. */
export function Tabs({ route, children }: ContainerProps) {
  const insets = useContext(SafeAreaInsetsContext);
  // The bars keep clear of the phone's status bar, so the tabs need not.
  const insetsOfTab = useMemo(() => insets && { ...insets, top: 0 }, [insets]);
  const isTalking = useSelector(getShowsFamilyComments);
  // Without a route in front the container's own route stands in, so that key and routeName can be
  // read below.
  const tab = frontOf(route) ?? route;
  const isWhole = useSelector((state: RootState) => getIsNavigationBarHidden(state, tab.routeName));
  const front = tab.key;
  // Built from a key, so it has to be asked with keys too; Stack does both with positions.
  const givesWay = useGivingWay(front);
  const [mounted, setMounted] = useState<readonly unknown[]>([front]);
  // Set while rendering, not in an effect: React renders again at once, before any child is drawn
  // without the new tab. The check ends the repetition. From ['a'] with 'b' in front the list
  // becomes ['a', 'b'], and going back to 'a' changes nothing.
  if (!mounted.includes(front)) setMounted([...mounted, front]);

  // With a top inset of 47, AboveTab gets 47 while isWhole holds and 0 otherwise; without insets
  // it gets 0.
  return (
    // The comments are dark, and have the phone write its clock in white.
    <Page edges={['top']} background={isTalking ? 'dark' : undefined}>
      <Boundary subject={tab}>
        <NavigationBarTabBar tab={tab} />
      </Boundary>
      <Boundary subject={tab}>
        <TabBar tab={tab} />
      </Boundary>
      <SafeAreaInsetsContext.Provider value={insetsOfTab}>
        <AboveTab value={isWhole ? (insets?.top ?? 0) : 0}>
          <View style={styles.tabs}>
            {route.routes?.map(
              ({ key }, at) =>
                mounted.includes(key) && (
                  <GivesWay key={key} value={givesWay(key)}>
                    <Layer isFront={key === front}>{children[at]}</Layer>
                  </GivesWay>
                ),
            )}
          </View>
        </AboveTab>
      </SafeAreaInsetsContext.Provider>
    </Page>
  );
}

const styles = StyleSheet.create({ tabs: { flex: 1 } });
