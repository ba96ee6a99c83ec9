/*
 * Three presets of one list state: loading, failed and empty. The caller's props are spread last,
 * so a text passed in replaces the default.
 */
import { ListState, type ListStateProps } from '@/components/list/ListState';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';

export const ListStateLoading = (props: ListStateProps) => <ListState loading {...props} />;

export const ListStateErrored = (props: ListStateProps) => (
  <ListState
    errored
    headerText={t('file-explorer.error-list-header')}
    bodyText={t('file-explorer.error-list-body')}
    {...props}
  />
);

/**
 * PROJECT_TYPE is part of the translation key, so a new type needs its own text.
 */
export const ListStateEmpty = (props: ListStateProps) => (
  <ListState
    fileExplorerEmpty
    headerText={t('file-explorer.empty-list-header')}
    bodyText={t(`file-explorer.empty-list-body.${PROJECT_TYPE}`, { productName: DEFAULT_DEVICE_NAME })}
    {...props}
  />
);
