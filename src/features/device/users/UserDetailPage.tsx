import { useSelector } from 'react-redux';
import { askAboutBox } from '@/components/prompts/deviceAlerts';
import { DeviceListItem } from '@/components/settings/DeviceListItem';
import { SettingPageItem } from '@/components/settings/SettingPageItem';
import { useTheme } from '@/components/theme/useTheme';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { Group, ListPage } from '@/features/settings/lists';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { settingsActions } from '@/store/actions/app/settings';
import {
  getDeviceCapacity,
  getDeviceOwner,
  getIsUserStorageSpinnerVisible,
  getSelectedUserDetails,
} from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { type Member, PersonRow, storageLineOf } from './PersonRow';

const leave = () => close('userDetail');

/** One member of the box, as they were when their row was pressed. */
export function UserDetailPage() {
  const { textClr } = useTheme();
  const member = useSelector(getSelectedUserDetails) as Member | null | undefined;
  return (
    <ListPage title={t(`family-tab.family-details.${PROJECT_TYPE}`)} onBack={leave}>
      {member?.userId ? (
        <>
          <Group>
            <PersonRow name={member.fullName} note={member.email} picture={member.profile_image} testID="user-name" />
            <DeviceListItem
              leftText={t('user-type')}
              rightText={member.adminFlag ? t('device-owner') : t(`device-user.${PROJECT_TYPE}`)}
              rightStyle={textClr.quaternary}
            />
          </Group>
          {member.adminFlag ? <OwnersSpace /> : <Removal member={member} />}
        </>
      ) : null}
    </ListPage>
  );
}

function OwnersSpace() {
  const { textClr } = useTheme();
  const owner = useSelector(getDeviceOwner);
  const capacity = useSelector(getDeviceCapacity);
  const isLoading = useSelector(getIsUserStorageSpinnerVisible);
  const line = owner && storageLineOf(owner, capacity);
  if (!line && !isLoading) return null;
  return (
    <Group>
      <DeviceListItem
        leftText={t('space-used')}
        rightText={isLoading ? undefined : line}
        rightStyle={textClr.quaternary}
        spinner={isLoading}
      />
    </Group>
  );
}

function Removal({ member }: { readonly member: Member }) {
  const { onRemoveUserFromDevice } = useActions(settingsActions);
  const { textClr } = useTheme();
  const ask = () =>
    askAboutBox({
      title: t('confirm-changes'),
      message: t(`remove-user-note.${PROJECT_TYPE}`, { productName: DEFAULT_DEVICE_NAME }),
      approveLabel: t('remove'),
      action() {
        onRemoveUserFromDevice(member);
        leave();
      },
    });
  return (
    <Group>
      <SettingPageItem
        heading={t(`remove-user-button.${PROJECT_TYPE}`)}
        accessibilityLabel={t('remove-user-button-a11y', {
          deviceUser: member.user_metadata?.first_name ?? member.fullName,
        })}
        textStyle={textClr.theme}
        onPress={ask}
      />
    </Group>
  );
}
