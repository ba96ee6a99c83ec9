/*
 * Lays out each icon of the icon module above its own name, with one round icon at the end, as a
 * shelf for the specimens. The names are read from the module itself, so an icon that is added
 * there turns up here without a change to this code.
 */
import { StyleSheet, View } from 'react-native';
import { type Shelf, Spread } from '../testing/specimens';
import { SmallLabel } from '../text/Label';
import { useTheme } from '../theme/useTheme';
import { Icon, type IconName, RoundIcon } from './Icon';
import * as icons from './icons';

function AllIcons() {
  const { bgClr, textClr } = useTheme();
  return (
    <Spread>
      {(Object.keys(icons) as IconName[]).sort().map((name) => (
        <View key={name} style={styles.icon}>
          <Icon name={name} />
          <SmallLabel text={name} truncate style={[styles.name, textClr.quaternary]} />
        </View>
      ))}
      <RoundIcon source="camera" style={bgClr.toast} />
    </Spread>
  );
}

export default { title: 'Icons', specimens: { 'Icon, RoundIcon': AllIcons } } satisfies Shelf;

const styles = StyleSheet.create({
  icon: { width: 76, alignItems: 'center', gap: 4 },
  name: { fontSize: 11 },
});
