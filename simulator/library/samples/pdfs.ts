// PDFs of every kind that a reader has to cope with.
import { buffer } from 'node:stream/consumers';
import PDFDocument from 'pdfkit';
import sharp from 'sharp';
import { bodyOf } from '../items';
import type { Library } from '../library';

const PASSWORD = 'lilac';

const CHAPTERS = ['Before you set out', 'Rowing', 'Mooring', 'When it rains', 'Laying up for the winter'];
const ADVICE =
  'Look at the sky and tell somebody where you are going. Everybody wears a life jacket, the dog as well. ' +
  'The bailer lies under the seat at the stern, and the key of the boathouse hangs behind the door. ';

function write(pages: number, picture: Buffer, userPassword?: string) {
  // No automatic first page, as the loop adds each page itself; a blank one would otherwise stand
  // in front.
  const pdf = new PDFDocument({ size: 'A4', margin: 64, autoFirstPage: false, userPassword, pdfVersion: '1.7' });
  for (let page = 1; page <= pages; page++) {
    const chapter = CHAPTERS[(page - 1) % CHAPTERS.length] as string;
    pdf.addPage().font('Helvetica-Bold').fontSize(30).text(chapter).moveDown(0.5);
    if (page === 1) pdf.image(picture, { width: 467 }).moveDown(0.5);
    pdf.font('Helvetica').fontSize(16).text(ADVICE.repeat(2), { lineGap: 5 });
    // At 750 points the line ends above the bottom margin of A4, at 842 - 64 = 778. Further down,
    // pdfkit would move it to a new page.
    pdf.text(`Page ${page} of ${pages}`, 64, 750, { align: 'center' });
  }
  // Without this the stream never ends, and the promise of buffer would not resolve.
  pdf.end();
  return buffer(pdf);
}

export async function samplePdfs({ drawn }: Library, longPages?: number) {
  const photo = await drawn('lake', 0).picture?.source();
  const picture = await sharp(photo).resize(1200, 750).jpeg().toBuffer();
  // Written once and used twice: Broken.pdf is its first 900 bytes, which lack the cross-reference
  // data that a PDF has at its end.
  const manual = await write(CHAPTERS.length, picture);
  const files = {
    'Boat manual.pdf': manual,
    'Locked.pdf': await write(2, picture, PASSWORD),
    'Broken.pdf': manual.subarray(0, 900),
    'Empty.pdf': Buffer.alloc(0),
    ...(longPages ? { 'Long.pdf': await write(longPages, picture) } : {}),
  };
  return Object.fromEntries(Object.entries(files).map(([name, bytes]) => [name, bodyOf('application/pdf', bytes)]));
}
