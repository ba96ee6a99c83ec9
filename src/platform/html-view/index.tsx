import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { loadWebView } from './loadWebView';
import type { HtmlViewProps } from './types';

const WebView = lazy(loadWebView);

/** An address outside of this list would not be refused, but handed to the phone's browser. */
const EVERY_ORIGIN = ['*'];

export const HtmlView = ({ html, label }: HtmlViewProps) => (
  <View aria-label={label} style={styles.frame}>
    <Suspense>
      <WebView
        source={{ html }}
        javaScriptEnabled={false}
        originWhitelist={EVERY_ORIGIN}
        onShouldStartLoadWithRequest={({ url }) => url === 'about:blank'}
        scrollEnabled={false}
        // Or an iPhone would give its status bar the colour of the first look again at every alert.
        autoManageStatusBarEnabled={false}
        // Or Android would enlarge its texts with the phone's, and the frame would cut them off.
        textZoom={100}
        androidLayerType="software"
      />
    </Suspense>
  </View>
);

const styles = StyleSheet.create({ frame: { flex: 1, pointerEvents: 'none' } });
