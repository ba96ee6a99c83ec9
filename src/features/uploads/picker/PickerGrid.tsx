/*
 * Draws the picker's rows as square thumbnails, with a title and a link above a row that begins a
 * day. It holds no selection: presses and nearing the end go out through `step`, and the marks
 * come back in `rows`. Its one piece of state is the measured width, from which the side of a cell
 * follows, and from that the row heights given to `Rows`. Long presses go to the preview handlers
 * instead.
 */
import { type ReactNode, useCallback, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import type { Preview } from '@/components/pictures/MediaFileThumbnails';
import { LocalImage } from '@/components/pictures/Picture';
import { VideoOverlay } from '@/components/pictures/VideoOverlay';
import { Rows } from '@/components/rows/Rows';
import { scrollbarWidth } from '@/components/rows/scrollbarWidth';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { SelectionMark } from '@/components/toolbar/SelectionMark';
import { capitalize } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { GAP, getImageDimensions, getSectionHeader, type PickerRow, type Step } from './model';

/**
 * `styles.header` draws this height and `heightOf` counts it. If they differed, the rows would not
 * have the height that `Rows` is told.
 */
const TITLE_HEIGHT = 50;

interface Handlers {
  readonly step: (step: Step) => void;
  readonly onShowModal: (preview: Preview) => void;
  readonly onHideModal: () => void;
}

interface Props extends Handlers {
  readonly rows: readonly PickerRow[];
  readonly footer: ReactNode;
}

const keyOf = ({ rowId }: PickerRow) => rowId;
const itemsOf = ({ files }: PickerRow) => files.map(({ id }) => id);

export function PickerGrid({ rows, footer, step, onShowModal, onHideModal }: Props) {
  const window = useWindowDimensions();
  // Undefined until the first layout. Until then the width of the window stands in, so that the
  // first draw already has a usable side.
  const [width, setWidth] = useState<number>();
  // With 390 to fill and no scrollbar, the three gaps take 6 and the side is 384 / 4 = 96.
  // Fractions are rounded down, so that four cells cannot outgrow the row.
  const side = getImageDimensions((width ?? window.width) - scrollbarWidth());

  // For a side of 96 this is 98, or 148 with a title. The extra `GAP` is the space between one row
  // and the next, as `styles.cells` spaces just the cells beside each other.
  const heightOf = useCallback((row: PickerRow) => side + GAP + (row.renderTitle ? TITLE_HEIGHT : 0), [side]);
  // `rows` is no dependency, so a changed mark leaves this function as it is, and the model's
  // unchanged row records keep their worth. The steps carry the row's day because the model looks
  // for the marks to change by day.
  const renderRow = useCallback(
    (row: PickerRow) => (
      <>
        {row.renderTitle && <SectionHeader row={row} onSelectAll={() => step({ type: 'day', day: row.day })} />}
        <View style={styles.cells}>
          {row.files.map((file) => (
            <Thumbnail
              key={file.id}
              {...{ file, side, onShowModal, onHideModal }}
              onPress={() => step({ type: 'photo', id: file.id, day: row.day })}
            />
          ))}
        </View>
      </>
    ),
    [side, step, onShowModal, onHideModal],
  );

  return (
    <View style={styles.grid} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <Rows
        testID="picker-grid"
        {...{ rows, keyOf, itemsOf, heightOf, renderRow, footer }}
        staysAtTop
        nearEnd={0.5}
        onNearEnd={() => step({ type: 'nearEnd' })}
      />
    </View>
  );
}

/**
 * `selectedAll` is kept equal in the rows of a day, so the row under the title can speak for the
 * whole day.
 */
function SectionHeader({ row, onSelectAll }: { readonly row: PickerRow; onSelectAll(): void }) {
  const { textClr } = useTheme();
  const title = capitalize(getSectionHeader(row.day));
  // The link reads alike for different days, so its accessibility label adds the title of the day.
  const link = t(row.selectedAll ? 'picker.deselect-all' : 'picker.select-all');
  return (
    <View style={styles.header}>
      <Label text={title} role="heading" truncate style={[styleAtoms.font16, styles.title, textClr.primary]} />
      <Touchable accessibilityLabel={`${link}, ${title}`} onPress={onSelectAll} style={styles.link}>
        <Label text={link} style={[styleAtoms.font16, textClr.theme]} />
      </Touchable>
    </View>
  );
}

interface ThumbnailProps extends Omit<Handlers, 'step'> {
  readonly file: PickerRow['files'][number];
  readonly side: number;
  onPress(): void;
}

/** Its corner selects it. A finger that rests anywhere on it shows it large. */
function Thumbnail({ file, side, onPress, onShowModal, onHideModal }: ThumbnailProps) {
  const { bgClr } = useTheme();
  const { uri, modified, isVideo, selected } = file;
  // Spread into the corner, while the cell-wide `Pressable` takes the same handlers by name.
  // Press-out also follows a short press, so `onHideModal` has to bear a call when no preview is
  // open.
  const holding = {
    activeOpacity: 1,
    onLongPress: () => onShowModal({ uri, modified, isVideo, isLocal: true }),
    onPressOut: onHideModal,
  };
  // Order matters here. The `Pressable` fills the cell and dims a selected picture, and the corner
  // comes after it to lie on top and get its own touches. The `Pressable` is left out of
  // accessibility and tab order because the checkbox already stands for the photo.
  return (
    <View testID={isVideo ? 'picker-video' : 'picker-photo'} style={[{ width: side, height: side }, bgClr.quaternary]}>
      <LocalImage uri={uri} modified={modified} width={side} height={side} />
      {isVideo && <VideoOverlay />}
      <Pressable
        onLongPress={holding.onLongPress}
        onPressOut={onHideModal}
        accessible={false}
        tabIndex={-1}
        style={[StyleSheet.absoluteFill, selected && styles.selected]}
      />
      <Touchable
        {...holding}
        role="checkbox"
        aria-checked={selected}
        accessibilityLabel={file.fileName}
        testID="select-file-on-image-picker"
        onPress={onPress}
        style={styles.corner}
      >
        <SelectionMark selected={selected} />
      </Touchable>
    </View>
  );
}

/**
 * The corner grows with the cell: a side of 96 gives 57.6 each way, unless `MIN_TOUCH_SIZE` is
 * more.
 */
const styles = StyleSheet.create({
  grid: { flex: 1 },
  cells: { flexDirection: 'row', gap: GAP },
  header: { height: TITLE_HEIGHT, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, paddingLeft: space[2], fontWeight: '600' },
  link: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: space[2] },
  selected: { backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  corner: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: '60%',
    height: '60%',
    minWidth: MIN_TOUCH_SIZE,
    minHeight: MIN_TOUCH_SIZE,
    alignItems: 'flex-end',
    padding: 5,
  },
});
