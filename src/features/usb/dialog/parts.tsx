// What the dialog's blocks and the confirmation are made of.
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { DialogButton } from '@/components/dialogs/ModalDialog';
import { Illustration, type IllustrationName } from '@/components/list/Illustration';
import { UloSpinner } from '@/components/page/Spinner';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIPhone55sSE, isSmallAndroid } from '@/config/phone';
import { t } from '@/i18n/t';

const PICTURE_SIZE = isIPhone55sSE || isSmallAndroid ? 96 : 120;

type Choice = readonly [label: string, onPress: () => unknown];

interface NoticeProps {
  readonly picture?: IllustrationName | 'spinner';
  /** In bold. */
  readonly lead?: string;
  readonly paragraphs?: readonly string[];
  readonly note?: string | false;
  readonly children?: ReactNode;
  readonly primary?: Choice;
  readonly secondary?: Choice;
}

/** A picture, some words and up to two buttons. On a low screen the words scroll, and the buttons stay in reach. */
export function Notice({ picture, lead, paragraphs = [], note, children, primary, secondary }: NoticeProps) {
  const { textClr } = useTheme();
  const body = [textStyles.modalBodyText, textClr.secondary];
  return (
    <>
      <ScrollView contentContainerStyle={styles.content}>
        {picture && (
          <View style={[styleAtoms.itemsCenter, picture === 'spinner' && styles.aroundSpinner]}>
            {picture === 'spinner' ? <UloSpinner size={80} /> : <Illustration name={picture} size={PICTURE_SIZE} />}
          </View>
        )}
        {!!lead && <BaseText text={lead} style={[body, styleAtoms.bold]} />}
        {paragraphs.map((text) => (
          <BaseText key={text} text={text} style={body} />
        ))}
        {children}
        {!!note && <BaseText text={note} style={[styles.note, textClr.quaternary]} />}
      </ScrollView>
      {primary && <DialogButton label={primary[0]} testID="usb-primary" onPress={() => primary[1]()} />}
      {secondary && (
        <DialogButton primary={false} label={secondary[0]} testID="usb-secondary" onPress={() => secondary[1]()} />
      )}
    </>
  );
}

export const CloseButton = ({ label = t('close'), onPress }: { label?: string; onPress: () => void }) => (
  <IconButton name="close" accessibilityLabel={label} testID="close-modal" onPress={onPress} />
);

const styles = StyleSheet.create({
  content: { gap: 12, paddingBottom: space[2] },
  aroundSpinner: { paddingVertical: space[1] },
  note: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
