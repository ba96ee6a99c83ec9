import { useState } from 'react';
import { Image, type ImageSourcePropType, type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { USER_PIC_PLACEHOLDER } from '@/config/constants';
import type { RootState } from '@/store/state';
import { useTheme } from '../theme/useTheme';
import { useOnChange } from '../useOnChange';

export type AvatarSource = ImageSourcePropType | { readonly uri?: string | null };

interface UserAvatarProps {
  readonly source?: AvatarSource;
  /** Its box and corners. Without them it is a circle of 40. */
  readonly style?: StyleProp<ImageStyle>;
  readonly resizeMode?: 'cover' | 'contain';
}

/**
 * A person's picture, or the placeholder where there is none or it does not load. It is no `Picture`, because it lies on a
 * foreign server that must never see the token.
 */
export function UserAvatar({ source, style, resizeMode = 'cover' }: UserAvatarProps) {
  const { bgClr } = useTheme();
  const [failedUri, setFailedUri] = useState<string>();
  // The phone tells its network on each return, too. One that was just waking up may have carried nothing.
  const network = useSelector((state: RootState) => state.connectionInfo);
  useOnChange(network, ({ isOnline }) => isOnline && setFailedUri(undefined));
  const isAddress = typeof source === 'object';
  const uri = (isAddress && 'uri' in source && source.uri) || undefined;
  const picture = isAddress ? uri && uri !== failedUri && { uri } : source;

  return (
    <Image
      aria-hidden
      accessibilityIgnoresInvertColors
      source={picture || USER_PIC_PLACEHOLDER}
      resizeMode={resizeMode}
      onError={() => setFailedUri((before) => uri ?? before)}
      style={[styles.avatar, bgClr.quaternary, style]}
    />
  );
}

const styles = StyleSheet.create({
  avatar: { width: 40, height: 40, borderRadius: 999 },
});
