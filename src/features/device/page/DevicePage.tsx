import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { openURL } from '@/components/links/openURL';
import { DeviceListItem } from '@/components/settings/DeviceListItem';
import { useTheme } from '@/components/theme/useTheme';
import { APP_LAUNCH, LOCALYTICS_EVENT_TYPE as EVENT, PVO_FILE_SYSTEMS } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { Group, ListPage } from '@/features/settings/lists';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import type { Attributes } from '@/platform/analytics';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { drafts } from '@/store/actions/content/drafts';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import type { PowerChange } from '@/store/state/box/devices';
import type { Breadcrumb } from '@/store/state/content/notifications';
import { useActions } from '@/store/useActions';
import { useDraft } from '@/store/useDraft';
import { deviceSettingsSelector } from '../selectors';
import { type Facts, groupsOf } from './rows';

const LONGEST_NAME = 35;

function tag({ isPipEnabled, device }: Facts, event: string, attributes: Attributes) {
  if (isPipEnabled) localyticsEventTagWithPayload(event, { [APP_LAUNCH.device]: device.type || 'N/A', ...attributes });
}

/** The box's own web page answers only on the home network. */
const isNear = ({ currentDeviceURL: url, internalURL, internalDNSName }: Facts) =>
  !!url && (url === internalURL || url === internalDNSName);

/** What there is to know of the current box, and what its owner can do to it. */
export function DevicePage({ params }: ScreenProps) {
  const actions = useActions(settingsActions);
  const facts = useSelector(deviceSettingsSelector);
  const theme = useTheme();
  const [dialog, setDialog] = useState<'rename' | 'configure' | 'notLocal'>();
  const { device, breadcrumbs } = facts;

  const arrive = useEffectEvent(() => {
    actions.onSelectDeviceRow();
    if (!IS_PVO) return;
    tag(facts, EVENT.access_nas_settings, {
      [APP_LAUNCH.connectionType]: facts.connectionTypeRaw,
      [APP_LAUNCH.networkType]: facts.isClientConnectedToWiFi ? 'wifi' : 'cellular',
    });
  });
  useEffect(() => arrive(), []);

  const closeDialog = () => setDialog(undefined);
  const markSeen = (marker: Breadcrumb) => {
    if (breadcrumbs[marker]) actions.onRemoveBreadcrumbs(marker, device.deviceId ?? '');
  };
  const leave = leading(() => {
    close('device');
    markSeen('firmware');
    markSeen('storageAvailable');
  });
  const changePower = (change: PowerChange) => {
    actions.onUpdateDeviceStatus(change);
    close('device');
  };
  const configure = () => {
    if (isNear(facts)) return setDialog('configure');
    tag(facts, EVENT.configure_device, { [PVO_FILE_SYSTEMS.LAN]: 'no' });
    setDialog('notLocal');
  };
  const openWebPage = () => {
    tag(facts, EVENT.configure_device, { [PVO_FILE_SYSTEMS.LAN]: 'yes' });
    if (facts.deviceLocalIpAddress) openURL(`http://${facts.deviceLocalIpAddress}`);
    closeDialog();
  };
  const groups = groupsOf(facts, { rename: () => setDialog('rename'), configure, changePower, markSeen }, theme);

  return (
    <>
      <ListPage
        title={t('tab-device')}
        closeButton={!!params.fromDrawerMenu}
        onBack={leave}
        refreshing={facts.isDeviceSpinner}
        onRefresh={actions.onUpdateDeviceData}
      >
        {groups.map((rows) => (
          <Group key={rows[0]?.leftText}>
            {rows.map((row) => (
              <DeviceListItem key={row.leftText} rightStyle={theme.textClr.quaternary} {...row} />
            ))}
          </Group>
        ))}
      </ListPage>
      {dialog === 'rename' && <NameDialog id={device.deviceId} name={device.name} onClose={closeDialog} />}
      {dialog === 'configure' && (
        <ModalDialog
          warningModal
          title={t('nas-configuration-title')}
          infoDescription={t('nas-configuration-description')}
          confirmText={t('proceed')}
          cancelText={t('nevermind')}
          confirmAction={openWebPage}
          cancelAction={closeDialog}
        />
      )}
      {dialog === 'notLocal' && (
        <ModalDialog
          infoModal
          title={t('not-local-title')}
          infoDescription={t('not-local-description')}
          cancelText={t('got-it')}
          cancelAction={closeDialog}
        />
      )}
    </>
  );
}

interface NameDialogProps {
  readonly id?: string;
  readonly name?: string;
  readonly onClose: () => void;
}

function NameDialog({ id, name, onClose }: NameDialogProps) {
  const { onUpdateDeviceName } = useActions(settingsActions);
  const draftName = `name ${id}` as const;
  const [draft, type] = useDraft(draftName);
  const save = (text: string) => {
    if (!text) return;
    store.dispatch(drafts.onSend(draftName, text));
    onUpdateDeviceName(text);
    onClose();
  };
  const cancel = () => {
    type();
    onClose();
  };
  return (
    <ModalDialog
      inputModal
      title={t('edit-device-name')}
      placeholder={t('device-name')}
      initialValue={name}
      draft={draft?.text}
      inputOnChange={type}
      maxLength={LONGEST_NAME}
      validate={(text) => !!text.trim()}
      valueMod={(text) => text.trim()}
      confirmText={t('confirm')}
      confirmAction={save}
      cancelAction={cancel}
    />
  );
}
