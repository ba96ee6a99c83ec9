import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { StepButton, StepDrawing, StepPage, StepText } from '@/components/page/StepPage';
import { showAlert } from '@/components/prompts/showAlert';
import { useTheme } from '@/components/theme/useTheme';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { pip } from '@/store/actions/app/agreements';
import { getErroredRequests, getIsListAwaited, getIsOffline, getOnGoingRequests } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { PRODUCT_IMPROVEMENT } from '@/store/types/app/agreements';
import { useActions } from '@/store/useActions';

interface ProductImprovementProps {
  /** It is a step of the first run. */
  readonly ftue?: boolean;
  /** Is told the answer before it is saved. */
  readonly onPress?: (isAccepted: boolean) => void;
  /** The person has answered before, to a text that has changed since. */
  readonly updatedAnalyticsScreen?: boolean;
}

const SAVING = PRODUCT_IMPROVEMENT.AUTH0_ACCOUNT_PIP;

/** The account is being told, or has been, and only the list of boxes leads on from here. */
const getIsSaving = (state: RootState) =>
  SAVING in getOnGoingRequests(state) || (getIsListAwaited(state) && !(SAVING in getErroredRequests(state)));

/** Tells what analytics collect, and asks for a yes or a no. */
export function ProductImprovement({ ftue, onPress, updatedAnalyticsScreen }: ProductImprovementProps) {
  const { bgClr, textClr } = useTheme();
  const isOffline = useSelector(getIsOffline);
  const { onAgreementStatusUpdate } = useActions(pip);
  const [lastAnswer, setLastAnswer] = useState<boolean>();
  // A second answer would begin that anew. The first is never held back, though a sign-in may still be reading.
  const isSaving = useSelector(getIsSaving) && lastAnswer !== undefined;

  const answering = (status: boolean) => ({
    disabled: isOffline || isSaving,
    isBusy: isSaving && lastAnswer === status,
    onPress() {
      onPress?.(status);
      setLastAnswer(status);
      onAgreementStatusUpdate({ status, updatedAnalyticsScreen });
    },
  });
  const answers = (
    <>
      <StepButton
        {...answering(true)}
        text={t('product-improvement.agree')}
        accessibilityLabel={t('link-to-share-a11y')}
        testID="link-to-share-a11y"
        style={ftue && bgClr.secondary}
        textStyles={ftue && textClr.secondary}
      />
      <StepButton
        {...answering(false)}
        primary={false}
        text={t('product-improvement.do-not-share')}
        testID="link-to-do-not-share"
      />
    </>
  );

  return (
    <StepPage noNavBar title={t('product-improvement.header')} foot={answers}>
      <View style={styles.picture}>
        <StepDrawing name="analytics" />
      </View>
      {([1, 2, 3] as const).map((block) => (
        <View key={block} style={styles.block}>
          <StepText
            role="heading"
            text={t(`product-improvement.block-header-${block}`)}
            style={[styles.strong, textClr.primary]}
          />
          <StepText text={t(`product-improvement.block-body-${block}`)} />
        </View>
      ))}
      <StepText text={t('product-improvement.block-info')} style={[styles.strong, textClr.primary]} />
    </StepPage>
  );
}

export const ProductImprovementScene = () => <ProductImprovement />;

/** The same question over all scenes, once its text has changed. Either answer closes it. */
export function UpdatedAnalytics() {
  const { onAnalyticsUpdateScenario } = useActions(pip);
  useEffect(() => {
    showAlert({
      title: t('product-improvement.analytics'),
      message: t('product-improvement.alert-message'),
      approveLabel: upperCase(t('ok')),
      noCancelButton: true,
    });
  }, []);
  return (
    <ModalLayer isPage label={t('product-improvement.header')}>
      <ProductImprovement updatedAnalyticsScreen onPress={() => onAnalyticsUpdateScenario(false)} />
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center' },
  block: { gap: 4 },
  strong: { fontWeight: '600' },
});
