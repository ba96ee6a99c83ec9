import { useContext } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { t } from '@/i18n/t';
import type { AlertRequest } from '@/platform/prompts/types';
import { ownTap } from '../button/leading';
import { Touchable } from '../button/Touchable';
import { Dialog } from '../dialogs/Dialog';
import { Surrounding, useKeyboardClosed } from '../dialogs/layers';
import { DialogButton, DialogText } from '../dialogs/ModalDialog';
import { ModalLayer, useFadeIn } from '../dialogs/ModalLayer';
import { Boundary } from '../page/Boundary';
import { BaseText } from '../text/BaseText';
import { colors } from '../theme/colors';
import { useTheme } from '../theme/useTheme';
import { closeAlert, type OpenSheet, useDrawnPrompts } from './drawn';

/** Draws the open sheet and the open alert, where the system does not. Of all layers it is the highest. */
export function Prompts() {
  const { alert, sheet } = useDrawnPrompts();
  return (
    <Surrounding level="prompts">
      <Boundary subject={sheet}>{sheet && <Sheet key={sheet.key} sheet={sheet} />}</Boundary>
      <Boundary subject={alert}>{alert && <Alert key={alert.key} alert={alert} />}</Boundary>
    </Surrounding>
  );
}

function dismiss({ cancelable, onDismiss }: AlertRequest) {
  if (!cancelable) return;
  closeAlert();
  onDismiss?.();
}

function Alert({ alert }: { readonly alert: AlertRequest }) {
  const onDismiss = alert.cancelable ? () => dismiss(alert) : undefined;
  return (
    <Dialog role="alertdialog" title={alert.title || alert.message} onEscape={onDismiss} onPressOutside={onDismiss}>
      <DialogText paragraphs={[alert.title && alert.message]} />
      {[...alert.buttons].reverse().map(({ text, style, onPress }) => (
        <DialogButton
          key={style ?? 'approve'}
          primary={style !== 'cancel'}
          label={text}
          testID={`button-${style ?? 'approve'}-alert`}
          onPress={() => {
            closeAlert();
            onPress?.();
          }}
        />
      ))}
    </Dialog>
  );
}

/**
 * These would be lost on a sheet of their own shade: the dark theme's is meant for the system's light sheet, and the
 * phone may turn dark or light while a sheet is open.
 */
const PLAIN_TINTS: readonly string[] = [colors.dark, colors.black, colors.white];

function Sheet({
  sheet: { title, options, destructiveButtonIndex, tintColor, answer },
}: {
  readonly sheet: OpenSheet;
}) {
  const { bgClr, borderClr, textClr } = useTheme();
  const paddingBottom = 12 + (useContext(SafeAreaInsetsContext)?.bottom ?? 0);
  const translateY = useFadeIn(150).interpolate({ inputRange: [0, 1], outputRange: [32, 0] });
  const tint = PLAIN_TINTS.includes(tintColor) ? textClr.primary : { color: tintColor };
  const name = title ?? t('nav-drawer');
  const close = () => answer();
  // With the phone's keyboard up, the first tap on the menu would only close that.
  useKeyboardClosed(name);

  return (
    <ModalLayer label={name} onEscape={close} onPressOutside={close} style={styles.bottom}>
      <Animated.View style={[styles.sheet, bgClr.secondary, { paddingBottom, transform: [{ translateY }] }]}>
        {title && (
          <View style={[styles.header, borderClr.quaternary]}>
            <BaseText role="heading" text={title} style={[styles.title, textClr.tertiary]} />
          </View>
        )}
        <ScrollView role="menu" aria-label={name}>
          {options.map((text, index) => (
            <Touchable key={index} role="menuitem" onPress={ownTap(() => answer(index))} style={styles.option}>
              <BaseText text={text} style={[styles.text, index === destructiveButtonIndex ? textClr.error : tint]} />
            </Touchable>
          ))}
        </ScrollView>
      </Animated.View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  bottom: { justifyContent: 'flex-end', paddingBottom: 0 },
  sheet: {
    width: '100%',
    maxWidth: 520,
    maxHeight: '85%',
    paddingTop: 12,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
  },
  header: {
    marginBottom: 8,
    paddingHorizontal: 24,
    paddingTop: 8,
    paddingBottom: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { fontSize: 15, lineHeight: 20, fontWeight: '600' },
  option: { minHeight: 52, justifyContent: 'center', paddingHorizontal: 24, paddingVertical: 12 },
  text: { fontSize: 17, lineHeight: 24 },
});
