import { StyleSheet, View } from 'react-native';
import { Button } from '../button/Button';
import type { IconName } from '../icons/Icon';
import { Icon } from '../icons/Icon';
import { BaseText } from '../text/BaseText';
import { useTheme } from '../theme/useTheme';

interface ListStateProps {
  readonly icon: IconName;
  readonly title: string;
  readonly text?: string;
  readonly button?: { readonly text: string; readonly testID: string; readonly onPress: () => void };
}

/** What a list shows in place of its items: it is empty, it has failed, the phone is offline. */
export function ListState({ icon, title, text, button }: ListStateProps) {
  const { bgClr, textClr, tintClr } = useTheme();

  return (
    <View style={styles.state}>
      <View style={[styles.icon, bgClr.quaternary]}>
        <Icon name={icon} size={40} color={tintClr.quaternary.tintColor} />
      </View>
      <BaseText role="heading" text={title} style={[styles.title, textClr.primary]} />
      {text ? <BaseText text={text} style={[styles.text, textClr.quaternary]} /> : null}
      {button && <Button {...button} accessibilityLabel={button.text} style={styles.button} />}
    </View>
  );
}

const styles = StyleSheet.create({
  state: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  icon: { width: 96, height: 96, alignItems: 'center', justifyContent: 'center', borderRadius: 48 },
  title: { marginTop: 24, maxWidth: 400, fontSize: 20, lineHeight: 28, fontWeight: '600', textAlign: 'center' },
  text: { marginTop: 8, maxWidth: 400, fontSize: 16, lineHeight: 24, textAlign: 'center' },
  button: { marginTop: 24, minWidth: 160 },
});
