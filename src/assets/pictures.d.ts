/**
 * Types the default import of a .png file as an `ImageSourcePropType`.
 */
declare module '*.png' {
  import type { ImageSourcePropType } from 'react-native';

  const picture: ImageSourcePropType;
  export default picture;
}
