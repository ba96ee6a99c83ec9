/*
 * Shows the buttons of this folder in their variants, as a shelf of named specimens. Most are
 * fixed samples whose presses do nothing; the floating button holds state, so that its change of
 * shape can be seen.
 */
import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Spinner } from '../page/Spinner';
import { doNothing, type Shelf, Spread, Stage } from '../testing/specimens';
import { ActionButton } from './ActionButton';
import { Button } from './Button';
import { IconButton } from './IconButton';

/**
 * The text also serves as name and test ID. `props` comes last, so a sample can replace any of
 * these defaults.
 */
const Sample = ({ text, ...props }: Partial<ComponentProps<typeof Button>> & { readonly text: string }) => (
  <Button text={text} accessibilityLabel={text} testID={text} onPress={doNothing} {...props} />
);

/**
 * `ActionButton` does not collapse by itself: its parent holds the flag, and each press flips it.
 * At a bottom distance of 40 the button, 60 high, reaches up to 100 and fits the stage of 116.
 */
function Floating() {
  const [isCollapsed, setIsCollapsed] = useState(false);
  const toggle = () => setIsCollapsed(!isCollapsed);
  return (
    <Stage height={116}>
      <ActionButton
        src="add"
        text="Add photos"
        accessibilityLabel="Add photos"
        testID="add"
        isCollapsed={isCollapsed}
        onPress={toggle}
      />
    </Stage>
  );
}

export default {
  title: 'Buttons',
  specimens: {
    Button: () => (
      <Spread>
        <Sample text="PRIMARY" />
        <Sample text="SECONDARY" primary={false} />
        <Sample text="DISABLED" disabled />
        <Sample text="SMALL" smallButton />
        <Sample text="BUSY" primary={false}>
          <Spinner size="small" />
        </Sample>
      </Spread>
    ),
    'Button: large, and in a dialog': () => (
      <View style={styles.column}>
        <Sample text="GET STARTED" largeButton />
        <Sample text="A LABEL THAT IS MUCH TOO LONG FOR ITS BUTTON" largeButton />
        <Sample text="CONFIRM" modalButton />
        <Sample text="CANCEL" modalButton primary={false} />
      </View>
    ),
    // The disabled one looks like the others, since `IconButton` does not dim itself. The last one
    // drops the fixed touch size and shrinks to its icon.
    IconButton: () => (
      <Spread>
        <IconButton name="search" accessibilityLabel="Search" onPress={doNothing} />
        <IconButton name="more" accessibilityLabel="More" onPress={doNothing} />
        <IconButton name="delete" accessibilityLabel="Delete" disabled />
        <IconButton name="info" accessibilityLabel="About" onPress={doNothing} rawIconSize />
      </Spread>
    ),
    'ActionButton: a press collapses it': Floating,
  },
} satisfies Shelf;

const styles = StyleSheet.create({
  column: { gap: 16, padding: 16 },
});
