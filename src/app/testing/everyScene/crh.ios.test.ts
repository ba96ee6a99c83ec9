/*
 * Walks the iOS scenes of crh, without the phone's back button.
 */
import { tryEveryScene } from './everyScene';

tryEveryScene('crh', 'ios');
