import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Offline } from '@/components/connection/screens';
import { Page } from '@/components/page/Page';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { getIsOnline } from '@/store/selectors';

/** Without a network only the offline screen shows. The page is merely hidden, so that it keeps what was typed. */
export function WhileOnline({ children }: { readonly children: ReactNode }) {
  const isOnline = useSelector(getIsOnline);
  return (
    <>
      <View aria-hidden={!isOnline} style={isOnline ? styleAtoms.flx1 : styles.hidden}>
        {children}
      </View>
      {!isOnline && (
        <Page>
          <Offline />
        </Page>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
});
