/*
 * Builds the payload-free action that asks for the connectivity state.
 */
import { NETWORK } from '../types/session';
import { action } from './action';

export const network = {
  requestInternetConnectivityInfo: () => action(NETWORK.CONNECTIVITY_REQUEST),
};
