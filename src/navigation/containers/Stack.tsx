import { StyleSheet } from 'react-native';
import { ScreenStack, ScreenStackItem } from 'react-native-screens';
import { GivesWay, Surrounding, useGivingWay, useIsPageCovered } from '@/components/dialogs/layers';
import { isIOS } from '@/config/checks';
import { onSwipedAway } from '../nav';
import type { ContainerProps } from '../router/route';
import { sceneOf } from '../router/sceneTable';

const TRANSITION = isIOS ? 'slide_from_right' : 'fade_from_bottom';

/**
 * Scenes that lie on one another, moved by the phone itself. An iPhone would also take a scene away from beneath its own
 * dialog or conversation, and since iOS 26 for a stroke anywhere on it, as over the bar of a song or the photos being picked.
 */
export function Stack({ route: { routes = [], index }, children }: ContainerProps) {
  const isPageCovered = useIsPageCovered();
  const givesWay = useGivingWay(index);
  return (
    <ScreenStack style={styles.stack}>
      {routes.map(({ key, routeName }, at) => (
        <ScreenStackItem
          key={key}
          screenId={key}
          activityState={2}
          style={StyleSheet.absoluteFill}
          headerConfig={{ hidden: true }}
          stackAnimation={TRANSITION}
          gestureEnabled={isIOS && at > 0 && !isPageCovered && !!sceneOf(routeName).swipe}
          fullScreenSwipeEnabled={false}
          nativeBackButtonDismissalEnabled={false}
          onDismissed={({ nativeEvent }) => onSwipedAway(key, nativeEvent.dismissCount)}
          aria-hidden={at !== index}
        >
          <GivesWay value={givesWay(at)}>
            <Surrounding isCovered={at !== index}>{children[at]}</Surrounding>
          </GivesWay>
        </ScreenStackItem>
      ))}
    </ScreenStack>
  );
}

const styles = StyleSheet.create({ stack: { flex: 1 } });
