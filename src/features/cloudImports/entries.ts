// What the page says of each provider, from what the box and the maker have told.
import { DEFAULT_DEVICE_NAME } from '@/config/constants';
import { t } from '@/i18n/t';
import type { CloudFilesystemRecord, CloudProvider, SciProviderBanner } from '@/store/state/box/deviceApps';
import { CLOUD_PROVIDERS, PROVIDER_LABEL } from './providers';

export const STATS_STATUS = { COMPLETE: 'complete', IN_PROGRESS: 'in progress', PAUSED: 'paused' } as const;

export const SCI_ERRORS = {
  NETWORK: 'errNetwork',
  PROVIDER: 'errCloudProviderAuth',
  STORAGE: 'errInsufficientStorage',
  OTHER: 'errOther',
  COMMON: 'errCommon',
  SCOPES: 'insufficientScopes',
  ACCESS_DENIED: 'access_denied',
} as const;

const productName = DEFAULT_DEVICE_NAME;

export function getStatusTitle(status: string, filesCount?: number): string {
  if (status === STATS_STATUS.PAUSED) return t('sci.import-paused');
  if (status === STATS_STATUS.COMPLETE) return t('sci.import-complete');
  if (status !== STATS_STATUS.IN_PROGRESS) return status;
  return filesCount ? t('sci.import-in-progress-count', { filesCount }) : t('sci.import-in-progress');
}

const MESSAGES = new Map<string, (providerLabel: string) => string>([
  [SCI_ERRORS.NETWORK, () => t('sci.cloud-error.network', { productName })],
  [SCI_ERRORS.PROVIDER, () => t('sci.cloud-error.provider', { productName })],
  [SCI_ERRORS.STORAGE, () => t('sci.cloud-error.storage')],
  [SCI_ERRORS.OTHER, () => t('sci.cloud-error.other')],
  [SCI_ERRORS.COMMON, () => t('sci.cloud-error.common')],
  [SCI_ERRORS.SCOPES, (providerLabel) => t('sci.cloud-error.scopes', { productName, providerLabel })],
  [SCI_ERRORS.ACCESS_DENIED, () => t('sci.cloud-error.access-denied')],
]);

/** An error that the app does not know is shown as it came. */
export const getStatusMessage = (error: string, providerLabel: string) => MESSAGES.get(error)?.(providerLabel) ?? error;

export type SciProviderEntry = ReturnType<typeof entryOf>;

function entryOf(cloudProvider: CloudProvider, sources: readonly CloudFilesystemRecord[]) {
  const { id, accountHolder = '', stats = {} } = sources.find((source) => source.cloudProvider === cloudProvider) ?? {};
  const { scanStatus = '', error = '', filesCount } = stats;
  const name = PROVIDER_LABEL[cloudProvider];
  return {
    // With an empty id a disconnect would address the whole list.
    id: id || cloudProvider,
    cloudProvider,
    name,
    email: accountHolder,
    enabled: !!(id || scanStatus),
    status: scanStatus,
    statusMsg: getStatusTitle(scanStatus, filesCount),
    errorMsg: getStatusMessage(error, name),
  };
}

const GROUPS = [
  ['social', [CLOUD_PROVIDERS.GOOGLE_PHOTOS]],
  ['cloud', [CLOUD_PROVIDERS.DROPBOX, CLOUD_PROVIDERS.GOOGLE_DRIVE]],
] as const;

export const groupsOf = (sources: readonly CloudFilesystemRecord[] = []) =>
  GROUPS.map(([id, providers]) => ({
    id,
    title: t(`sci.providers.${id}-title`),
    description: t(`sci.providers.${id}-description`, { productName }),
    providers: providers.map((provider) => entryOf(provider, sources)),
  }));

/** What the maker says of a provider, and whether it has taken the provider out of service. */
export function noticeOf(provider: CloudProvider, banner: SciProviderBanner | undefined, language: string) {
  const { text, custom } = banner?.payload ?? {};
  return {
    notice: text?.description?.[language] || text?.description?.en,
    isSuspended: !!custom?.[`social-and-cloud-import-${provider}-toggle-disable`],
  };
}
