/*
 * Tries pvo on Android, leaving pages by the back button first.
 */
import { tryEveryScene } from './everyScene';

tryEveryScene('pvo', 'android');
