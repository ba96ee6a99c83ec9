import { crc32 } from 'node:zlib';
import { type Body, bodyOf } from './items';

// Small files of the common kinds, each written in its real format.

/** Numbers as an archive or a sound file writes them: the lowest byte first, each of its own width. */
const numbers = (...fields: (readonly [bytes: number, value: number])[]) =>
  Buffer.concat(
    fields.map(([bytes, value]) => {
      const field = Buffer.alloc(bytes);
      field.writeUIntLE(value, 0, bytes);
      return field;
    }),
  );

function archive(files: Readonly<Record<string, string | Buffer>>): Buffer {
  let entries = Buffer.alloc(0);
  let directory = Buffer.alloc(0);
  for (const [path, content] of Object.entries(files)) {
    const [name, data] = [Buffer.from(path), Buffer.from(content)];
    const sizes = numbers([4, crc32(data)], [4, data.length], [4, data.length], [4, name.length]);
    const facts = Buffer.concat([numbers([2, 20], [6, 0], [2, 33]), sizes]);
    const where = numbers([6, 0], [4, 0], [4, entries.length]);
    directory = Buffer.concat([directory, numbers([4, 0x02014b50], [2, 20]), facts, where, name]);
    entries = Buffer.concat([entries, numbers([4, 0x04034b50]), facts, name, data]);
  }
  const count = [2, Object.keys(files).length] as const;
  const end = numbers([4, 0x06054b50], [4, 0], count, count, [4, directory.length], [4, entries.length], [2, 0]);
  return Buffer.concat([entries, directory, end]);
}

function pdfFile(lines: readonly string[]): Buffer {
  const page = `BT /F 16 Tf 26 TL 72 780 Td ${lines.map((line) => `(${line}) '`).join(' ')} ET`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>',
    `<</Length ${page.length}>>\nstream\n${page}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ];
  let file = '%PDF-1.4\n';
  let table = 'xref\n0 6\n0000000000 65535 f \n';
  for (const [index, object] of objects.entries()) {
    table += `${String(file.length).padStart(10, '0')} 00000 n \n`;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
  }
  return Buffer.from(`${file}${table}trailer\n<</Size 6/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF\n`);
}

export const text = (content: string, mimeType = 'text/plain'): Body => bodyOf(mimeType, Buffer.from(content));
export const pdf = (...lines: string[]): Body => bodyOf('application/pdf', pdfFile(lines));
export const zip = (files: Record<string, string>): Body => bodyOf('application/zip', archive(files));

/** Only the wrapping of such a document, with the preview that viewers show of it. */
export const pages = (...lines: string[]): Body =>
  bodyOf('application/x-iwork-pages-sffpages', archive({ 'QuickLook/Preview.pdf': pdfFile(lines) }));

const OPEN_DOCUMENT = 'urn:oasis:names:tc:opendocument:xmlns';

const officeForms = {
  text: (words: string) => words,
  spreadsheet: (words: string) =>
    `<table:table><table:table-row><table:table-cell>${words}</table:table-cell></table:table-row></table:table>`,
  presentation: (words: string) =>
    `<drawing:page><drawing:frame><drawing:text-box>${words}</drawing:text-box></drawing:frame></drawing:page>`,
};

export function office(kind: keyof typeof officeForms, line: string): Body {
  const mimetype = `application/vnd.oasis.opendocument.${kind}`;
  const spaces = ['office', 'text', 'table', 'drawing', 'manifest']
    .map((name) => `xmlns:${name}="${OPEN_DOCUMENT}:${name}:1.0"`)
    .join(' ');
  const body = `<office:body><office:${kind}>${officeForms[kind](`<text:p>${line}</text:p>`)}</office:${kind}></office:body>`;
  const entry = (path: string, type: string) =>
    `<manifest:file-entry manifest:full-path="${path}" manifest:media-type="${type}"/>`;
  const listed = entry('/', mimetype) + entry('content.xml', 'text/xml');
  const files = {
    mimetype,
    'content.xml': `<office:document-content ${spaces}>${body}</office:document-content>`,
    'META-INF/manifest.xml': `<manifest:manifest ${spaces}>${listed}</manifest:manifest>`,
  };
  return bodyOf(mimetype, archive(files));
}

const OPEN_XML = 'http://schemas.openxmlformats.org';
const RELATIONS = `${OPEN_XML}/officeDocument/2006/relationships`;

const relation = (type: string, target: string) =>
  `<Relationships xmlns="${OPEN_XML}/package/2006/relationships"><Relationship Id="first" Type="${RELATIONS}/${type}" Target="${target}"/></Relationships>`;

/** Of each kind: its family of schemas, and its parts as type, root element and content. The presentation has no slide. */
const openXmlForms = {
  document: (line: string) => ({
    family: 'wordprocessingml',
    parts: [['document.main', 'document', `<body><p><r><t>${line}</t></r></p></body>`]],
  }),
  sheet: (line: string) => ({
    family: 'spreadsheetml',
    parts: [
      ['sheet.main', 'workbook', '<sheets><sheet name="Sheet" sheetId="1" r:id="first"/></sheets>'],
      ['worksheet', 'worksheet', `<sheetData><row><c t="inlineStr"><is><t>${line}</t></is></c></row></sheetData>`],
    ],
  }),
  presentation: () => ({
    family: 'presentationml',
    parts: [['presentation.main', 'presentation', '<notesSz cx="6858000" cy="9144000"/>']],
  }),
};

export function openXml(kind: keyof typeof openXmlForms, line = ''): Body {
  const { family, parts } = openXmlForms[kind](line);
  const mime = `application/vnd.openxmlformats-officedocument.${family}`;
  const files: Record<string, string> = {};
  let types = '<Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>';
  let owner = '';
  for (const [type, root, content] of parts) {
    const name = `${root}.xml`;
    types += `<Override PartName="/${name}" ContentType="${mime}.${type}+xml"/>`;
    files[name] = `<${root} xmlns="${OPEN_XML}/${family}/2006/main" xmlns:r="${RELATIONS}">${content}</${root}>`;
    // The package points to the first part, and each part to the next.
    files[`_rels/${owner}.rels`] = relation(owner ? `${type}` : 'officeDocument', name);
    owner = name;
  }
  const contentTypes = `<Types xmlns="${OPEN_XML}/package/2006/content-types">${types}</Types>`;
  return bodyOf(`${mime}.${kind}`, archive({ '[Content_Types].xml': contentTypes, ...files }));
}

const SOUND_RATE = 8000;

/** Plays notes of half a second each, given in hertz. */
export function tune(...notes: number[]): Body {
  const length = SOUND_RATE / 2;
  const sound = Buffer.from(
    notes.flatMap((note) =>
      Array.from(
        { length },
        (_, at) => 128 + 90 * (1 - at / length) * Math.sin((2 * Math.PI * note * at) / SOUND_RATE),
      ),
    ),
  );
  const form = numbers([4, 16], [2, 1], [2, 1], [4, SOUND_RATE], [4, SOUND_RATE], [2, 1], [2, 8]);
  const parts = ['RIFF', numbers([4, 36 + sound.length]), 'WAVEfmt ', form, 'data', numbers([4, sound.length]), sound];
  return { ...bodyOf('audio/wav', Buffer.concat(parts.map((part) => Buffer.from(part)))), duration: notes.length / 2 };
}
