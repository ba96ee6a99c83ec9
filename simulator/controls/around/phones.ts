/*
 * Changes the state of simulated phones and reads back what the app gave them. Each entry pairs a
 * form with a run function, which gets the simulated world and the filled-in fields. Lasting
 * conditions such as network, permissions or free space go into the record through phones.set,
 * while calls, links and shared files go out at once as events through tell. Where no phone is
 * named, events reach all phones, and readReports gathers from all of them. networkOf stands apart
 * because the access point controls build their networks with it too.
 */
import {
  callStates,
  HOME_NETWORK,
  NEW_PHONE,
  type Network,
  networkTypes,
  type PhoneEvents,
  type PhoneRecord,
  permissionNames,
  permissionStatuses,
  scans,
  sensors,
} from '../../phones/record';
import { control, field, optional, WrongInput } from '../control';

/** A network as a phone would describe it. Every Wi-Fi has addresses of its own, by which some phones know it. */
export function networkOf(type: string, name: string = HOME_NETWORK.name): Network {
  // A name is ignored here, since a mobile network carries none in the record.
  if (type === 'cellular') return { type, effectiveType: '4g', ipAddress: '100.64.0.23' };
  if (type !== 'wifi') return { type };
  // The home network is handed out as the shared constant itself, so its address is the one set
  // there and not one computed from the name.
  if (name === HOME_NETWORK.name) return HOME_NETWORK;
  // Folds the bytes of the name into a number from 0 to 65520, which fits into the two middle
  // parts of the address. The same name gives the same address on each call. For “AB” the bytes
  // are 65 and 66, so the sum is 65 * 31 + 66 = 2081; 2081 >> 8 is 8 and 2081 & 255 is 33, which
  // makes 10.8.33.23.
  const subnet = Buffer.from(name).reduce((sum, byte) => (sum * 31 + byte) % 65_521, 0);
  return { type, name, ipAddress: `10.${subnet >> 8}.${subnet & 255}.23` };
}

const NOTE = { name: 'Shopping list.txt', text: 'Milk, oats, cinnamon\n', mimeType: 'text/plain' };

