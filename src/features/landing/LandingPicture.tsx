import { Image, StyleSheet } from 'react-native';
import evening from '@/assets/pvo/landing/landing_bg.jpg';
import dawn from '@/assets/ulo/ftue/landing-image-ftue.jpg';
import morning from '@/assets/ulo/landing/landing-image.jpg';
import { byEdition, IS_PVO } from '@/config/flags';

/** The tone fills the place of the picture until it is there, so that a text on it can be read from the start. */
const { source, tone } = byEdition({
  ulo: { source: morning, tone: '#cdb79b' },
  crh: { source: dawn, tone: '#b4bcc6' },
  pvo: { source: evening, tone: '#3a2a20' },
});

export const LandingPicture = () => <Image source={source} resizeMode="cover" aria-hidden style={styles.picture} />;

const styles = StyleSheet.create({
  picture: {
    position: 'absolute',
    top: IS_PVO ? 0 : -100, // clear of the panel that holds the buttons
    width: '100%',
    height: '100%',
    backgroundColor: tone,
  },
});
