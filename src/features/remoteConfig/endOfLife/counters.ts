import { keyValue } from '@/platform/key-value';

// What people do at the end of support is counted on the phone: by then nobody is signed in.
export const EOS_POP_UP_VIEW_COUNT = 'eosPopUpViewCount';
export const EOS_KBA_CLICK_COUNT = 'eosKbaClickCount';

export const getCount = (key: string) => keyValue.get(key).catch(() => null);

export async function incrementCount(key: string): Promise<void> {
  const count = Number.parseInt((await getCount(key)) ?? '', 10) || 0;
  await keyValue.set(key, String(count + 1)).catch(() => {});
}
