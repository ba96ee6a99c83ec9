// For tests: the phone that the whole app runs on.

import { createHash, randomBytes } from 'node:crypto';
import { vi } from 'vitest';
import type * as Drawn from '@/components/prompts/drawn';
import type { AppState } from '@/platform/app-state';
import type { ColorScheme } from '@/platform/appearance';
import { pickedText } from '@/platform/contacts/types';
import type { Mail } from '@/platform/mail/types';
import type { Address } from '@/platform/map/types';
import type { PdfViewProps } from '@/platform/pdf/types';
import type { TransferEvents, Transfers } from '@/platform/transfers/types';
import type { AuthResult } from '@/platform/web-login/types';
import { networkOf } from '../../../../simulator/controls/around/phones';
import { ADDRESS } from '../../../../simulator/inProcess';
import type { Phone as Simulated } from '../../../../simulator/phones/phones';
import type { Network, PhoneChannel } from '../../../../simulator/phones/record';
import { createDisk } from './disk';
import { createPlayback } from './playback';
import { createPrompts } from './prompts';

/**
 * Puts stand-ins in place of the facilities that take real time, or that a test wants to steer. What it returns is
 * `app.phone`, and outlives a restart of the app. A new facility adds its state to `phone` and its `doMock` below;
 * whatever is not replaced runs as in a browser, on the channel to the simulator's phone.
 */
