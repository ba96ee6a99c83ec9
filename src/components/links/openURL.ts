import { Linking } from 'react-native';
import { isOpenable } from '@/config/constants';

/** Opens an address outside the app, or does nothing where it may not leave the app or nothing can open it. */
export async function openURL(url: string): Promise<void> {
  if (!isOpenable(url)) return;
  try {
    if (await Linking.canOpenURL(url)) await Linking.openURL(url);
  } catch {
    // The page that was left stays on screen: there is nothing to tell.
  }
}
