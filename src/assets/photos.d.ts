/**
 * Types the default import of a .jpg file as an `ImageSourcePropType`.
 */
declare module '*.jpg' {
  import type { ImageSourcePropType } from 'react-native';

  const photo: ImageSourcePropType;
  export default photo;
}
