// For the browser's stand-ins: what the simulator says of the phone that this browser stands for.
import type { PhoneChannel, PhoneEvents, PhoneRecord, PhoneReports } from '../../simulator/phones/record';

declare global {
  /** Put there by the simulator's page. Without a simulator there is none, and every stand-in keeps its default. */
  var __PHONE__: PhoneChannel | undefined;
}

type Listener = (value: never) => void;

const channel = globalThis.__PHONE__;
const record: Partial<PhoneRecord> = { ...channel?.record };
const listeners = new Map<string, Set<Listener>>();

function listen(topic: string, listener: Listener): () => void {
  const own = listeners.get(topic) ?? new Set();
  listeners.set(topic, own.add(listener));
  return () => void own.delete(listener);
}

function tell(topic: string, value: unknown): void {
  for (const listener of [...(listeners.get(topic) ?? [])]) listener(value as never);
}

function take(changes: Partial<PhoneRecord>): void {
  const changed = Object.entries(changes).filter(
    ([field, value]) => JSON.stringify(value) !== JSON.stringify(record[field as keyof PhoneRecord]),
  );
  Object.assign(record, Object.fromEntries(changed));
  for (const [field, value] of changed) tell(`field ${field}`, value);
}

channel?.listen((message) =>
  'changes' in message ? take(message.changes) : tell(`event ${message.event}`, message.detail),
);

/** Undefined without a simulator. */
export const simulatorAddress = channel?.address;

export const readPhone = <Field extends keyof PhoneRecord>(field: Field): PhoneRecord[Field] | undefined =>
  record[field];

/** For what the app changes on the phone. Without a simulator it lasts as long as the page. */
export function writePhone<Field extends keyof PhoneRecord>(field: Field, value: PhoneRecord[Field]): void {
  const changes = { [field]: value };
  take(changes);
  channel?.send({ changes });
}

/** Until the returned function is called. */
export const onPhoneChange = <Field extends keyof PhoneRecord>(
  field: Field,
  listener: (value: PhoneRecord[Field]) => void,
) => listen(`field ${field}`, listener);

/** Until the returned function is called. */
export const onPhoneEvent = <Name extends keyof PhoneEvents>(
  name: Name,
  listener: (detail: PhoneEvents[Name]) => void,
) => listen(`event ${name}`, listener);

/** Says what a stand-in was handed, where a phone would have acted on it. */
export const reportToPhone = <Kind extends keyof PhoneReports>(kind: Kind, what: PhoneReports[Kind]): void =>
  channel?.send({ kind, what });

/** The simulator's page stands for the phone's settings. In a tab of its own, coming back is a real return to the app. */
export function openSimulatedSettings(page: PhoneReports['settings']): void {
  reportToPhone('settings', page);
  if (channel?.settingsPage) window.open(channel.settingsPage, 'phone-settings');
}
