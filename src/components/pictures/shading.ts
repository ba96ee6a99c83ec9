import { Platform } from 'react-native';

/** Lets white text at the foot of a picture be read, also where that shows snow or a page of paper. Begins at a height in %. */
export function shadingFrom(start: number) {
  const gradient = `linear-gradient(transparent ${start}%, rgba(0, 0, 0, 0.55))`;
  return Platform.select<object>({
    web: { backgroundImage: gradient },
    default: { experimental_backgroundImage: gradient },
  });
}
