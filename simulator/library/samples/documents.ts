import { crc32 } from 'node:zlib';
import { type Body, bodyOf } from '../items';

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

const DRAWING = `${OPEN_XML}/drawingml/2006/main`;

/** A part's type, its root element, which also names it, its content, and the types of the parts to which it points. */
type Part = readonly [type: string, root: string, content: string, links?: readonly string[]];

const ACCENTS = ['accent1', 'accent2', 'accent3', 'accent4', 'accent5', 'accent6', 'hlink', 'folHlink'];
const COLOUR_MAP = `bg1="lt1" tx1="dk1" bg2="lt2" tx2="dk2" ${ACCENTS.map((name) => `${name}="${name}"`).join(' ')}`;

const element = (name: string, content: string) => `<${name}>${content}</${name}>`;

/** No slide opens without a theme, and a theme has to name all of this. */
function plainTheme() {
  const colours = ['dk1', 'lt1', 'dk2', 'lt2', ...ACCENTS].map((name) =>
    element(name, `<srgbClr val="${name.startsWith('lt') ? 'FFFFFF' : '203040'}"/>`),
  );
  const font = '<latin typeface="Arial"/><ea typeface=""/><cs typeface=""/>';
  const styles = Object.entries({
    fillStyleLst: '<noFill/>',
    lnStyleLst: '<ln/>',
    effectStyleLst: '<effectStyle><effectLst/></effectStyle>',
    bgFillStyleLst: '<noFill/>',
  }).map(([list, style]) => element(list, style.repeat(3)));
  return `<themeElements><clrScheme name="Plain">${colours.join('')}</clrScheme><fontScheme name="Plain">${element('majorFont', font)}${element('minorFont', font)}</fontScheme><fmtScheme>${styles.join('')}</fmtScheme></themeElements>`;
}

const canvas = (shapes = '') =>
  `<cSld><spTree><nvGrpSpPr><cNvPr id="1" name=""/><cNvGrpSpPr/><nvPr/></nvGrpSpPr><grpSpPr/>${shapes}</spTree></cSld>`;

const textBox = (line: string) =>
  `<sp><nvSpPr><cNvPr id="2" name="Title"/><cNvSpPr txBox="1"/><nvPr/></nvSpPr><spPr><a:xfrm><a:off x="914400" y="2743200"/><a:ext cx="7315200" cy="914400"/></a:xfrm></spPr><txBody><a:bodyPr/><a:p><a:r><a:t>${line}</a:t></a:r></a:p></txBody></sp>`;

/** Of each kind: its family of schemas, and its parts, the main one first. */
const openXmlForms = {
  document: {
    family: 'wordprocessingml',
    partsOf: (line: string): Part[] => [['document.main', 'document', `<body><p><r><t>${line}</t></r></p></body>`]],
  },
  sheet: {
    family: 'spreadsheetml',
    partsOf: (line: string): Part[] => [
      ['sheet.main', 'workbook', '<sheets><sheet name="Sheet" sheetId="1" r:id="worksheet"/></sheets>', ['worksheet']],
      ['worksheet', 'worksheet', `<sheetData><row><c t="inlineStr"><is><t>${line}</t></is></c></row></sheetData>`],
    ],
  },
  presentation: {
    family: 'presentationml',
    partsOf: (line: string): Part[] => [
      [
        'presentation.main',
        'presentation',
        '<sldMasterIdLst><sldMasterId id="2147483648" r:id="slideMaster"/></sldMasterIdLst><sldIdLst><sldId id="256" r:id="slide"/></sldIdLst><sldSz cx="9144000" cy="6858000"/><notesSz cx="6858000" cy="9144000"/>',
        ['slideMaster', 'slide', 'theme'],
      ],
      ['slide', 'sld', canvas(textBox(line)), ['slideLayout']],
      ['slideLayout', 'sldLayout', canvas(), ['slideMaster']],
      [
        'slideMaster',
        'sldMaster',
        `${canvas()}<clrMap ${COLOUR_MAP}/><sldLayoutIdLst><sldLayoutId id="2147483649" r:id="slideLayout"/></sldLayoutIdLst>`,
        ['slideLayout', 'theme'],
      ],
      ['theme', 'theme', plainTheme()],
    ],
  },
};

const OFFICE_TYPE = 'application/vnd.openxmlformats-officedocument';

export function openXml(kind: keyof typeof openXmlForms, line: string): Body {
  const { family, partsOf } = openXmlForms[kind];
  const parts = partsOf(line);
  // No part has the type by which the package points to the main one.
  const relation = (link: string) =>
    `<Relationship Id="${link}" Type="${RELATIONS}/${link}" Target="${(parts.find(([type]) => type === link) ?? parts[0])?.[1]}.xml"/>`;
  const relations = (links: readonly string[]) =>
    `<Relationships xmlns="${OPEN_XML}/package/2006/relationships">${links.map(relation).join('')}</Relationships>`;

  const files: Record<string, string> = { '_rels/.rels': relations(['officeDocument']) };
  let types = '<Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>';
  for (const [type, root, content, links] of parts) {
    const [schema, mime] =
      type === 'theme' ? [DRAWING, type] : [`${OPEN_XML}/${family}/2006/main`, `${family}.${type}`];
    types += `<Override PartName="/${root}.xml" ContentType="${OFFICE_TYPE}.${mime}+xml"/>`;
    files[`${root}.xml`] =
      `<${root} xmlns="${schema}" xmlns:a="${DRAWING}" xmlns:r="${RELATIONS}">${content}</${root}>`;
    if (links) files[`_rels/${root}.xml.rels`] = relations(links);
  }
  const contentTypes = `<Types xmlns="${OPEN_XML}/package/2006/content-types">${types}</Types>`;
  return bodyOf(`${OFFICE_TYPE}.${family}.${kind}`, archive({ '[Content_Types].xml': contentTypes, ...files }));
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
