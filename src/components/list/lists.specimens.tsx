import { IS_PVO } from '@/config/flags';
import { t } from '@/i18n/t';
import { ImagePickerFooter } from '../kit';
import { Spinner, UloSpinner } from '../page/Spinner';
import { doNothing, type Shelf, Spread, Stage } from '../testing/specimens';
import { Illustration } from './Illustration';
import { FamilyTabLoader, ListEnd, ListLoadingFooter, ListState } from './ListState';

const PICTURES = [
  'nothingYet',
  'emptyFolder',
  'noAlbums',
  'notFound',
  'firmware',
  'error',
  'offline',
  'unreachable',
] as const;

const strings = {
  noPhotos: () => t('picker.no-photos'),
  countPhotos: (count: number) => t('picker.count-photos', { count }),
  countVideos: (count: number) => t('picker.count-videos', { count }),
  count: (photos: number, videos: number) => t('picker.count', { photos, videos }),
};

export default {
  title: 'Lists',
  specimens: {
    'ListState: empty': () => (
      <ListState
        defaultImage
        headerText="No photos yet"
        bodyText="What you add will show up here."
        hasCTA
        ctaOnPress={doNothing}
      />
    ),
    'ListState: failed': () => (
      <ListState
        errored
        headerText="Something went wrong"
        bodyText="Your files couldn’t be loaded."
        onRefresh={doNothing}
      />
    ),
    'ListState: loading, and FamilyTabLoader': () => (
      <Stage height={120}>
        <ListState loading />
        <FamilyTabLoader />
      </Stage>
    ),
    'ListEnd: the next page has failed': () => <ListEnd hasFailed onRetry={doNothing} />,
    Illustration: () => (
      <Spread>
        {PICTURES.map((name) => (
          <Illustration key={name} name={name} size={IS_PVO ? 57 : 104} />
        ))}
      </Spread>
    ),
    'UloSpinner, Spinner': () => (
      <Spread>
        <UloSpinner />
        <UloSpinner size={48} />
        <Spinner />
        <Spinner size="small" />
      </Spread>
    ),
    'ListLoadingFooter, ImagePickerFooter': () => (
      <>
        <ListLoadingFooter />
        <ImagePickerFooter photosCount={214} videosCount={9} strings={strings} />
      </>
    ),
  },
} satisfies Shelf;
