import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { makeNotices } from './shared/notices.cjs';

const root = mkdtempSync(join(tmpdir(), 'notices-'));
afterAll(() => rmSync(root, { recursive: true }));

/** Lays out a package, and gives a file of it. */
function fileOf(name: string, { text, license }: { text?: string; license?: string }) {
  const folder = join(root, 'node_modules', name);
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, 'package.json'), JSON.stringify({ name, license }));
  if (text) writeFileSync(join(folder, 'LICENSE.md'), text);
  return join(folder, 'lib/index.js');
}

test('each package of the bundle stands once, by name, and a long licence reads on over several entries', () => {
  const long = Array.from({ length: 900 }, (_, line) => `Line ${line} of a long licence`).join('\n');
  const zip = fileOf('zip', { text: long });
  const files = [
    zip,
    zip,
    join(root, 'src/own.ts'),
    fileOf('@a/b', { license: 'ISC' }),
    fileOf('Zed', { text: 'Free' }),
  ];
  fileOf('unused', { text: 'Not shipped' });

  const entries: string[] = makeNotices(files);
  const document = entries.join('\n');
  expect(document.match(/^Package: .*/gm)).toEqual(['Package: @a/b', 'Package: Zed', 'Package: zip']);
  expect(document).toContain('License: ISC');
  expect(document).toContain(long);
  expect(Math.max(...entries.map(({ length }) => length))).toBeLessThanOrEqual(10_000);
});

test('sentences flow on where a licence was broken for a terminal, while headings and lists keep their lines', () => {
  const start = 'Permission is hereby granted, free of charge, to any person obtaining';
  const rest = 'a copy of this software, if all of the following conditions are met:\n1. It is kind.\n\nThe end';
  const [document] = makeNotices([fileOf('wrapped', { text: `MIT\nCopyright Ann\n\n${start}\n  ${rest}` })]);
  expect(document).toContain(`MIT\nCopyright Ann\n\n${start} ${rest}`);
});

test('a package without a licence stops the build with its name', () => {
  expect(() => makeNotices([fileOf('nobodys', {})])).toThrow('nobodys');
});
