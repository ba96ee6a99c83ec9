// The labelled rows of the information page.
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Icon } from '@/components/icons/Icon';
import { LateSpinner } from '@/components/page/Spinner';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { isTablet } from '@/config/phone';
import { getPersonName } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getAvatarSource } from '@/store/people/avatars';
import * as select from '@/store/selectors';
import { getOwnFile, getPeopleWithAccess } from './facts';

/**
 * Fixed to white because the page is black in every theme. The labels and values below spread it
 * into their own styles, so a change here moves both.
 */
export const fileInfoTextStyle = { color: colors.white, fontSize: 14, lineHeight: 20 } as const;

/**
 * The label's share of the row, chosen by device once and by window shape at each drawing. A wide
 * window has more room, so a smaller share is enough.
 */
const LABEL_WIDTH = isTablet ? ({ upright: '25%', wide: '20%' } as const) : ({ upright: '40%', wide: '30%' } as const);

function Row({
  label,
  isTall,
  children,
}: {
  readonly label: string;
  readonly isTall?: boolean;
  readonly children: ReactNode;
}) {
  // The hook draws the row again when the window turns or is resized. A square window counts as
  // upright.
  const { width, height } = useWindowDimensions();
  return (
    <View style={[styles.row, isTall && styles.tall]}>
      <BaseText text={label} style={[styles.label, { width: LABEL_WIDTH[width > height ? 'wide' : 'upright'] }]} />
      {children}
    </View>
  );
}

interface InfoRowProps {
  readonly infoLabel: string;
  readonly value?: string | null;
  /**
   * Takes the place of the value, but only in a row that has one, because an empty value removes
   * the row first.
   */
  readonly withSpinner?: boolean;
}

export function InfoRow({ infoLabel, value, withSpinner }: InfoRowProps) {
  // A fact that is not known leaves no label behind, so callers can pass what they have without
  // checking it.
  if (!value) return null;
  return (
    <Row label={infoLabel}>
      {withSpinner ? <LateSpinner size="small" color={colors.white} /> : <BaseText text={value} style={styles.value} />}
    </Row>
  );
}

/** Who may see the item, and whether a link leads to it. In an album those are the album's people and link. */
export function PeopleRow({ isInAlbum }: { readonly isInAlbum: boolean }) {
  // The selectors for album and file both run whatever isInAlbum says, since hooks must be called
  // in the same order at every drawing.
  const isLoading = useSelector(select.getFileInfoShowSpinner);
  // The album may have no list yet, and the map over people below needs an array.
  const albumPeople = useSelector(select.getAlbumSharedWithUsers) ?? [];
  const filePeople = useSelector(getPeopleWithAccess);
  const people = isInAlbum ? albumPeople : filePeople;
  const isAlbumLinked = useSelector(select.getAlbumShared);
  // Undefined for an item that is not among the person's own files, which then shows no link.
  const isFileLinked = useSelector(getOwnFile)?.publiclyShared;

  return (
    <Row isTall label={t('file-info.people-with-access-title')}>
      {isLoading ? (
        <LateSpinner size="small" color={colors.white} />
      ) : (
        <ScrollView horizontal testID="people-with-access" contentContainerStyle={styles.people}>
          {people.map((person) => {
            // The avatar is a picture, so this name is what a screen reader has to go by. The
            // email address stands in when there is no name.
            const name = getPersonName(person) || person.email;
            return (
              <View key={person.user_id} accessible role="img" aria-label={name}>
                <UserAvatar source={{ uri: getAvatarSource(person) ?? undefined }} />
              </View>
            );
          })}
          {(isInAlbum ? isAlbumLinked : isFileLinked) && (
            <View testID="public-link" style={styles.link}>
              <Icon name="link" size={20} color={colors.white} />
            </View>
          )}
        </ScrollView>
      )}
    </Row>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingVertical: space[1] },
  tall: { alignItems: 'center', minHeight: 56 },
  // Room for the longest word. Its part of the row would break that on a small phone and in a tablet's narrow window.
  label: { ...fileInfoTextStyle, flexShrink: 0, minWidth: 126, paddingRight: space[1], fontWeight: '600' },
  value: { ...fileInfoTextStyle, flex: 1, minWidth: 0 },
  people: { gap: space[1] },
  link: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: colors.darkGray,
  },
});
