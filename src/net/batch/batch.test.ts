import { describe, expect, test } from 'vitest';
import { startApp } from '@/app/testing/startApp';
import { MULTIPART_BOUNDARY } from '@/config/constants';
import { getToken } from '@/store/selectors';
import * as batch from '.';

const { parseBatchResponse, parseShareBatchResponse, writeBatch } = batch;
const written = (parts: batch.Batch) => writeBatch(parts, { Host: 'box' }).replaceAll(MULTIPART_BOUNDARY, 'B');

describe('the text of a batch', () => {
  test.each([
    [
      batch.getBatchDeleteBody(['a', 'b'], '/sdk/v2/files', batch.ZERO_LENGTH),
      '--B\nContent-Id: 0\n\nDELETE /sdk/v2/files/a HTTP/1.1\nHost: box\nContent-Length: 0\n\n\n' +
        '--B\nContent-Id: 1\n\nDELETE /sdk/v2/files/b HTTP/1.1\nHost: box\nContent-Length: 0\n\n\n--B--',
    ],
    [
      batch.getBatchMoveBody(['a'], 'é'),
      '--B\nContent-Id: 0\n\nPOST /sdk/v2/files/a/patch HTTP/1.1\nHost: box\nContent-Length: 17\n' +
        'content-type: text/plain;charset=UTF-8\n\n{"parentID":"é"}\n\n\n--B--',
    ],
    [
      batch.getAlbumsDataBatchBody(['a'], { limit: 5 }),
      '--B\nContent-Id: a\n\nGET /sdk/v1/fileGroups/a?limit=5 HTTP/1.1\nHost: box\n\n\n\n--B--',
    ],
    [
      batch.getSyncFilePermissionsBody([{ action: 'patch', id: 'p', value: 'FileAll' }]),
      '--B\nContent-Id: 0\n\nPOST /sdk/v1/filePerms/p/patch HTTP/1.1\nHost: box\nContent-Length: 19\n' +
        'Content-Type: application/json;charset=UTF-8\n\n{"value":"FileAll"}\n\n--B--',
    ],
  ])('layout %#', (parts, text) => {
    expect(written(parts)).toBe(text);
  });

  test('no id can add a request of its own', () => {
    const id = '../device HTTP/1.1\n\nDELETE /sdk/v1/device';
    const ids = [id];
    const batches = [
      batch.getBatchDeleteAlbumShareLinks(ids),
      batch.getBatchMoveBody(ids, id),
      batch.getBatchGetFilesByIds(ids, { fields: id }),
      batch.getBatchFilesAncestorsBody(ids),
      batch.getBatchAttachFileGroupFile(ids, id),
      batch.getBatchDeleteFilesFromAlbums(ids, id),
      batch.getAlbumsDataBatchBody(ids, {}),
      batch.getAlbumSharePermissionsBatchBody(ids),
      batch.getBatchGetBody(ids, '/sdk/v1/filePermsSearch/granting?fileID='),
      batch.getBatchFilesPermissionsInfoBody(ids),
      batch.getBatchPostSharePermissionsBody(ids, id),
      batch.getSyncFilePermissionsBody([{ action: 'delete', id }]),
    ];
    for (const text of batches.map(written)) {
      expect(text.match(/^[A-Z]+ .*/gm)).toEqual([expect.stringMatching(/^[A-Z]+ \/sdk\/\S+ HTTP\/1\.1$/)]);
      expect(text).not.toMatch(/^[A-Z]+ \S*\.\.\//m);
    }
  });
});

const part = (id: string, head: string, body = '') =>
  `--b-1\r\nContent-Id: ${id}\r\n\r\nHTTP/1.1 ${head}\r\n\r\n${body}\r\n`;
const chunked = (text: string) => `${Buffer.byteLength(text).toString(16)}\r\n${text}\r\n0\r\n\r\n`;
const END = '--b-1--\r\n';

describe('the reply to a batch', () => {
  test('tells status, place and content of each part', () => {
    const reply = [
      part('0', '204 No Content'),
      part('1', '201 Created\r\nLocation: /sdk/v1/filePerms/p'),
      part('2', '200 OK\r\nLocation: /elsewhere', chunked('{\n"name":"--b-1 HTTP/1.1 500 é",\n"n":\n0\n}\n')),
      part('3', '403 Forbidden', chunked('not yours')),
      part('4', '200 OK\r\nContent-Length: 7', '{"a":1}'),
      END,
    ].join('');
    const named = { name: '--b-1 HTTP/1.1 500 é', n: 0 };
    expect(parseShareBatchResponse(reply)).toStrictEqual({
      success: true,
      results: [
        { itemID: '0', _status: 204 },
        { itemID: '1', _status: 201, createdUrl: '/sdk/v1/filePerms/p' },
        { itemID: '2', _status: 200, content: named },
        { itemID: '3', _status: 403, content: 'not yours' },
        { itemID: '4', _status: 200, content: { a: 1 } },
      ],
    });
    expect(parseBatchResponse(reply)).toEqual([null, null, named, 'not yours', { a: 1 }]);
  });

  test('chunks are joined wherever they end, also within a character', () => {
    const content = { name: 'Grüße 🎂' };
    const bytes = Buffer.from(JSON.stringify(content));
    for (let at = 1; at < bytes.length; at++) {
      const chunks = [bytes.subarray(0, at), bytes.subarray(at)].map(
        (chunk) => `${chunk.length.toString(16)}\r\n${chunk.toString('latin1')}\r\n`,
      );
      const reply = Buffer.from(part('0', '200 OK', `${chunks.join('')}0\r\n\r\n`) + END, 'latin1');
      expect(parseBatchResponse(reply)).toEqual([content]);
    }
  });

  test.each([
    ['{"name":"Grüße",\n"n":10}', { name: 'Grüße', n: 10 }],
    ['{"name":"Öl für Äpfel",\n"n":52\n}', { name: 'Öl für Äpfel', n: 52 }],
  ])('a body is whole although its size was counted in letters: %j', (text, content) => {
    const body = `${text.length.toString(16)}\r\n${text}\r\n0\r\n\r\n`;
    expect(parseBatchResponse(part('0', '200 OK', body) + END)).toEqual([content]);
  });

  test.each([
    ['has no end', part('0', '204 No Content')],
    ['lacks a status', part('0', 'OK') + END],
    ['has a chunk that is cut', part('0', '200 OK', 'ff\r\n{"files":[') + END],
  ])('fails when it %s', (_, reply) => {
    expect(() => parseShareBatchResponse(reply)).toThrow(/batch reply/);
  });

  test('a refused part fails the whole only when asked to', () => {
    const reply = { success: true, results: [{ _status: 204 }, { _status: 404 }] } as const;
    expect(batch.requireEveryPart(reply, 404)).toBe(reply);
    expect(() => batch.requireEveryPart(reply)).toThrow('"status":404');
  });
});

describe('a batch on its way', () => {
  async function start() {
    const app = await startApp();
    const { askBatch } = await import('.');
    const base = app.box.world.box.addressOf('relay');
    const parts = batch.getBatchFilesAncestorsBody(['a b', 'c']);
    return { app, send: () => askBatch('batchGetFilesAncestors', base, parts, { token: app.select(getToken) ?? '' }) };
  }
  const WHOLE = part('a%20b', '200 OK', chunked('{}')) + part('c', '403 Forbidden') + END;

  test('is sent again with the new token in every part, and answers under the ids it was given', async () => {
    const { app, send } = await start();
    const stale = app.select(getToken);
    app.box.faults.add({ match: '/batch', status: 401, times: 1 });
    const reply = send();
    await app.advance(1000);

    expect((await reply).results.map(({ itemID, _status }) => [itemID, _status])).toEqual([
      ['a b', 404],
      ['c', 404],
    ]);
    const again = String(app.box.requests('/batch')[1]?.body);
    expect(again).not.toContain(stale);
    expect(
      again.split(`\nHost: simulator.test/box/crh-box-0001/relay\nAuthorization: Bearer ${app.select(getToken)}\n`),
    ).toHaveLength(3);
  });

  test('answers in the order of its parts where it does not name them', async () => {
    const { app, send } = await start();
    const body = WHOLE.replaceAll('Content-Id', 'Content-ID');
    expect(parseShareBatchResponse(body)).toStrictEqual({
      success: true,
      results: [{ _status: 200, content: {} }, { _status: 403 }],
    });
    app.box.faults.add({ match: '/batch', status: 200, body });
    expect((await send()).results.map(({ itemID, _status }) => [itemID, _status])).toEqual([
      ['a b', 200],
      ['c', 403],
    ]);
  });

  test.each([
    ['a web page', { body: '<html></html>' }],
    ['a reply that lacks a part', { body: part('c', '200 OK') + END }],
    ['a part that is cut after a line "0"', { body: WHOLE.replace(chunked('{}'), 'ff\r\n{"files":[1,\n0') }],
    ['a reply without its end', { body: WHOLE.replace(END, '') }],
    ['a line that goes dead', { body: WHOLE, isCut: true }],
  ])('%s ends in the request error', async (_, fault) => {
    const { app, send } = await start();
    app.box.faults.add({ match: '/batch', status: 200, ...fault });
    await expect(send()).rejects.toThrow('Unknown network error with code 200');
  });
});