export const phoneControls = {
  setNetwork: control({
    title: 'Change the network',
    about: `Local addresses answer only on the Wi-Fi “${HOME_NETWORK.name}”, which is meant when no name is given.`,
    fields: { phone: field.phone, type: field.choice('Kind', networkTypes), name: optional(field.text('Wi-Fi name')) },
    // A missing name arrives as undefined, so the default of networkOf picks the home Wi-Fi. For
    // kinds other than Wi-Fi the name has no effect.
    run: ({ phones }, { phone, type, name }) => phones.set({ network: networkOf(type, name) }, phone),
  }),
  setPermission: control({
    title: 'Set a permission',
    about: 'The answer is what the person says the next time that the app asks. Without one they agree.',
    fields: {
      phone: field.phone,
      name: field.choice('Permission', permissionNames),
      status: field.choice('Status', permissionStatuses),
      answer: optional(field.choice('Next answer', permissionStatuses)),
      fails: optional(field.flag('The phone fails to tell')),
    },
    // The three maps are read first and spread into new ones, so that the other permissions keep
    // their entries. An answer or failure flag that is left out is written as undefined, which
    // clears the one set earlier for this permission.
    run({ phones }, { phone, name, status, answer, fails }) {
      const { permissions, permissionAnswers, permissionFailures } = phones.recordOf(phone);
      phones.set(
        {
          permissions: { ...permissions, [name]: status },
          permissionAnswers: { ...permissionAnswers, [name]: answer },
          permissionFailures: { ...permissionFailures, [name]: fails },
        },
        phone,
      );
    },
  }),
  setSensor: control({
    title: 'Change the sensor for fingers and faces',
    fields: { phone: field.phone, sensor: field.choice('Sensor', sensors) },
    run: ({ phones }, { phone, sensor }) => phones.set({ sensor }, phone),
  }),
  touchSensor: control({
    title: 'Touch the sensor',
    about: 'It ends the scan that is running, or else the next one.',
    fields: { phone: field.phone, outcome: field.choice('Outcome', scans) },
    run: ({ phones }, { phone, outcome }) => phones.set({ nextScan: outcome }, phone),
  }),
  setFreeSpace: control({
    title: 'Change the free space',
    about: 'Without a number the browser tells its own.',
    fields: { phone: field.phone, bytes: optional(field.count('Bytes')) },
    // Zero is a real value and stays 0, a phone with no room left; only a missing number becomes
    // null.
    run: ({ phones }, { phone, bytes }) => phones.set({ freeSpace: bytes ?? null }, phone),
  }),
  setLowPower: control({
    title: 'Save power, or stop saving it',
    fields: { phone: field.phone, isOn: field.flag('Saving') },
    run: ({ phones }, { phone, isOn }) => phones.set({ isLowPowerMode: isOn }, phone),
  }),
  setOtherApps: control({
    title: 'Install or remove the apps that open files',
    fields: { phone: field.phone, areInstalled: field.flag('Installed') },
    run: ({ phones }, { phone, areInstalled }) => phones.set({ hasOtherApps: areInstalled }, phone),
  }),
  setCall: control({
    title: 'Ring the phone, or hang up',
    fields: { phone: field.phone, state: field.choice('Call', callStates) },
    run({ phones }, { phone, state }) {
      // The event carries the position of the state in callStates and not its name, so reordering
      // that list changes what the app is told.
      for (const each of phone ? [phone] : phones.all) each.tell({ event: 'call', detail: callStates.indexOf(state) });
    },
  }),
  openLink: control({
    title: 'Open the app with a link',
    about: 'Such as sorelo://settings.',
    fields: { phone: field.phone, url: field.text('Link') },
    run({ phones }, { phone, url }) {
      for (const each of phone ? [phone] : phones.all) each.tell({ event: 'link', detail: url });
    },
  }),
  shareFiles: control({
    title: 'Share files from another app',
    about: 'Each has a "name" and a "text". Without any it is a shopping list.',
    fields: {
      phone: field.phone,
      files: optional(field.json<PhoneEvents['share']['files']>('Files')),
      refusal: optional(field.choice('Refuse them', ['PERMISSION_DENIED', 'NOT_SUPPORTED'])),
    },
    // The sample note steps in only when files is left out. An empty list stays empty.
    run({ phones }, { phone, files = [NOTE], refusal }) {
      for (const each of phone ? [phone] : phones.all) each.tell({ event: 'share', detail: { files, refusal } });
    },
  }),
  setPhone: control({
    title: 'Change the record',
    about: 'Each field that is given replaces the one of the record.',
    fields: { phone: field.phone, changes: field.json<Partial<PhoneRecord>>('Fields') },
    run: ({ phones }, { phone, changes }) => {
      // The names are compared with the own fields of NEW_PHONE, so a field must be present there
      // to be changeable. The check comes before the set: one stray name rejects the whole change
      // and leaves the record as it was.
      const stray = Object.keys(changes).find((name) => !Object.hasOwn(NEW_PHONE, name));
      if (stray) throw new WrongInput(`A phone has no field "${stray}"`);
      phones.set(changes, phone);
    },
  }),
  readReports: control({
    title: 'Show what was handed over',
    about: 'What the app has given to the phone, the earliest first.',
    fields: { phone: field.phone, kind: optional(field.text('Kind')) },
    // The lists are joined phone by phone, not interleaved by time. The kind serves to filter and
    // is then dropped, so the answer holds just the contents.
    run: ({ phones }, { phone, kind }) =>
      (phone ? [phone] : phones.all)
        .flatMap(({ reports }) => reports)
        .filter((report) => kind === undefined || report.kind === kind)
        .map(({ what }) => what),
  }),
};
