import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n/t';
import { readOut } from '@/platform/appearance';
import { Page } from '../page/Page';
import { UloSpinner } from '../page/Spinner';
import { BaseText } from '../text/BaseText';
import { textStyles } from '../text/textStyles';
import { useTheme } from '../theme/useTheme';

interface ConnectingProps {
  readonly name?: string;
  /** What is under way, if it is not the move to another box. */
  readonly text?: string;
}

/** Stands in place of everything while the app moves to another box. Whoever shows it takes it away again. */
export function Connecting({ name, text = t('connecting') }: ConnectingProps) {
  const { textClr } = useTheme();
  useEffect(() => readOut(text), [text]);
  return (
    <Page>
      {name ? (
        <BaseText role="heading" text={name} style={[textStyles.modalHeaderTitle, styles.name, textClr.primary]} />
      ) : null}
      <View style={styles.middle}>
        <UloSpinner style={styles.spinner} />
        <BaseText aria-live="polite" text={text} style={[textStyles.subText, textClr.primary]} />
      </View>
    </Page>
  );
}

/** The scene that a set-up shows while it moves to the new box. */
export const MultiDeviceSwitchSpinner = () => <Connecting />;

const styles = StyleSheet.create({
  name: { marginTop: 60, paddingHorizontal: 24 },
  middle: { flex: 1, justifyContent: 'center', gap: 32, paddingBottom: 140 },
  spinner: { flexGrow: 0 },
});
