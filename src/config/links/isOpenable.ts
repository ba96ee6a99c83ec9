/** The scheme of links into this app. */
export const APP_SCHEME = 'sorelo';

const SCHEMES = ['http', 'https', 'mailto', 'tel', 'market', 'itms-apps', 'itms-appss', APP_SCHEME];

/** Whether an address may leave the app. Some come from the cloud, and the phone would open whatever they name. */
export const isOpenable = (address: string): boolean =>
  SCHEMES.includes(/^([a-z][a-z\d+.-]*):/i.exec(address)?.[1]?.toLowerCase() ?? '');
