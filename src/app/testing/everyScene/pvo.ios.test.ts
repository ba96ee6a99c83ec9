/*
 * Tries pvo on iOS, where `appLanguagePage` drops out of its scenes.
 */
import { tryEveryScene } from './everyScene';

tryEveryScene('pvo', 'ios');
