import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_600SemiBold } from '@expo-google-fonts/inter/600SemiBold';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { FontDisplay, loadAsync } from 'expo-font';

const FONTS = { Inter_400Regular, Inter_600SemiBold, Inter_700Bold };

/** Called once at start, and not waited for: until a font is there, and if it never comes, the system's shows the text. */
export function loadFonts() {
  for (const [family, uri] of Object.entries(FONTS)) {
    loadAsync({ [family]: { uri, display: FontDisplay.SWAP } }).catch(() => {});
  }
}
