import { memo } from 'react';
import { useSelector } from 'react-redux';
import { MediaFileThumbnails, type ThumbnailProps } from '@/components/pictures/MediaFileThumbnails';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { SIZE_200_C } from '@/config/constants';
import { getGetShareTabThumbnailSource } from '@/net/bound';

interface Props extends Omit<ThumbnailProps, 'getThumbnailSource' | 'getThumbnailOriginalSource'> {
  /** The relay address of the box that holds the file. */
  readonly proxy?: string;
}

/** The small picture of a shared item. It is drawn again only for another content or width. */
export const ShareTabThumbnails = memo(
  function ShareTabThumbnails({ proxy = '', customsStyle, ...thumbnail }: Props) {
    const { file, expectedImageSize = SIZE_200_C, tempSizeMax = 50 } = thumbnail;
    const getSource = useSelector(getGetShareTabThumbnailSource);
    const sourceOf = (id: string) =>
      getSource(proxy, id, expectedImageSize, file?.image?.previewSourceHeight || undefined, tempSizeMax);
    return (
      <MediaFileThumbnails
        fontSize={11}
        {...thumbnail}
        getThumbnailSource={sourceOf}
        getThumbnailOriginalSource={(id) => ({ baseImageUri: sourceOf(id).uri })}
        customsStyle={[styleAtoms.bgSilver, customsStyle]}
      />
    );
  },
  (before, now) =>
    before.file?.id === now.file?.id && before.file?.eTag === now.file?.eTag && before.width === now.width,
);
