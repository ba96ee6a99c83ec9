import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { MediaFileThumbnails, type ThumbnailProps } from '@/components/pictures/MediaFileThumbnails';
import type { AddressBuilders } from '@/components/pictures/thumbnailSource';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { getContentOf, type Placed } from '@/net/itemBox';

interface Props extends Omit<ThumbnailProps, 'getThumbnailSource' | 'getThumbnailOriginalSource'> {
  /** The shared item. An album's cover does not know by itself on which box it lies. */
  readonly of?: Placed;
}

/** Where the box of a shared item has its pictures. */
export function useAddressesBeside({ deviceId, network }: Placed = {}): AddressBuilders {
  const contentOf = useSelector(getContentOf);
  const proxyURL = network?.proxyURL;
  return useMemo(() => {
    const on = (id: string) => contentOf({ id, deviceId, network: proxyURL ? { proxyURL } : undefined });
    return {
      getThumbnailSource: (id, { size, ...wanted }) => on(id).thumbnail(size, wanted),
      getThumbnailOriginalSource: (id) => on(id).original(),
    };
  }, [contentOf, deviceId, proxyURL]);
}

/** The small picture of a shared item. It is drawn again only for another content or width. */
export const ShareTabThumbnails = memo(
  function ShareTabThumbnails({ of, customsStyle, ...thumbnail }: Props) {
    return (
      <MediaFileThumbnails
        fontSize={11}
        {...thumbnail}
        {...useAddressesBeside(of)}
        customsStyle={[styleAtoms.bgSilver, customsStyle]}
      />
    );
  },
  (before, now) =>
    before.file?.id === now.file?.id && before.file?.eTag === now.file?.eTag && before.width === now.width,
);
