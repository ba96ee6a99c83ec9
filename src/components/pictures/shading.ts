import { Platform } from 'react-native';

const SHADING = 'linear-gradient(transparent, rgba(0, 0, 0, 0.55))';

/** Lets white text at the foot of a picture be read, also where that shows snow or a page of paper. */
export const shading = Platform.select<object>({
  web: { backgroundImage: SHADING },
  default: { experimental_backgroundImage: SHADING },
});
