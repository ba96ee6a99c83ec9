/*
 * Words the loading, error and empty states of a media list on top of one shared `ListState`.
 * Callers' props are spread last and can replace the texts, except that `loading` can't be
 * switched off.
 */
import { ListState, type ListStateProps } from '@/components/list/ListState';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import type { MediaType } from '@/store/state/content/timeline';

export const ListStateLoading = (props: ListStateProps) => <ListState {...props} loading />;

export const ListStateErrored = (props: ListStateProps) => (
  <ListState
    errored
    headerText={t('media-list.error-list-header')}
    bodyText={t('media-list.error-list-body')}
    {...props}
  />
);

/**
 * Takes `type` out, so it isn't passed on. Without one the general header is used.
 */
export const ListStateEmpty = ({ type, ...props }: ListStateProps & { readonly type?: MediaType }) => (
  <ListState
    defaultImage
    headerText={t(type === 'VIDEOS' ? 'media-list.empty-list-header-video' : 'media-list.empty-list-header')}
    bodyText={t(`media-list.empty-list-description.${PROJECT_TYPE}`, { productName: DEFAULT_DEVICE_NAME })}
    {...props}
  />
);
