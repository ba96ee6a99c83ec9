import { cpSync, existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';

const PACKAGE = 'node_modules/pdfjs-dist';
const FOLDER = 'public/pdf';
const FILES = [
  'legacy/build/pdf.min.mjs',
  'legacy/build/pdf.worker.min.mjs',
  'cmaps',
  'iccs',
  'standard_fonts',
  'wasm',
  'LICENSE',
];

/** Lays the browser's PDF reader among the files that are served beside the bundle, unless this version is there. */
export function layOutPdfReader() {
  const { version } = JSON.parse(readFileSync(join(PACKAGE, 'package.json'), 'utf8'));
  const mark = join(FOLDER, `version-${version}`);
  if (existsSync(mark)) return;
  rmSync(FOLDER, { recursive: true, force: true });
  mkdirSync(FOLDER, { recursive: true });
  for (const file of FILES) cpSync(join(PACKAGE, file), join(FOLDER, basename(file)), { recursive: true });
  writeFileSync(mark, '');
}
