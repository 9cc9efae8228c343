import type { Page } from '../data/activities.ts';
import { wrapText } from './wrapText.ts';

const escapeText = (text: string) => text.replace(/[\\()]/g, '\\$&');

/** A plain PDF with one sheet a page, for downloads. */
export function simplePdf(pages: Page[]): Buffer {
  const sheets = pages.map((_, index) => 4 + index * 2);
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${sheets.map((id) => `${id} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
    ...pages.flatMap(([heading, ...lines], index) => {
      const text = `BT /F1 28 Tf 60 480 Td (${escapeText(heading)}) Tj /F1 16 Tf 0 -20 Td ${lines
        .flatMap((line) => wrapText(line, 74))
        .map((line) => `0 -32 Td (${escapeText(line)}) Tj`)
        .join(' ')} ET`;
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 720 540] /Resources << /Font << /F1 3 0 R >> >> /Contents ${sheets[index] + 1} 0 R >>`,
        `<< /Length ${Buffer.byteLength(text, 'latin1')} >>\nstream\n${text}\nendstream`,
      ];
    }),
  ];
  let content = '%PDF-1.4\n';
  const starts = objects.map((object, index) => {
    const start = content.length;
    content += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return start;
  });
  const table = starts.map((start) => `${String(start).padStart(10, '0')} 00000 n \n`).join('');
  const size = objects.length + 1;
  content += `xref\n0 ${size}\n0000000000 65535 f \n${table}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${content.length}\n%%EOF\n`;
  return Buffer.from(content, 'latin1');
}
