import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { MediaFileThumbnails, type ThumbnailProps } from '@/components/pictures/MediaFileThumbnails';
import type { AddressBuilders } from '@/components/pictures/thumbnailSource';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { SIZE_200_C } from '@/config/constants';
import { getGetShareTabThumbnailSource } from '@/net/bound';

interface Props extends Omit<ThumbnailProps, 'getThumbnailSource' | 'getThumbnailOriginalSource'> {
  /** The relay address of the box that holds the file. */
  readonly proxy?: string;
}

/** Where the box behind a relay has its pictures. */
export function useAddressesOn(proxy = ''): AddressBuilders {
  const getSource = useSelector(getGetShareTabThumbnailSource);
  return useMemo(
    () => ({
      getThumbnailSource: (id, _width, _height, ...size) => getSource(proxy, id, ...size),
      getThumbnailOriginalSource: (id) => ({ baseImageUri: getSource(proxy, id, SIZE_200_C).uri }),
    }),
    [getSource, proxy],
  );
}

/** The small picture of a shared item. It is drawn again only for another content or width. */
export const ShareTabThumbnails = memo(
  function ShareTabThumbnails({ proxy, customsStyle, ...thumbnail }: Props) {
    return (
      <MediaFileThumbnails
        fontSize={11}
        {...thumbnail}
        {...useAddressesOn(proxy)}
        customsStyle={[styleAtoms.bgSilver, customsStyle]}
      />
    );
  },
  (before, now) =>
    before.file?.id === now.file?.id && before.file?.eTag === now.file?.eTag && before.width === now.width,
);
