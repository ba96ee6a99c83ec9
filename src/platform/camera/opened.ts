import { keyValue } from '../key-value';

/** What lay in the package's folder when the camera was opened for a photo. It stays where the app is ended behind that. */
export const OPENED = 'camera_opened';

/** From now on, what comes to lie there is no photo that somebody has lost. */
export const forgetOpening = () => keyValue.remove(OPENED).catch(() => {});
