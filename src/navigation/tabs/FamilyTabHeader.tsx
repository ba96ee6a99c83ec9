import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { NavTitle } from '@/components/page/NavigationBar';
import { Spinner } from '@/components/page/Spinner';
import { showAlert } from '@/components/prompts/showAlert';
import { useTheme } from '@/components/theme/useTheme';
import { PROJECT_TYPE } from '@/config/flags';
import { t } from '@/i18n/t';
import { getFDHeaderUsers, getIsOnline } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { navToSceneCb } from '../nav';

const alertOffline = () =>
  showAlert({
    title: t('no-internet'),
    message: t('offline-alert-kinfold-text'),
    noCancelButton: true,
    cancelable: true,
  });

/** The title of the family's feed, which leads to its members once they are known. */
export function FamilyTabHeader() {
  const { textClr, tintClr } = useTheme();
  const isOnline = useSelector(getIsOnline);
  const hasNoUsers = useSelector((state: RootState) => getFDHeaderUsers(state)?.length === 0);
  if (isOnline && hasNoUsers) return <Spinner size="small" />;

  const heading = t(`family-tab.family-details.${PROJECT_TYPE}`);
  return (
    <Touchable
      accessibilityLabel={heading}
      testID={heading}
      onPress={hasNoUsers ? alertOffline : navToSceneCb.familyDetails}
      style={styles.header}
    >
      <NavTitle text={heading} style={textClr.secondary} />
      <Icon name="chevron-down" size={18} style={tintClr.secondary} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 40,
    paddingHorizontal: 12,
    borderRadius: 20,
  },
});
