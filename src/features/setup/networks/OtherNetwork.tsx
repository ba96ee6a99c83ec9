/*
 * Lets a person type a network's name, pick its security and, unless that is none, type a
 * password. The form and the security picker take turns on the screen, but the state sits in the
 * form's component, so what was typed is still there when the picker closes. The values of
 * `initial` are read only on the first render. Connecting hands name, level and password to the
 * caller, and the form itself does not wait for an outcome.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { StepButton, StepPage } from '@/components/page/StepPage';
import { RadioButtonWithLabel } from '@/components/settings/choices';
import { BaseText } from '@/components/text/BaseText';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { useTyped } from '@/components/useTyped';
import { t } from '@/i18n/t';
import { FormInput, FormLine, isPasswordReady, PasswordLine } from './fields';

/** Level 1 would be WEP, which a box cannot join. */
const SECURITY_TEXTS = {
  0: 'zeph.wifi-security-none',
  2: 'zeph.wifi-security-wpa',
  3: 'zeph.wifi-security-wpa2',
} as const;

/** It only decides whether a password is asked for. The box finds out the rest. */
export type SecurityLevel = keyof typeof SECURITY_TEXTS;

/**
 * Written out as numbers because the keys of SECURITY_TEXTS would come back as strings, and the
 * picker compares with ===. A level added to one has to be added to the other to be offered.
 */
const LEVELS = [0, 2, 3] as const;
const LONGEST_NAME = 32;

interface TypedNetwork {
  readonly name: string;
  readonly security: SecurityLevel;
}

interface OtherNetworkProps {
  /** What the form opens with, as after a wrong password. */
  readonly initial?: Partial<TypedNetwork>;
  /** False keeps Connect disabled, whatever is typed. */
  readonly canConnect?: boolean;
  /**
   * The level goes along even when it is 0: the chooser takes any defined level as the sign that
   * the network was typed by hand.
   */
  readonly onConnect: (network: TypedNetwork, password: string) => void;
  readonly onBack: () => void;
}

/** The form for a network that the box has not listed. */
export function OtherNetwork({ initial, canConnect = true, onConnect, onBack }: OtherNetworkProps) {
  const { textClr, tintClr } = useTheme();
  const [name, setName] = useState(initial?.name ?? '');
  // With ?? a given level of 0 counts as given, and only a missing one falls back to it.
  const [security, setSecurity] = useState(initial?.security ?? 0);
  const [password, setPassword, getPassword] = useTyped();
  const [isPicking, setIsPicking] = useState(false);
  const [isTyping, setIsTyping] = useState(false);

  // Clears the password as well, so that one typed for a secured level is not sent along after a
  // change to none. Picking the same level again clears it too. The picker stays open until its
  // back button is pressed.
  function pick(level: SecurityLevel) {
    setSecurity(level);
    setPassword('');
  }

  // Has to come after all the hooks above, since React needs the same hooks in the same order on
  // each render.
  if (isPicking) return <SecurityPicker level={security} onSelect={pick} onBack={() => setIsPicking(false)} />;

  // Level 0 needs a name alone. With level 2 or 3 a password of 7 characters keeps the button
  // disabled, and one of 8 enables it.
  const isReady = canConnect && name.length > 0 && (security === 0 || isPasswordReady(password));
  // Checks isReady itself because the keyboard's submit key also calls it, and that key is not
  // disabled with the button.
  const connect = () => isReady && onConnect({ name, security }, getPassword());
  const typing = { onFocus: () => setIsTyping(true), onBlur: () => setIsTyping(false) };

  return (
    <StepPage title={t('zeph.other-network')} onBack={onBack} worksOffline>
      <FormLine icon="wifi-strong">
        <FormInput
          {...typing}
          placeholder={t('zeph.network-name')}
          maxLength={LONGEST_NAME}
          value={name}
          onChangeText={setName}
        />
      </FormLine>
      <FormLine icon="security">
        <Touchable style={styles.security} onPress={() => setIsPicking(true)}>
          <BaseText text={t('security')} style={[styles.text, styles.grown, textClr.primary]} />
          <BaseText text={t(SECURITY_TEXTS[security])} style={[styles.text, textClr.quaternary]} />
          <Icon name="chevron" style={tintClr.quaternary} />
        </Touchable>
      </FormLine>
      {security > 0 && (
        <PasswordLine {...typing} value={password} onChangeText={setPassword} onSubmitEditing={connect} />
      )}
      <StepButton
        text={t('zeph.connect')}
        testID="connect"
        disabled={!isReady}
        style={styles.connect}
        onPress={connect}
      />
      {isTyping && security > 0 && <View style={styles.keyboard} />}
    </StepPage>
  );
}

interface SecurityPickerProps {
  readonly level: SecurityLevel;
  readonly onSelect: (level: SecurityLevel) => void;
  readonly onBack: () => void;
}

/**
 * Holds no state: the mark follows `level`, so a tap shows only after the form has stored the new
 * level and rendered again.
 */
const SecurityPicker = ({ level, onSelect, onBack }: SecurityPickerProps) => (
  <StepPage title={t('zeph.security-protocol')} onBack={onBack} worksOffline>
    <View role="radiogroup" style={styles.levels}>
      {LEVELS.map((offered) => (
        <RadioButtonWithLabel
          key={offered}
          labelText={t(SECURITY_TEXTS[offered])}
          selected={offered === level}
          onSelect={() => onSelect(offered)}
        />
      ))}
    </View>
  </StepPage>
);

const styles = StyleSheet.create({
  security: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: MIN_TOUCH_SIZE,
    paddingRight: 10,
  },
  text: { fontSize: 16 },
  grown: { flex: 1 },
  connect: { marginTop: space[2] },
  // Room to scroll the lower lines above the keyboard.
  keyboard: { height: 300 },
  levels: { marginHorizontal: -space[2] },
});
