import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { ListState } from '@/components/list/ListState';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { showAlert } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';
import { session } from '@/store/actions/app/session';
import { useActions } from '@/store/useActions';
import { pop } from './nav';
import { hasSceneBeneath } from './router/route';
import { getRoot } from './router/router';
import { pathOf, sceneOf, titleOf } from './router/sceneTable';
import { RouteContext } from './screens';
import { SETUP_SCENES } from './setUp';

const WITHOUT_BOX: readonly string[] = [...SETUP_SCENES, 'productImprovement'];

const goBack = () => pop();

/** Answers a press whose panel is still to come. */
export const showStillToCome = (title: string) =>
  showAlert({ title, message: t('screen-to-come'), noCancelButton: true, cancelable: true });

/** Stands in for a screen that is still to come. Its children are what the page can do already. */
export function PlaceholderScreen({ children }: { readonly children?: ReactNode }) {
  const { key, routeName } = useContext(RouteContext);
  const isOverApp = pathOf(routeName).at(-2) === 'lightbox';
  const title = titleOf(routeName);
  if (isOverApp) return <PlaceholderDialog title={title} isLock={!!sceneOf(routeName).lock} />;

  // Behind these lies the landing page, which is of no use to somebody who is signed in.
  const isWithoutBox = WITHOUT_BOX.includes(routeName);
  return (
    <Page>
      {!isWithoutBox && hasSceneBeneath(getRoot(), key) && <NavigationBar defaultLeft leftOnPress={goBack} noBorder />}
      {children}
      <ListState defaultImage headerText={title} bodyText={t('screen-to-come')} />
      {isWithoutBox && <SignOutButton />}
    </Page>
  );
}

function SignOutButton() {
  const { onLogout } = useActions(session);
  return (
    <View style={styles.foot}>
      <Button
        largeButton
        primary={false}
        text={t('sign-out')}
        accessibilityLabel={t('sign-out')}
        testID="button-sign-out"
        onPress={() => onLogout()}
      />
    </View>
  );
}

function PlaceholderDialog({ title, isLock }: { readonly title: string; readonly isLock: boolean }) {
  const { bgClr, textClr } = useTheme();
  return (
    <View style={[styles.backdrop, isLock && bgClr.primary]}>
      <View role="dialog" aria-label={title} style={[styles.dialog, bgClr.secondary]}>
        <BaseText role="heading" text={title} style={[styles.title, textClr.primary]} />
        <Label text={t('screen-to-come')} style={[styles.text, textClr.quaternary]} />
        {!isLock && (
          <Button
            text={t('back')}
            accessibilityLabel={t('back')}
            testID="button-back"
            onPress={goBack}
            style={styles.button}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, backgroundColor: colors.opBlack },
  dialog: { width: '100%', maxWidth: 400, padding: 24, borderRadius: 16 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '600', textAlign: 'center' },
  text: { marginTop: 8, marginBottom: 24, textAlign: 'center' },
  foot: { padding: 24 },
  button: { minWidth: 160 },
});
