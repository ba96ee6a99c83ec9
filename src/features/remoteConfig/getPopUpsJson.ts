import { apiCheckPopUps } from '@/net/remoteConfig/requests';
import { request } from '@/store/requests/request';
import { POPUPS } from '@/store/types/app/configuration';

/** Asks which clouds a box cannot import from at the moment. */
export const getPopUpsJson = () => request(POPUPS.GET, [apiCheckPopUps], { activity: POPUPS.GET, path: POPUPS.GET });
