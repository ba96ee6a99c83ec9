/*
 * Registers one test for each scene that crh opens first on Android.
 */
import { tryEveryScene } from './everyScene';

tryEveryScene('crh', 'android');
