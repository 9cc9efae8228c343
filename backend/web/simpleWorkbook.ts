import { crc32 } from 'node:zlib';
import { escapeHtml } from './webPage.ts';

/** A ZIP file with uncompressed contents. */
function container(files: Record<string, string>): Buffer {
  const entries: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  for (const [path, text] of Object.entries(files)) {
    const name = Buffer.from(path);
    const content = Buffer.from(text);
    const facts = Buffer.alloc(26);
    facts.writeUInt16LE(20, 0);
    facts.writeUInt16LE(0x21, 8);
    facts.writeUInt32LE(crc32(content), 10);
    facts.writeUInt32LE(content.length, 14);
    facts.writeUInt32LE(content.length, 18);
    facts.writeUInt16LE(name.length, 22);
    entries.push(Buffer.from('PK\x03\x04'), facts, name, content);
    const place = Buffer.alloc(14);
    place.writeUInt32LE(offset, 10);
    directory.push(Buffer.from('PK\x01\x02\x14\0'), facts, place, name);
    offset += 4 + facts.length + name.length + content.length;
  }
  const end = Buffer.alloc(18);
  const count = Object.keys(files).length;
  end.writeUInt16LE(count, 4);
  end.writeUInt16LE(count, 6);
  end.writeUInt32LE(Buffer.concat(directory).length, 8);
  end.writeUInt32LE(offset, 12);
  return Buffer.concat([...entries, ...directory, Buffer.from('PK\x05\x06'), end]);
}

const OFFICE = 'http://schemas.openxmlformats.org';
const xml = (content: string) => `<?xml version="1.0" encoding="UTF-8" standalone="yes"?>${content}`;
const relations = (type: string, target: string) =>
  xml(
    `<Relationships xmlns="${OFFICE}/package/2006/relationships"><Relationship Id="r1" Type="${OFFICE}/officeDocument/2006/relationships/${type}" Target="${target}"/></Relationships>`,
  );

const cell = (value: string | number) =>
  typeof value === 'number'
    ? `<c><v>${value}</v></c>`
    : `<c t="inlineStr"><is><t>${escapeHtml(value)}</t></is></c>`;

/** An Excel workbook of one sheet, for reports. */
export function simpleWorkbook(sheetName: string, rows: (string | number)[][]): Buffer {
  const sheet = rows.map((row) => `<row>${row.map(cell).join('')}</row>`).join('');
  const main = `xmlns="${OFFICE}/spreadsheetml/2006/main"`;
  const kind = 'application/vnd.openxmlformats-officedocument.spreadsheetml';
  return container({
    '[Content_Types].xml': xml(
      `<Types xmlns="${OFFICE}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/book.xml" ContentType="${kind}.sheet.main+xml"/><Override PartName="/sheet.xml" ContentType="${kind}.worksheet+xml"/></Types>`,
    ),
    '_rels/.rels': relations('officeDocument', 'book.xml'),
    'book.xml': xml(
      `<workbook ${main} xmlns:r="${OFFICE}/officeDocument/2006/relationships"><sheets><sheet name="${escapeHtml(sheetName.slice(0, 31))}" sheetId="1" r:id="r1"/></sheets></workbook>`,
    ),
    '_rels/book.xml.rels': relations('worksheet', 'sheet.xml'),
    'sheet.xml': xml(`<worksheet ${main}><sheetData>${sheet}</sheetData></worksheet>`),
  });
}
