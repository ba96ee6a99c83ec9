import { Linking } from 'react-native';

/** Opens an address outside the app, or does nothing where nothing can open it. */
export async function openURL(url: string): Promise<void> {
  try {
    if (await Linking.canOpenURL(url)) await Linking.openURL(url);
  } catch {
    // The page that was left stays on screen: there is nothing to tell.
  }
}
