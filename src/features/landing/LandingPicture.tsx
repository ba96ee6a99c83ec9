import { Image, StyleSheet, View } from 'react-native';
import evening from '@/assets/pvo/landing/landing_bg.jpg';
import dawn from '@/assets/ulo/ftue/landing-image-ftue.jpg';
import morning from '@/assets/ulo/landing/landing-image.jpg';
import { OwnStatusBar } from '@/components/page/LightStatusBar';
import { byEdition, IS_PVO } from '@/config/flags';

/** The tone fills the place of the picture until it is there, so that a text on it can be read from the start. */
const { source, tone } = byEdition({
  ulo: { source: morning, tone: '#cdb79b' },
  crh: { source: dawn, tone: '#b4bcc6' },
  pvo: { source: evening, tone: '#3a2a20' },
});

export const LandingPicture = () => (
  <View style={styles.place}>
    <OwnStatusBar barStyle={IS_PVO ? 'light-content' : 'dark-content'} />
    <Image source={source} resizeMode="cover" aria-hidden style={styles.picture} />
  </View>
);

/** Clear of the panel that holds the buttons. */
const LIFT = IS_PVO ? 0 : 100;

const styles = StyleSheet.create({
  // A phone would take a height of 100% for that of the page without what its notches and bars cover.
  place: { position: 'absolute', top: -LIFT, right: 0, bottom: LIFT, left: 0, backgroundColor: tone },
  picture: { width: '100%', height: '100%' },
});
