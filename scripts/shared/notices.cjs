// The open-source notices, made while the app is bundled from the licences of the packages that are in the bundle.
const { existsSync, readdirSync, readFileSync } = require('node:fs');
const { dirname, join, relative, resolve } = require('node:path');

const ROOT = resolve(__dirname, '../..');
/** The module that the bundler fills. */
const PLACE = join(ROOT, 'src/legal/notices/licenses.ts');
const LICENCE_FILE = /^(licen[sc]e|copying|notice)/i;
const LONGEST_ENTRY = 10_000;

/** The browser's PDF reader is served beside the bundle, with libraries of other makers in these folders. */
const PDF_READER = join(ROOT, 'node_modules/pdfjs-dist');
const PDF_LIBRARIES = ['cmaps', 'iccs', 'standard_fonts', 'wasm'];

const preamble = () => `Copyright © ${new Date().getFullYear()} Halvorn. All rights reserved.

This app contains open-source software, for which we thank its authors. Their licenses apply to it, and prevail over ours. Where a license entitles you to the source code, our support will send it to you on request.

The app is built with the following software:
`;

/** Most licences are broken into lines for a terminal, which a narrow screen would break once more. */
const reflowed = (text) => text.replace(/^.{55,}$\n *(?=["(]?[a-z]{2}|a )/gim, (line) => `${line.trimEnd()} `);

const licenceFilesIn = (folder) =>
  readdirSync(folder, { withFileTypes: true })
    .filter((entry) => entry.isFile() && LICENCE_FILE.test(entry.name))
    .map(({ name }) => readFileSync(join(folder, name), 'utf8').replaceAll('\r\n', '\n').trim())
    .map(reflowed);

/** The folder of the package to which a file belongs, if it is not one of ours. */
const packageOf = (file) => /^.*[\\/]node_modules[\\/](@[^\\/]+[\\/])?[^\\/]+/.exec(file)?.[0];

function readPackage(folder) {
  const { name, license, author, repository } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  const files = licenceFilesIn(folder);
  if (files.length > 0) return { name, text: files.join('\n\n') };
  if (typeof license !== 'string' || license === 'UNLICENSED')
    throw new Error(`The package ${name} is part of the app, but has no licence.`);
  // Some packages of a family only name their licence, whose text lies in the family's repository.
  const facts = { License: license, Author: author?.name ?? author, Source: repository?.url ?? repository };
  const lines = Object.entries(facts).flatMap(([label, value]) => (value ? `${label}: ${value}` : []));
  return { name, text: lines.join('\n') };
}

const block = (rule, heading, text) => `${rule}\n${heading}\n${rule}\n\n${text}\n`;

/** Cuts at line breaks, so that no row of the list is too long to be laid out quickly. */
function cutIntoEntries(document) {
  const entries = [];
  for (const line of document.split('\n')) {
    const last = entries.at(-1);
    if (last === undefined || last.length + line.length >= LONGEST_ENTRY) entries.push(line);
    else entries[entries.length - 1] = `${last}\n${line}`;
  }
  return entries;
}

/** The notices for the files of a bundle, and for the folders of further libraries that ship with it. */
function makeNotices(files, libraries = []) {
  const folders = new Set(files.flatMap((file) => packageOf(file) ?? []));
  const packages = [...folders].filter((folder) => existsSync(join(folder, 'package.json'))).map(readPackage);
  const blocks = [
    ...packages
      .sort((a, b) => (a.name < b.name ? -1 : Number(a.name > b.name)))
      .map(({ name, text }) => block('='.repeat(27), `Package: ${name}`, text)),
    ...libraries.map((folder) =>
      block('*'.repeat(10), relative(dirname(packageOf(folder)), folder), licenceFilesIn(folder).join('\n\n')),
    ),
  ];
  // Two versions of a package with the same licence stand once.
  return cutIntoEntries([preamble(), ...new Set(blocks)].join('\n'));
}

/** Wraps the bundler's last step, the first at which all files of a bundle are known. */
const withNotices = (serialize) => (entry, prelude, graph, options) => {
  const place = graph.dependencies.get(PLACE)?.output[0].data;
  if (place) {
    const files = [...prelude.map(({ path }) => path), ...graph.dependencies.keys()];
    const notices =
      graph.transformOptions.platform === 'web'
        ? makeNotices(
            [...files, PDF_READER],
            PDF_LIBRARIES.map((name) => join(PDF_READER, name)),
          )
        : makeNotices(files);
    place.code = place.code.replace(/['"]OPEN_SOURCE_NOTICES['"]/, () => JSON.stringify(notices).slice(1, -1));
  }
  return serialize(entry, prelude, graph, options);
};

module.exports = { makeNotices, withNotices };
