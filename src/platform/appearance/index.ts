import { Appearance } from 'react-native';

export type ColorScheme = 'light' | 'dark';

export const getColorScheme = (): ColorScheme => (Appearance.getColorScheme() === 'dark' ? 'dark' : 'light');

export function onColorSchemeChange(listener: (scheme: ColorScheme) => void): () => void {
  const subscription = Appearance.addChangeListener(() => listener(getColorScheme()));
  return () => subscription.remove();
}
