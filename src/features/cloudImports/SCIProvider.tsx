import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ownTap } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { Spinner } from '@/components/page/Spinner';
import { Switch } from '@/components/settings/choices';
import { BaseText } from '@/components/text/BaseText';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { sci } from '@/store/actions/box/deviceApps';
import { getAreImportsKnown, getFBPopupData, getLanguage, getSciSwitches } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { noticeOf, type SciProviderEntry, STATS_STATUS } from './entries';
import { ProviderPicture } from './pictures';

/** One provider with its switch, which every answer of the box puts back to how things stand there. */
export function SCIProvider({ provider }: { readonly provider: SciProviderEntry }) {
  const { id, cloudProvider, name, email, status, statusMsg } = provider;
  const { textClr, borderClr } = useTheme();
  const { onEnableImport, onDialogOpened } = useActions(sci);
  const banner = useSelector(getFBPopupData)?.[cloudProvider];
  const { notice, isSuspended } = noticeOf(cloudProvider, banner, useSelector(getLanguage));
  const switched = useSelector(getSciSwitches)[cloudProvider];
  const isKnown = useSelector(getAreImportsKnown);
  const isOn = !isSuspended && (switched ?? provider.enabled);
  const isGoingWell = !isSuspended && (status === STATS_STATUS.IN_PROGRESS || status === STATS_STATUS.COMPLETE);
  const turn = () =>
    isOn ? onDialogOpened({ kind: 'disable', provider: cloudProvider, id }) : onEnableImport(cloudProvider);

  return (
    <View style={[styles.row, styleAtoms.borderBHL, borderClr.quaternary]}>
      <View style={styles.line}>
        <ProviderPicture provider={cloudProvider} />
        <View style={styleAtoms.flx1}>
          <BaseText truncate text={name} style={[styles.name, textClr.primary]} />
          {!!email && <BaseText truncate text={email} style={[styles.text, textClr.quaternary]} />}
          {isGoingWell && <BaseText text={statusMsg} style={[styles.text, textClr.success]} />}
        </View>
        {isKnown ? (
          <Switch accessibilityLabel={name} switchValue={isOn} isDisabled={isSuspended} onChange={ownTap(turn)} />
        ) : (
          <Spinner size="small" style={styles.waiting} />
        )}
      </View>
      {!isSuspended && status === STATS_STATUS.PAUSED && <SciProviderError provider={provider} />}
      {!!notice && <BaseText text={notice} style={[styles.below, styles.text, textClr.error]} />}
    </View>
  );
}

/** Says that an import has stopped, and when pressed why. */
function SciProviderError({ provider: { statusMsg, errorMsg } }: { readonly provider: SciProviderEntry }) {
  const { textClr, tintClr } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const flip = () => {
    if (isIOS) configureNextLayoutAnimation(100);
    setOpen(!isOpen);
  };
  return (
    <Touchable aria-expanded={isOpen} onPress={flip} style={[styles.below, styles.error]}>
      <Icon name={isOpen ? 'chevron-down' : 'chevron'} size={16} style={[styles.arrow, tintClr.secondary]} />
      <BaseText text={statusMsg} style={[styles.text, textClr.error]} />
      {isOpen && <BaseText text={errorMsg} style={[styles.reason, textClr.error]} />}
    </Touchable>
  );
}

/** Where the texts begin, beside the picture. */
const INDENT = 36 + space[2];

const styles = StyleSheet.create({
  row: { paddingVertical: 9, paddingLeft: space[2], paddingRight: space[1] },
  line: { flexDirection: 'row', alignItems: 'center', gap: space[2] },
  waiting: { height: MIN_TOUCH_SIZE, paddingHorizontal: space[2] },
  name: { fontSize: 16, lineHeight: 22 },
  text: { fontSize: 15, lineHeight: 21 },
  below: { paddingLeft: INDENT, paddingRight: space[1] },
  error: { paddingVertical: 10 },
  arrow: { position: 'absolute', top: 13, left: INDENT - 24 },
  reason: { fontSize: 13, lineHeight: 18, marginTop: 2 },
});
