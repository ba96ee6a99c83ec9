/*
 * Tries ulo on iOS, with `dd` but without `autoBackupFolders` and `appLanguagePage`.
 */
import { tryEveryScene } from './everyScene';

tryEveryScene('ulo', 'ios');
