/*
 * Lists suggestions for the typed text and opens the files of the one that is pressed. Groups and
 * text come from the store, `suggestionRows` turns them into title rows and group rows, and `Rows`
 * draws them with the functions below. Pressing a row goes through `open`, which prepares the
 * store before it navigates. With no rows the list is not mounted at all.
 */
import { useMemo } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { Rows } from '@/components/rows/Rows';
import { BaseText } from '@/components/text/BaseText';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { IS_ULO } from '@/config/flags';
import { type Group, keyOfGroup } from '@/features/albums/groups/rows';
import { navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { search } from '@/store/actions/content/search';
import { getAutoSearchGroups, getSearchString } from '@/store/selectors';
import { type Suggestion, type SuggestionRow, suggestionRows } from './suggestions';

/**
 * Used both for the height told to `Rows` and for the style of the row. The two have to agree, or
 * rows would be placed where they are not drawn.
 */
const ROW_HEIGHT = 50;
const PICTURE = { width: 32, height: 32 };
const INSET = 18;

const keyOf = ({ key }: SuggestionRow) => key;
const heightOf = () => ROW_HEIGHT;
/**
 * The key is taken out because React does not accept it as part of spread props. A `title` field
 * is what tells a heading from a suggestion.
 */
const renderRow = ({ key: _, ...row }: SuggestionRow) =>
  'title' in row ? <Title text={row.title} /> : <SuggestedRow {...row} />;

function open(group: Group) {
  // The order matters: old albums are cleared and the files requested before the next screen
  // opens, so it does not start on the previous group's data.
  Keyboard.dismiss();
  // No albums are asked for from here, and those of an earlier group must not pass for this one's.
  store.dispatch(search.onClearAlbumsFromGroup());
  store.dispatch(search.onGetFilesFromGroup(keyOfGroup(group)));
  navToScene('filesByGroupListView');
}

/** The places and tags that the box has found for the text being typed. */
export function AutoSearch() {
  const groups = useSelector(getAutoSearchGroups);
  const text = useSelector(getSearchString);
  // The animation has to be set up before the new rows are committed. Inside the memo that happens
  // only when groups or text change, so other renders, such as a change of theme, do not animate
  // the list.
  const rows = useMemo(() => {
    configureNextLayoutAnimation(200, 'opacity');
    return suggestionRows(groups ?? [], text);
  }, [groups, text]);
  // An iPhone's keyboard covers the end of the list.
  return (
    rows.length > 0 && (
      <Rows
        testID="search-suggestions"
        onScrollBeginDrag={Keyboard.dismiss}
        {...{ rows, keyOf, heightOf, renderRow }}
      />
    )
  );
}

function Title({ text }: { readonly text: string }) {
  const { borderClr, textClr } = useTheme();
  return (
    <View style={[styleAtoms.tabletLandscapeWidth, styles.row]}>
      <View style={[styles.line, styleAtoms.borderBHL, borderClr.quaternary]}>
        <BaseText role="heading" text={text} truncate style={[styles.text, styles.title, textClr.secondary]} />
      </View>
    </View>
  );
}

function SuggestedRow({ group, lead, bold, rest }: Suggestion) {
  const { bgClr, borderClr, textClr } = useTheme();
  // Only the first file serves as the cover. Without an `id` there is nothing to load, and the
  // placeholder is drawn at once.
  const cover = group.files?.[0];
  // Used twice: in place of a missing cover, and as the fallback when the cover fails to load. A
  // group with a city gets the place icon, any other the tag.
  const placeholder = (
    <View style={[styles.placeholder, bgClr.quaternary]}>
      <Icon name={group.city ? 'place' : 'tag'} size={18} />
    </View>
  );
  // The name is split so that its middle part can be bold. "New ", "Yo" and "rk" are joined again
  // for the label, so it is spoken as one name.
  return (
    <Touchable
      accessibilityLabel={lead + bold + rest}
      onPress={() => open(group)}
      style={[styleAtoms.tabletLandscapeWidth, styles.row]}
    >
      <View aria-hidden style={styles.picture}>
        {cover?.id ? (
          <MediaFileThumbnails
            file={{ ...cover, mimeType: cover.mimeType ?? 'image/jpeg' }}
            onErrorSource={placeholder}
            isGroupThumbnail
            albumThumbnail
            {...PICTURE}
          />
        ) : (
          placeholder
        )}
      </View>
      <View style={[styles.line, styleAtoms.borderBHL, borderClr.quaternary]}>
        <BaseText truncate style={[styles.text, textClr.secondary]}>
          {lead}
          <BaseText text={bold} style={[styles.text, styles.found, textClr.secondary]} />
          {rest}
        </BaseText>
      </View>
    </Touchable>
  );
}

/**
 * The line under a suggestion starts at 64, which is the inset of 18, the picture of 32 and the
 * gap of 14. Under a title, which has no picture, it starts at 18.
 */
const styles = StyleSheet.create({
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 14, paddingLeft: INSET },
  line: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', paddingRight: INSET },
  picture: { ...PICTURE, borderRadius: PICTURE.width / 2, overflow: 'hidden' },
  placeholder: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 16 },
  title: { fontWeight: '700' },
  found: { fontWeight: isAndroid && !IS_ULO ? '700' : '600' },
});
