/*
 * Shows the release notes kept in the store and reports how the page was left. The notes come
 * through `getWhatsNewPopUpBody`; each feature's items pass through `FeatureItem`, which turns an
 * item into a paragraph, a run of links or a framed picture. All the ways out dispatch
 * `onHideWhatsNew`, and its argument decides the outcome: with the running version the notes are
 * stored as read, without it they are only put away. Nothing is drawn while there are no notes.
 */
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Icon } from '@/components/icons/Icon';
import { openURL } from '@/components/links/openURL';
import { UloSpinner } from '@/components/page/Spinner';
import { useTheme } from '@/components/theme/useTheme';
import { WHATS_NEW_WEB_PAGE_URL } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { whatsNew } from '@/store/actions/app/configuration';
import { appVersion, getWebViewUrl, getWhatsNewPopUpBody } from '@/store/selectors';
import type { WhatsNewItem } from '@/store/state/app/configuration';
import { useActions } from '@/store/useActions';
import { NoticePage, Paragraph, Runs } from '../notices';

/**
 * The frame takes this height before the picture arrives, since a remote image has no size of its
 * own until then. Landscape pictures get half: 500 on a tablet, 300 on a phone.
 */
const PICTURE_HEIGHT = isTablet ? 1000 : 600;

/** The notes of the running version. They count as read once the page is closed with its cross. */
export function WhatsNewPage() {
  const { onHideWhatsNew } = useActions(whatsNew);
  const { textClr } = useTheme();
  const { whatsNew: notes, releaseDate, releaseVersion = '' } = useSelector(getWhatsNewPopUpBody);
  // This hook has to stay above the early return, because React needs the same hooks on every
  // render. When there are no notes it closes the popup and records the version, so the page does
  // not stay open with nothing to show.
  useEffect(() => {
    if (!notes) onHideWhatsNew(appVersion);
  }, [notes, onHideWhatsNew]);
  if (!notes) return null;

  const allUpdates = {
    title: t('force-update.see-all-updates'),
    testID: 'button-to-web-whats-new',
    // No version is passed, so the reducer leaves the read version as it is and the notes may open
    // again after a later check.
    onPress() {
      onHideWhatsNew();
      openURL(`${getWebViewUrl()}${WHATS_NEW_WEB_PAGE_URL}`);
    },
  };

  return (
    <NoticePage
      title={t('force-update.whats-new-label')}
      closeIcon="close"
      onClose={() => onHideWhatsNew(appVersion)}
      onBack={() => onHideWhatsNew()}
      button={IS_PVO ? undefined : allUpdates}
    >
      <View>
        <Paragraph text={releaseDate} style={styles.heading} />
        <Paragraph text={`${t('force-update.version-release')}: ${releaseVersion}`} style={textClr.quaternary} />
      </View>
      {notes.releaseHeaderDescription ? <Paragraph text={notes.releaseHeaderDescription} /> : null}
      {notes.features?.map(({ featureName, featureBody }, at) => (
        <View key={at} style={styles.feature}>
          {featureName ? <Paragraph role="heading" text={featureName} style={styles.heading} /> : null}
          {featureBody.map((item, place) => (
            <FeatureItem key={place} item={item} />
          ))}
        </View>
      ))}
      <View style={[styles.bar, { backgroundColor: textClr.primary.color }]} />
      <Paragraph text={t('force-update.whats-new-footer', { productName: DEFAULT_DEVICE_NAME })} />
    </NoticePage>
  );
}

function FeatureItem({ item }: { readonly item: WhatsNewItem }) {
  // Types 0 and 4 are text and linked runs; whatever else arrives is drawn as a picture, and 3 is
  // the one that gets the low frame. A text item without text draws nothing.
  if (item.type === 0) return item.text ? <Paragraph text={item.text} /> : null;
  if (item.type !== 4) return <ImageWithLoader item={item} isLandscape={item.type === 3} />;
  const runs = item.texts.map(({ text, link }) =>
    link ? { text, isBold: true, onPress: () => openURL(link) } : { text },
  );
  return <Runs runs={runs} />;
}

interface ImageWithLoaderProps {
  readonly item: { readonly url: string; readonly imageDescription?: string };
  readonly isLandscape: boolean;
}

/** A plain image and not a `Picture`: the person's token must not travel to the maker's site. */
function ImageWithLoader({ item: { url, imageDescription }, isLandscape }: ImageWithLoaderProps) {
  const { textClr, tintClr } = useTheme();
  // The spinner lies over the image while loading. An error swaps the image for an icon, and
  // nothing sets the phase back to loading, so a failed picture is not tried again while mounted.
  const [phase, setPhase] = useState<'loading' | 'loaded' | 'errored'>('loading');
  return (
    <View style={styles.figure}>
      <View style={[styles.frame, { height: isLandscape ? PICTURE_HEIGHT / 2 : PICTURE_HEIGHT }]}>
        {phase === 'errored' ? (
          <Icon name="photos" size={96} style={tintClr.quinary} />
        ) : (
          <Image
            aria-hidden
            source={{ uri: url }}
            resizeMode="contain"
            onLoad={() => setPhase('loaded')}
            onError={() => setPhase('errored')}
            style={StyleSheet.absoluteFill}
          />
        )}
        {phase === 'loading' && <UloSpinner size={50} />}
      </View>
      {imageDescription ? <Paragraph text={imageDescription} style={[styles.caption, textClr.secondary]} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  feature: { gap: 8, marginTop: 8 },
  bar: { width: 36, height: 4, alignSelf: 'center', marginVertical: 16, borderRadius: 2 },
  figure: { gap: 8, marginVertical: 8 },
  frame: { alignItems: 'center', justifyContent: 'center' },
  caption: { textAlign: 'center' },
});
