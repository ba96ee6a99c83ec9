// The accounts at other clouds from which a box imports.
import type { Operation } from '@/config/constants';
import type { CloudFilesystemRecord } from '@/store/state/box/deviceApps';
import { ask, type Query, url } from '../http';
import { listOf, number, partial, type Reader, record, text } from '../readers';

const source: Reader<CloudFilesystemRecord> = record(
  { cloudProvider: text },
  { id: text, accountHolder: text, stats: partial({ scanStatus: text, error: text, filesCount: number }) },
);

const sources = partial({ cloudFilesystems: listOf(source) });

export type ImportList = NonNullable<ReturnType<typeof sources>>;

/** A box that cannot import answers without the list. */
export const fetchProvidersFromDevice = (base: string, token: string, msgid: string) =>
  ask('cloudFilesystems', `${base}/sdk/v2/cloudFilesystems`, { token, msgid, shape: sources });

const filled = (value: unknown) => text(value) || undefined;

/** The box keeps the secret behind the challenge, and knows it again by the id. */
export const fetchPKCE = (base: string, token: string, msgid: string) =>
  ask('getPKCE', `${base}/sdk/v1/pkce`, {
    token,
    msgid,
    cache: 'no-store',
    shape: record({ id: filled, codeChallenge: filled }),
  });

export type AddOperation = 'addDropbox' | 'addGoogleDrive' | 'addGooglePhotos';

/** Although a GET, this is a write: it spends a code that is good only once. */
export const addProvider = (base: string, token: string, operation: AddOperation, query: Query, msgid: string) =>
  ask(operation, `${base}/sdk/v2/cloudFilesystems/${operation}`, {
    token,
    msgid,
    query,
    isRead: false,
    cache: 'no-store',
  });

export const deleteProvider = async (base: string, token: string, operation: Operation, id: string, msgid: string) =>
  ask(operation, url`${base}/sdk/v2/cloudFilesystems/${id}`, { method: 'DELETE', token, msgid });
