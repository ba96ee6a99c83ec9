import { File, UploadType } from 'expo-file-system';
import { Asset } from 'expo-media-library';
import blobs from 'react-native-blob-util';
import { isIOS } from '@/config/checks';
import { getAppState } from '../app-state';
import { files } from '../files';
import { addressOfItem, hasStandIn, newCopyPath } from './copies';
import { cleanedName } from './staging';
import { system } from './system';
import { CutOff, type OpenSource, SLEEP, type Source } from './types';

const SCHEME = 'file://';

type Send = (file: File, ...how: Parameters<Source['send']>) => Promise<number>;

const sendWithin =
  (sessionType: 'background' | 'foreground'): Send =>
  async (file, { url, method, headers, avoidsCellular }, signal, onProgress) => {
    // The last of these the package knows since `patches`.
    const allowsCellularAccess = !avoidsCellular;
    const request = { httpMethod: method, uploadType: UploadType.BINARY_CONTENT, headers, allowsCellularAccess };
    return (await file.createUploadTask(url, { ...request, signal, onProgress, sessionType }).uploadAsync()).status;
  };

/** Sends from within the app. Where the phone puts that to sleep, the send is cut. */
const sendItself: Send = async (...how) => {
  let awakeAt = Date.now();
  let hasSlept = false;
  function look() {
    hasSlept ||= Date.now() - awakeAt > SLEEP;
    awakeAt = Date.now();
  }
  const timer = setInterval(look, 1000);
  try {
    return await sendWithin('foreground')(...how);
  } catch (failure) {
    look();
    throw hasSlept ? new CutOff() : failure;
  } finally {
    clearInterval(timer);
  }
};

/**
 * How long the app is awake before it takes back a send that was put off. The phone may have taken that up meanwhile, which
 * is heard of within this time, on a slow line later. With neither somebody there nor time granted, an iPhone lets no app
 * run for so long, unless it plays music.
 */
function patience() {
  if (getAppState() === 'active') return 3000;
  return system.hasGrantedTime() ? 15_000 : 40_000;
}

/**
 * By the process that an iPhone has for sends, so that they go on without the app. What an app in the background hands over
 * to it is put off for as long as the phone likes. So it is taken back once the app can send again: when the person returns,
 * when the phone grants time, or while music plays.
 */
const sendAside: Send = async (file, request, signal, onProgress) => {
  let isPutOff = getAppState() === 'background';
  const recall = new AbortController();
  const takeBack = () => recall.abort();
  if (signal.aborted) takeBack();
  signal.addEventListener('abort', takeBack);
  let lookedAt = Date.now();
  let awakeSince = lookedAt;
  function look() {
    const now = Date.now();
    if (now - lookedAt > SLEEP) awakeSince = now;
    lookedAt = now;
    if (!isPutOff || now - awakeSince < patience()) return;
    if (getAppState() !== 'active') system.noteMusic();
    takeBack();
  }
  const timer = isPutOff ? setInterval(look, 1000) : undefined;
  const move: typeof onProgress = (progress) => {
    isPutOff = false;
    onProgress(progress);
  };
  try {
    return await sendWithin('background')(file, request, recall.signal, move);
  } catch (failure) {
    throw isPutOff && recall.signal.aborted && !signal.aborted ? new CutOff() : failure;
  } finally {
    clearInterval(timer);
    signal.removeEventListener('abort', takeBack);
  }
};

const mustSendItself = () => !isIOS || system.hasGrantedTime();

const send: Send = (...how) => (mustSendItself() ? sendItself : sendAside)(...how);

/**
 * The iPhone's process cannot read the library, so it is handed a copy. A full phone has no room for one, and sends from
 * within the app.
 */
const sendCopy: Send = async (file, ...how) => {
  const copy = new File(files.uri(newCopyPath()));
  const make = async () => {
    copy.parentDirectory.create({ intermediates: true, idempotent: true });
    await file.copy(copy);
    return true;
  };
  try {
    const isMade = !mustSendItself() && (await make().catch(() => false));
    return await (isMade ? send(copy, ...how) : sendItself(file, ...how));
  } finally {
    if (copy.exists) copy.delete();
  }
};

/** Android tells it only of a plain name, without a space or an accent. */
const typeOf = ({ extension }: File) => new File(files.uri(`/a${extension}`)).type || undefined;

function sourceAt(address: string, transmit = send): Source {
  const file = new File(address);
  if (!file.exists) throw new Error('The file is not there');
  const path = decodeURIComponent(address.slice(SCHEME.length));
  return {
    address,
    name: path.slice(path.lastIndexOf('/') + 1),
    mimeType: typeOf(file),
    size: file.size,
    modified: file.lastModified ?? 0,
    hash: async () => (await blobs.fs.hash(path, 'sha256')).toLowerCase(),
    send: (...how) => transmit(file, ...how),
  };
}

async function libraryItem(id: string): Promise<Source> {
  const asset = new Asset(id);
  const address = await addressOfItem(id);
  // Asked for both at once, an iPhone may end the app.
  const original = await asset.getFilename();
  const takenAt = await asset.getCreationTime();
  const { extension } = new File(address);
  // After an edit the library may keep another kind of file than the original, by which it names the item.
  const isSameKind = original.toLowerCase().endsWith(extension.toLowerCase());
  const name = cleanedName(isSameKind ? original : original.replace(/\.[^.]*$|$/, extension));
  return { ...sourceAt(address, isIOS && !hasStandIn(id) ? sendCopy : send), name, takenAt: takenAt || undefined };
}

export const openSource: OpenSource = async (uri) => {
  if (uri.startsWith('/')) return sourceAt(files.uri(uri));
  return uri.startsWith(SCHEME) ? sourceAt(uri) : libraryItem(uri);
};
