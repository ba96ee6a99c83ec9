import { Linking } from 'react-native';
import type { OnLink } from './types';

export const onLink: OnLink = (listener) => {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
};
