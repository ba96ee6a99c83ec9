import { useState } from 'react';
import { View } from 'react-native';
import { USER_PIC_PLACEHOLDER } from '@/config/constants';
import { doNothing, type Shelf } from '../testing/specimens';
import { useThemeName } from '../theme/useTheme';
import { RadioButtonWithLabel, SwitchToggleWithLabel } from './choices';
import { DeviceListItem } from './DeviceListItem';
import { SettingPageItem } from './SettingPageItem';

const wifi = { leftText: 'Wi-Fi', textWithImage: true, poorConnectionAlert: true, onPress: doNothing };

const PressableRows = () => (
  <>
    <DeviceListItem leftText="Theme" deviceThemeColor={useThemeName()} onPress={doNothing} />
    <DeviceListItem leftText="Language" rightText="English" breadcrumbs onPress={doNothing} />
    <DeviceListItem
      leftText="Auto backup"
      leftSubText="Photos and videos, on Wi-Fi only"
      highListItem
      onPress={doNothing}
    />
    <DeviceListItem leftText="Drives" rightTextEnd="Needs attention" warning onPress={doNothing} />
    <DeviceListItem {...wifi} textWithImageText="Home" wifiLevel={0.7} />
    <DeviceListItem {...wifi} textWithImageText="The network in the garden shed" wifiLevel={0.1} />
    <DeviceListItem
      leftText="At Grandma’s"
      otherDeviceItem={{ cloudConnected: false, attachedStatus: 'PENDING_APPROVAL' }}
      onPress={doNothing}
    />
    <DeviceListItem leftText="Restart" disabled noRightArrow onPress={doNothing} />
  </>
);

function Switches() {
  const [isOn, setIsOn] = useState(true);
  const turn = () => setIsOn(!isOn);
  return (
    <>
      <SwitchToggleWithLabel labelText="Back up photos" switchValue={isOn} onChange={turn} />
      <SwitchToggleWithLabel labelText="Pause backup" switchValue={!isOn} onChange={turn} />
      <SwitchToggleWithLabel labelText="Use cellular data" switchValue isDisabled onChange={turn} />
    </>
  );
}

function Radios() {
  const [chosen, choose] = useState('WPA2');
  return (
    <View role="radiogroup" aria-label="Security">
      {['None', 'WPA2', 'WPA3'].map((name) => (
        <RadioButtonWithLabel key={name} labelText={name} selected={name === chosen} onSelect={() => choose(name)} />
      ))}
    </View>
  );
}

export default {
  title: 'Rows',
  specimens: {
    SettingPageItem: () => (
      <>
        <SettingPageItem
          heading="Ada Berg"
          description="ada@example.com"
          icon={USER_PIC_PLACEHOLDER}
          actionItem
          onPress={doNothing}
        />
        <SettingPageItem heading="Apps" breadcrumbs actionItem onPress={doNothing} />
        <SettingPageItem heading="Help center" webLink onPress={doNothing} />
        <SettingPageItem heading="Device settings" actionItem disabled />
      </>
    ),
    'DeviceListItem, to press': PressableRows,
    'DeviceListItem, to read': () => (
      <>
        <DeviceListItem leftText="Version" rightTextEnd="8.12.0" />
        <DeviceListItem leftText="Connection" rightText="Local" rightInfoIcon />
        <DeviceListItem leftText="Free space" spinner />
      </>
    ),
    SwitchToggleWithLabel: Switches,
    RadioButtonWithLabel: Radios,
  },
} satisfies Shelf;
