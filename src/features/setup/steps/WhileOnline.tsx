import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { SceneLayers } from '@/components/dialogs/SceneLayers';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { OfflinePage } from '@/features/attachment/pages/OfflinePage';
import { getIsOnline } from '@/store/selectors';

interface WhileOnlineProps {
  /** In place of the way out around it. */
  readonly onLeave?: () => void;
  readonly children: ReactNode;
}

/** Without a network only the offline screen shows. The page is merely hidden, with its dialogs, so that it keeps what was typed. */
export function WhileOnline({ onLeave, children }: WhileOnlineProps) {
  const isOnline = useSelector(getIsOnline);
  return (
    <>
      <View collapsable={false} aria-hidden={!isOnline} style={isOnline ? styleAtoms.flx1 : styles.hidden}>
        <SceneLayers>{children}</SceneLayers>
      </View>
      {!isOnline && <OfflinePage onBack={onLeave} />}
    </>
  );
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
});