export function createPhone(
  simulated: Simulated,
  signInPage: (page: string) => Promise<string | null>,
  isIOS: boolean,
) {
  /** What makes the phone forget an app that has ended. */
  const ends: (() => void)[] = [];
  vi.stubGlobal('__PHONE__', {
    address: ADDRESS,
    get record() {
      return simulated.record;
    },
    listen: (listener) => void ends.push(simulated.listen(listener)),
    send: (message) => simulated.hear(message),
  } satisfies PhoneChannel);

  /** Something of the phone that a test sets and the app can listen to. */
  function changing<Value>(value: Value) {
    const listeners = new Set<(value: Value) => void>();
    ends.push(() => listeners.clear());
    return {
      get: () => value,
      set(next: Value) {
        value = next;
        for (const tell of [...listeners]) tell(value);
      },
      listen(listener: (value: Value) => void) {
        listeners.add(listener);
        return () => void listeners.delete(listener);
      },
    };
  }

  let drawn: typeof Drawn | undefined;
  const { controls, pickCropped, systemAlert, systemSheet } = createPrompts(isIOS, () => drawn);
  const playback = createPlayback();
  const transferEvent = changing<{ name?: string; event?: unknown }>({});
  const phone = {
    ...controls,
    /** The addresses of the contact that the person picks next. Without any list they pick nobody. */
    pickedContact: undefined as readonly string[] | undefined,
    /** How often the phone has buzzed. */
    haptics: 0,
    /** The plain store, and the vault's entries unsealed. */
    storage: new Map<string, string>(),
    disk: createDisk(() => simulated.record.freeSpace),
    /** The files that went to the photo library or to another app, which in a browser are downloads. */
    downloads: [] as { name?: string; content?: Buffer }[],
    /** The notices that the phone shows, by their ids. */
    notices: new Map<string, { title: string; body: string }>(),
    player: playback.player,
    /** What the phone's geocoder answers for any place. */
    findAddress: async (): Promise<Address> => ({}),
    /** What the view of a PDF was last given, its listeners included. */
    pdf: undefined as PdfViewProps | undefined,
    transfers: {
      /** What the transfer manager was told, the earliest first: the name of each call, then its arguments. */
      calls: [] as [keyof Transfers, ...unknown[]][],
      /** What it answers, in place of the truth, when it is asked how the backup stands. */
      progress: undefined as TransferEvents['BackupProgress'] | undefined,
      emit: <Name extends keyof TransferEvents>(name: Name, event: TransferEvents[Name]) =>
        transferEvent.set({ name, event }),
    },
    connection: {
      get: () => simulated.record.network,
      set: (network: Network) => simulated.set({ network: { ...networkOf(network.type, network.name), ...network } }),
    },
    appState: changing<AppState>('active'),
    colorScheme: changing<ColorScheme>('light'),
    /** The mails that were opened, each with the text of its attachment. */
    mails: [] as (Mail & { text: string })[],
    /** The crash reporter's own code runs in the browser tests. */
    crashReporter: {} as { isEnabled?: boolean; userId?: string; attributes?: object },
    /** What the hosted sign-in page comes back with, given its address. */
    signInPage,
    /** How the page of a provider of imports ends, given its address. */
    consentPage: async (_page: string): Promise<AuthResult> => ({ type: 'cancel' }),
    /** An app that has ended hears nothing more. */
    dropListeners() {
      for (const end of ends) end();
      mockTransfers();
    },
  };
  const { storage, appState, colorScheme } = phone;

  vi.doMock(import('@/platform/key-value'), async (original) => ({
    ...(await original()),
    keyValue: {
      get: async (key: string) => storage.get(key) ?? null,
      set: async (key: string, text: string) => void storage.set(key, text),
      remove: async (key: string) => void storage.delete(key),
      keys: async () => [...storage.keys()],
    },
  }));
  /** A mock outlives a restart, and the engine must not: it is replaced whenever the app ends. */
  function mockTransfers() {
    vi.doMock(import('@/platform/transfers'), async (original) => {
      const { transfers } = await original();
      const noted = Object.entries(transfers).map(([name, call]) => [
        name,
        (...args: unknown[]) => {
          phone.transfers.calls.push([name as keyof Transfers, ...args]);
          return call(...args);
        },
      ]);
      const steered: Partial<Transfers> = {
        getBackupProgress: async () => phone.transfers.progress ?? transfers.getBackupProgress(),
        on(wanted, listener) {
          const ends = [
            transfers.on(wanted, listener),
            transferEvent.listen(({ name, event }) => name === wanted && listener(event as never)),
          ];
          return () => {
            for (const end of ends) end();
          };
        },
      };
      return { transfers: { ...Object.fromEntries(noted), ...steered } };
    });
  }
  mockTransfers();
  vi.doMock(import('@/platform/transfers/sources'), () => ({
    async openSource(uri) {
      // Not once for all, because each launch has an engine of its own.
      const { addressOfItem } = await import('@/platform/transfers/copies');
      return phone.disk.openSource((await addressOfItem(uri)).replace('file://', ''));
    },
  }));
  vi.doMock(import('@/platform/transfers/system'), async (original) => {
    const { system } = await original();
    const notify = async (id: string, title: string, body: string) => void phone.notices.set(id, { title, body });
    return { system: { ...system, notify, withdrawNotice: async (id: string) => void phone.notices.delete(id) } };
  });
  vi.doMock(import('@/platform/files'), () => ({ files: phone.disk.files }));
  vi.doMock(import('@/platform/object-storage'), () => ({ uploadToStorage: phone.disk.uploadToStorage }));
  vi.doMock(import('@/platform/browserDownloads'), async (original) => ({
    ...(await original()),
    downloadOwnFile: async (path: string, name?: string) =>
      void phone.downloads.push({ name, content: phone.disk.stored.get(path)?.content }),
  }));
  vi.doMock(import('@/platform/sealing'), async (original) => ({
    ...(await original()),
    seal: async (text: string) => text,
    unseal: async (text: string) => text,
  }));
  vi.doMock(import('@/platform/random'), async (original) => ({
    ...(await original()),
    randomBytes: (length: number) => randomBytes(length),
    sha256: async (text: string) => createHash('sha256').update(text).digest(),
  }));
  vi.doMock(import('@/platform/app-state'), async (original) => ({
    ...(await original()),
    getAppState: appState.get,
    onAppStateChange: appState.listen,
    leaveApp: () => appState.set('background'),
  }));
  vi.doMock(import('@/platform/appearance'), async (original) => ({
    ...(await original()),
    getColorScheme: () => colorScheme.get(),
    onColorSchemeChange: colorScheme.listen,
  }));
  vi.doMock(import('@/platform/web-login'), async (original) => ({
    ...(await original()),
    redirectAddress: () => 'com.example.crh://auth',
    webLogin: (page: string) => phone.signInPage(page),
    redirectLink: (onPhone: string) => onPhone,
    openAuth: (page: string) => phone.consentPage(page),
  }));
  vi.doMock(import('@/platform/mail'), () => ({
    async openMail(mail: Mail) {
      if (!simulated.record.hasMailAccount) throw new Error('The phone has no mail account');
      phone.mails.push({ ...mail, text: await phone.disk.files.read(mail.attachment) });
    },
  }));
  const tellReporter = async (changes: object) => void Object.assign(phone.crashReporter, changes);
  vi.doMock(import('@/platform/crash-reporter'), () => ({
    crashReporter: {
      setCollectionEnabled: (isEnabled: boolean) => tellReporter({ isEnabled }),
      setUserId: (userId: string) => tellReporter({ userId }),
      setAttributes: (attributes: object) => tellReporter({ attributes }),
    },
  }));
  vi.doMock(import('@/platform/prompts'), () => ({ systemAlert, systemSheet }));
  vi.doMock(import('@/components/prompts/drawn'), async (original) => {
    drawn = await original();
    return drawn;
  });
  vi.doMock('@/platform/pdf', () => ({
    PdfView(props: PdfViewProps) {
      phone.pdf = props;
      return null;
    },
  }));
  vi.doMock(import('@/platform/map'), async (original) => ({
    ...(await original()),
    reverseGeoDecoding: () => phone.findAddress(),
  }));
  vi.doMock('@/platform/playback', () => playback.facility);
  vi.doMock(import('@/platform/crop-picker'), () => ({ pickCropped }));
  vi.doMock(import('@/platform/contacts'), async (real) => ({
    ...(await real()),
    getEmail: async () => pickedText(phone.pickedContact),
  }));
  const buzz = async () => void phone.haptics++;
  vi.doMock(import('@/platform/haptics'), () => ({ feelError: buzz, feelSuccess: buzz, feelTap: buzz }));
  // Scaling pictures takes real time, and none is drawn.
  vi.doMock('@/components/pictures/loading/loadPicture', () => ({ loadPicture: () => new Promise(() => {}) }));

  return phone;
}

export type Phone = ReturnType<typeof createPhone>;
