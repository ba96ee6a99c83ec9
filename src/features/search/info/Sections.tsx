/*
 * Shows the further facts of a file as foldable sections: camera, tags, description and place. A
 * section appears only if the store has something for it, and a single piece of state names the
 * one that is open. Tags are handed back to the parent through onTag, and the place brings its
 * address and, where possible, a map.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon, type IconName } from '@/components/icons/Icon';
import { BaseText } from '@/components/text/BaseText';
import { Link } from '@/components/text/Link';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { isIOS } from '@/config/checks';
import { IS_ANDROID_MAPS, IS_IOS_MAPS } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { type TextKey, t } from '@/i18n/t';
import { MapPage, MapView } from '@/platform/map';
import type { LatLng } from '@/platform/map/types';
import { getGeoLocationInfo, getIsOnline } from '@/store/selectors';
import { addressOf, getFileCameraInfo, getOwnFile, getShownFile } from './facts';
import { generateMapBasedOnLatLong } from './mapPage';
import { fileInfoTextStyle, InfoRow } from './rows';

/**
 * Icon and text key of each section. The satisfies clause checks both against their types while
 * keeping the four keys exact, so SectionKey follows from this table.
 */
const HEADERS = {
  CameraInfo: ['camera', 'file-info.camera-info.title'],
  Tags: ['tag', 'tags'],
  Description: ['description', 'description'],
  GeoLocation: ['place', 'file-info.geolocation.title'],
} as const satisfies Record<string, readonly [IconName, TextKey]>;

type SectionKey = keyof typeof HEADERS;

/** What unfolds below the rows, one section at a time. */
export function Sections({ onTag }: { readonly onTag: (tag: string) => void }) {
  // One key rather than a flag for each section, so opening one closes the other. On iOS the place
  // starts open, elsewhere nothing does. If the file has no place, the key matches no section and
  // all are folded.
  const [open, setOpen] = useState<SectionKey | undefined>(isIOS ? 'GeoLocation' : undefined);
  // Tags and description come from the shown file, the camera lines from the own file; the two
  // selectors are not interchangeable here.
  const { autoTags, description } = useSelector(getShownFile);
  const cameraLines = getFileCameraInfo(useSelector(getOwnFile));
  const place = useSelector(getGeoLocationInfo);
  const { latitude, longitude } = place;

  // A plain function called during render, not a component. The body's elements are made by the
  // caller even when folded, but they are mounted only while open, so a folded map doesn't load.
  // With 'Tags' open, a press on it folds it, and a press on 'Description' swaps the two.
  function section(key: SectionKey, body: ReactNode) {
    const [icon, label] = HEADERS[key];
    const isOpen = open === key;
    return (
      <View style={styles.section}>
        <Touchable
          accessibilityLabel={t(label)}
          aria-expanded={isOpen}
          onPress={() => setOpen(isOpen ? undefined : key)}
          style={styles.header}
        >
          <Icon name={icon} size={22} color={colors.white} />
          <BaseText text={t(label)} style={styles.title} />
          <Icon name="chevron-down" size={22} color={colors.lightGray} style={isOpen && styles.turned} />
        </Touchable>
        {isOpen && <View style={styles.body}>{body}</View>}
      </View>
    );
  }

  // The conditions are turned into real booleans, since React Native can't draw a bare 0 or an
  // empty string outside a text element. Repeated tags are merged, as each one is also the key of
  // its link: 'sea', 'dog', 'sea' gives two links.
  return (
    <View style={styles.sections}>
      {cameraLines.length > 0 &&
        section('CameraInfo', <BaseText text={cameraLines.join('\n')} style={fileInfoTextStyle} />)}
      {!!autoTags?.length &&
        section(
          'Tags',
          <View style={styles.tags}>
            {[...new Set(autoTags)].map((tag) => (
              <Link key={tag} text={tag} onPress={() => onTag(tag)} style={styles.tag} textStyles={styles.tagText} />
            ))}
          </View>,
        )}
      {!!description &&
        section(
          'Description',
          <ScrollView nestedScrollEnabled tabIndex={0} style={styles.description}>
            <BaseText text={description} style={fileInfoTextStyle} />
          </ScrollView>,
        )}
      {!!latitude &&
        !!longitude &&
        section(
          'GeoLocation',
          <>
            <InfoRow infoLabel={t('file-info.geolocation.address')} value={addressOf(place)} />
            <PlaceMap latitude={latitude} longitude={longitude} />
          </>,
        )}
    </View>
  );
}

/**
 * The map is an extra. When it can't be shown this gives null, and the address row above it still
 * stands.
 */
function PlaceMap(latlng: LatLng) {
  // The hook has to run before the early return below, so that the order of hooks is the same in
  // each render.
  const isOnline = useSelector(getIsOnline);
  // Where the coordinates are not fit for the page, they are not for the phone's own map either.
  const html = generateMapBasedOnLatLong(latlng.latitude, latlng.longitude);
  // Three things must hold: the phone is online, the page could be made from the coordinates, and
  // the flag of this platform is on.
  if (!isOnline || !html || !(isIOS ? IS_IOS_MAPS : IS_ANDROID_MAPS)) return null;
  // On iOS the native view takes the coordinates themselves, and the html has served as a check
  // alone. Elsewhere the html is what gets drawn.
  return (
    <View testID="map" style={styles.map}>
      {isIOS ? (
        <MapView latlng={latlng} zoomEnabled scrollEnabled />
      ) : (
        <MapPage html={html} label={t('file-info.geolocation.title')} />
      )}
    </View>
  );
}

/**
 * The description is capped at 128 and scrolls inside, so a long one doesn't push the place out of
 * reach. The map needs its fixed height, as it has no content to give it one, and the hidden
 * overflow cuts it to the rounded corners.
 */
const styles = StyleSheet.create({
  sections: { marginTop: space[1] },
  section: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.darkGray },
  header: { flexDirection: 'row', alignItems: 'center', gap: space[2], minHeight: 56 },
  title: { flex: 1, color: colors.white, fontSize: 16 },
  turned: { transform: [{ rotate: '180deg' }] },
  body: { gap: space[1], paddingBottom: space[2] },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: space[1] },
  tag: {
    paddingHorizontal: 14,
    paddingVertical: space[1],
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.white,
    borderRadius: 15,
    backgroundColor: 'rgba(255, 255, 255, 0.85)',
  },
  tagText: { color: colors.black, fontSize: 16 },
  description: { maxHeight: 128 },
  map: { height: isTablet ? 400 : 220, borderRadius: 8, overflow: 'hidden', backgroundColor: colors.darkGray },
});
