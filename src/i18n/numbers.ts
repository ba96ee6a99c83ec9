import { DECIMAL_POINT_LANGUAGES } from '@/config/constants';
import { getLocalInitials } from './currentLanguage';

/** A number, or a size such as "790.14 kB", with the decimal comma that most languages write. */
export const localNumber = (text: string | number): string =>
  DECIMAL_POINT_LANGUAGES.includes(getLocalInitials()) ? String(text) : String(text).replace(/(\d)\.(?=\d)/g, '$1,');
