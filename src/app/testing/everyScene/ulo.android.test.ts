/*
 * Tries ulo on Android, where `dd` is skipped as iOS only.
 */
import { tryEveryScene } from './everyScene';

tryEveryScene('ulo', 'android');
