export { forgetPictures as clearPictures } from './pictureStore';
