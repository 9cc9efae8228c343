import type { Activity, Page } from '../data/activities.ts';
import { escapeXml, svg, tones } from '../data/covers.ts';
import { textWidth } from './textWidth.ts';
import { wrapText } from './wrapText.ts';

/** Slides are wider than high; pages of other documents are upright. */
export const pageSizeOf = (extension: string) =>
  extension === 'pptx' ? { width: 960, height: 720 } : { width: 720, height: 1240 };

const MARGIN = 56;
const HEADING = { size: 46, height: 56, isBold: true };
const TEXT = { size: 30, height: 43, isBold: false };
/** Lines up to this length get a bullet point, longer ones are paragraphs. */
const LONGEST_POINT = 62;

interface Frame {
  width: number;
  isRtl: boolean;
}

/** Draws a text from `y` down, in lines that fit the page. `end` is the place below it. */
function write(text: string, y: number, font: typeof TEXT, frame: Frame, look: string, indent = 0) {
  const { width, isRtl } = frame;
  const room = width - 2 * MARGIN - indent;
  const x = isRtl ? width - MARGIN - indent : MARGIN + indent;
  const lines = wrapText(text, room / font.size, (line) => textWidth(line, font.isBold));
  const content = lines
    .map((line, index) => `<text x="${x}" y="${y + index * font.height}">${escapeXml(line)}</text>`)
    .join('');
  return {
    drawing: `<g font-size="${font.size}" ${look}>${content}</g>`,
    end: y + lines.length * font.height,
  };
}

function writePage([heading, ...lines]: Page, top: number, frame: Frame): string {
  const { width, isRtl } = frame;
  const { sky, accent } = tones[0];
  const title = write(heading, top, HEADING, frame, `font-weight="700" fill="${sky}"`);
  const parts = [title.drawing];
  parts.push(
    `<rect x="${isRtl ? width - MARGIN - 84 : MARGIN}" y="${title.end - 26}" width="84" height="7" rx="3.5" fill="${accent}"/>`,
  );
  let y = title.end + 46;
  for (const line of lines) {
    const isPoint = line.length <= LONGEST_POINT;
    if (isPoint) {
      parts.push(
        `<circle cx="${isRtl ? width - MARGIN - 8 : MARGIN + 8}" cy="${y - 10}" r="7" fill="${accent}"/>`,
      );
    }
    const { drawing, end } = write(line, y, TEXT, frame, 'fill="#26363c"', isPoint ? 34 : 0);
    parts.push(drawing);
    y = end + 22;
  }
  return parts.join('');
}

/** One page of a document. If the pages are upright, the first one shows the module's picture. */
export function documentPage(
  activity: Extract<Activity, { pages: Page[] }>,
  number: number,
  picture: string,
): string {
  const { extension, pages, language } = activity;
  const { width, height } = pageSizeOf(extension);
  const isRtl = language === 'ar';
  const hasPicture = number === 1 && height > width;
  const scale = width / 800;
  // Phones show a slide much smaller than an upright page: draw its texts larger.
  const zoom = height > width ? 1 : 1.2;
  const top = hasPicture ? 450 * scale + 80 : 90;
  return svg(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="#fff"/>
${hasPicture ? `<g transform="scale(${scale})">${picture}</g>` : `<rect width="${width}" height="14" fill="${tones[0].sky}"/>`}
<g transform="scale(${zoom})" font-family="Helvetica, Arial, sans-serif"${isRtl ? ' direction="rtl"' : ''}>${writePage(pages[number - 1], top, { width: width / zoom, isRtl })}</g>
<text x="${width / 2}" y="${height - 34}" font-family="Helvetica, Arial, sans-serif" font-size="22" fill="#5f6e76" text-anchor="middle">${number} / ${pages.length}</text>`,
  );
}
