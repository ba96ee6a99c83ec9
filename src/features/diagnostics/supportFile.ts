// The file that a person mails to support: the transfer manager's logs, some facts, and the latest records.
import { isIOS } from '@/config/checks';
import { CLOUD_CONFIG_SERVICE_URL, DEFAULT_DEVICE_NAME, PRODUCT_NAME } from '@/config/constants';
import { getAppVersionAndBuildVersion, getDeviceInfoForSumo } from '@/config/phone';
import { readLogFile, SUMO_LOGS_PATH } from '@/net/logs/nativeLogs';
import { getCurrentBatch } from '@/net/logs/queue';
import { readEmailLogs, removeEmailLogs } from '@/net/logs/storedLogs';
import { files } from '@/platform/files';
import { openMail } from '@/platform/mail';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { getIsOnline, getIsPipEnabled, getUrlType, isConnectedOverWifi } from '@/store/selectors';

export const path = files.directories().documents;
/**
 * Spaces become underscores, as in Cirrova_Tamsel_logs.txt.
 */
export const fileName = `${PRODUCT_NAME.replaceAll(' ', '_')}_logs.txt`;

const FILE = `${path}/${fileName}`;
/**
 * These are looked for anywhere in the name, so a file called a.log.1 is taken as well. The second
 * entry is needed because ".uplog" does not contain ".log".
 */
const NATIVE_ENDINGS = isIOS ? ['.log'] : ['.log', '.uplog'];
/** A stored text up to this length holds no record. */
const EMPTY_LENGTH = 24;

/**
 * Gives a title, a blank line, one "label: value" line for each fact and a closing blank line.
 * Facts appear in the order in which the object lists them.
 */
const section = (title: string, facts: Readonly<Record<string, unknown>>) => {
  const lines = Object.entries(facts).map(([label, value]) => `${label}: ${value}\n`);
  return `/--- ${title} ---/\n\n${lines.join('')}\n`;
};

/**
 * An answer that is not known is written as null rather than undefined.
 */
const consent = () => getIsPipEnabled(store.getState()) ?? null;

/** One file at a time, since together they may be large. */
async function writeNativeLogsToFileForMail() {
  // A folder that cannot be listed counts as one without logs, so the mail still goes out with the
  // records.
  const entries = await files.list(SUMO_LOGS_PATH).catch(() => []);
  const logs = entries.filter(({ isFile, name }) => isFile && NATIVE_ENDINGS.some((ending) => name.includes(ending)));
  if (!logs.length) return files.append(FILE, '/--- No Native logs were found in cache ---/\n\n');
  const facts = {
    'Analytics enabled': consent(),
    'WiFi connection': isConnectedOverWifi(store.getState()),
    'Is Online': getIsOnline(store.getState()),
    'Native logs total files': logs.length,
  };
  await files.append(FILE, section('Native Logs', facts));
  for (const log of logs) await files.append(FILE, await readLogFile(log));
}

/**
 * Two fallbacks lead to the batch in memory. A stored text of 24 characters or fewer, such as
 * [{"message":0}] with 15, is replaced but keeps the store as its source. A failed read changes
 * the source too.
 */
async function getNotParsedItem() {
  const inMemory = () => JSON.stringify(getCurrentBatch());
  try {
    const stored = (await readEmailLogs()) ?? '';
    return { source: 'Key-value store', text: stored.length > EMPTY_LENGTH ? stored : inMemory() };
  } catch {
    return { source: 'Temp Logs', text: inMemory() };
  }
}

async function writeRecords() {
  const { source, text } = await getNotParsedItem();
  // The state is taken once, so the facts drawn from it describe the same moment.
  const [app, phone, state] = [getAppVersionAndBuildVersion(), getDeviceInfoForSumo(), store.getState()];
  const facts = {
    'Analytics enabled': consent(),
    'App build': app.build,
    'App type': app.type,
    'App version': app.version,
    'Cloud Service URL': CLOUD_CONFIG_SERVICE_URL,
    'Current device connection type': getUrlType(state),
    'Is Online': getIsOnline(state),
    'Phone manufacturer': phone.manufacturer,
    'Phone model': phone.model,
    'Phone OS': phone.os,
    'Phone systemVersion': phone.systemVersion,
    'WiFi connection': isConnectedOverWifi(state),
    'Logs source': source,
  };
  // The leading line breaks part this section from the last native log, whose text may end without
  // one.
  await files.append(FILE, `\n\n${section('RN Logs', facts)}${text}`);
}

const MAIL = {
  subject: `${DEFAULT_DEVICE_NAME} Mobile App Logs`,
  body: 'Contacting Customer support',
  recipients: [],
  ccRecipients: [''],
  bccRecipients: [''],
  attachment: FILE,
};

const tellFailure = () => void store.dispatch(settingsActions.onSendLogsErrored());

/**
 * Set while a file is being written and mailed, and undefined otherwise.
 */
let underWay: Promise<unknown> | undefined;

/**
 * The order matters. Writing an empty text first clears the previous file, since all later steps
 * only append. The mail attaches the file by its path, so both parts must be finished before it
 * opens.
 */
async function writeAndMail() {
  await files.write(FILE, '');
  await writeNativeLogsToFileForMail();
  await writeRecords();
  await openMail(MAIL, tellFailure);
  await removeEmailLogs();
}

/** The records are given up only once the composer is open. A second call joins the first, for both write one file. */
export function createLogFileAndEmail() {
  // The assignment happens before anything is awaited, so a second press cannot slip in between.
  // The failure is handled inside the chain, so callers such as sendLogs wait without catching it,
  // and clearing the variable at the end allows a new attempt after success or failure.
  underWay ??= writeAndMail()
    .catch(tellFailure)
    .finally(() => {
      underWay = undefined;
    });
  return underWay;
}
