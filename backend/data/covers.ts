import { textWidth } from '../web/textWidth.ts';
import { wrapText } from '../web/wrapText.ts';

export const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${content}</svg>`;

interface Tones {
  sky: string;
  horizon: string;
  near: string;
  accent: string;
}

const blade = (angle: number) =>
  `<path transform="rotate(${angle} 0 0)" d="M-5 -6C-14 -50 -8 -110 0 -150C7 -110 9 -50 5 -6Z" fill="#fff"/>`;

const turbine = (x: number, y: number, scale: number, turn: number) =>
  `<g transform="translate(${x} ${y}) scale(${scale})"><path d="M-5 0L5 0L10 230L-10 230Z" fill="#fff" opacity=".92"/>${[0, 120, 240].map((angle) => blade(angle + turn)).join('')}<circle r="10" fill="#fff"/></g>`;

const person = (x: number, y: number, scale: number, color: string) =>
  `<g transform="translate(${x} ${y}) scale(${scale})"><circle cy="-62" r="34" fill="${color}"/><path d="M-62 70C-62 4 -34 -18 0 -18C34 -18 62 4 62 70Z" fill="${color}"/></g>`;

/**
 * The drawings on covers. Each has its middle at 560, 226, and is later moved to the middle of the cover,
 * which no crop cuts off.
 */
const motifs = {
  turbine: () => turbine(560, 170, 1, 14) + turbine(420, 232, 0.55, 50) + turbine(690, 246, 0.48, 85),
  heart: ({ accent }: Tones) =>
    `<path d="M560 345C430 262 415 205 440 165C468 122 530 126 560 172C590 126 652 122 680 165C705 205 690 262 560 345Z" fill="#fff"/><path d="M452 232H520L541 188L570 276L592 232H668" fill="none" stroke="${accent}" stroke-width="12" stroke-linecap="round" stroke-linejoin="round"/>`,
  tools: ({ accent }: Tones) =>
    `<g transform="rotate(40 560 225)"><rect x="542" y="150" width="36" height="200" rx="18" fill="#fff"/><path d="M560 60A52 52 0 0 0 512 132L536 156H584L608 132A52 52 0 0 0 588 68V112L560 126L532 112V68A52 52 0 0 1 560 60Z" fill="#fff"/></g><g transform="rotate(-42 560 225)"><rect x="546" y="120" width="28" height="130" rx="6" fill="${accent}"/><rect x="536" y="240" width="48" height="110" rx="20" fill="#fff" opacity=".85"/></g>`,
  people: ({ accent }: Tones) =>
    person(470, 250, 0.9, '#ffffffcc') +
    person(652, 250, 0.9, '#ffffffcc') +
    person(560, 264, 1.2, '#fff') +
    `<path d="M532 262L556 286L596 240" fill="none" stroke="${accent}" stroke-width="13" stroke-linecap="round" stroke-linejoin="round"/>`,
  talk: ({ accent }: Tones) =>
    `<path d="M440 120H640A28 28 0 0 1 668 148V222A28 28 0 0 1 640 250H520L476 290V250H440A28 28 0 0 1 412 222V148A28 28 0 0 1 440 120Z" fill="#fff"/><path d="M456 165H624M456 205H570" stroke="${accent}" stroke-width="13" stroke-linecap="round"/><path d="M600 272H694A24 24 0 0 1 718 296V334A24 24 0 0 1 694 358H688V388L654 358H600A24 24 0 0 1 576 334V296A24 24 0 0 1 600 272Z" fill="${accent}"/>`,
  shield: ({ accent }: Tones) =>
    `<path d="M560 100C600 128 640 138 680 138C682 240 650 312 560 358C470 312 438 240 440 138C480 138 520 128 560 100Z" fill="#fff"/><path d="M506 230L545 270L618 190" fill="none" stroke="${accent}" stroke-width="20" stroke-linecap="round" stroke-linejoin="round"/>`,
  chart: ({ accent }: Tones) =>
    `<g fill="#fff"><rect x="436" y="262" width="46" height="88" rx="8" opacity=".75"/><rect x="502" y="216" width="46" height="134" rx="8" opacity=".85"/><rect x="568" y="236" width="46" height="114" rx="8" opacity=".9"/><rect x="634" y="160" width="46" height="190" rx="8"/></g><path d="M452 214L524 164L590 186L664 104" fill="none" stroke="${accent}" stroke-width="12" stroke-linecap="round" stroke-linejoin="round"/><circle cx="664" cy="104" r="14" fill="${accent}"/>`,
  route: ({ accent }: Tones) =>
    `<path d="M420 372C560 372 600 330 540 290C480 250 520 210 640 214" fill="none" stroke="#fff" stroke-width="34" stroke-linecap="round"/><path d="M420 372C560 372 600 330 540 290C480 250 520 210 640 214" fill="none" stroke="${accent}" stroke-width="5" stroke-dasharray="18 18"/><path d="M640 206C600 160 590 140 590 118A50 50 0 0 1 690 118C690 140 680 160 640 206Z" fill="#fff"/><circle cx="640" cy="118" r="20" fill="${accent}"/>`,
  flame: ({ accent }: Tones) =>
    `<path d="M566 84C590 150 676 176 672 268C668 334 620 372 560 372C500 372 452 332 450 270C448 226 474 200 492 168C504 194 516 200 526 204C520 156 536 112 566 84Z" fill="#fff"/><path d="M562 226C576 258 612 272 610 310C608 340 586 356 560 356C534 356 512 338 512 312C512 280 546 264 562 226Z" fill="${accent}"/>`,
  bolt: ({ accent }: Tones) =>
    `<circle cx="560" cy="226" r="142" fill="#fff"/><path d="M588 112L492 246H552L530 342L630 204H568Z" fill="${accent}"/>`,
  wave: ({ accent }: Tones) =>
    `<path d="M486 216L634 216L612 272H512Z" fill="#fff"/><path d="M524 176H580V208H524ZM588 148H600V208H588Z" fill="#fff" opacity=".9"/><rect x="540" y="186" width="14" height="12" fill="${accent}"/><g fill="none" stroke="#fff" stroke-width="16" stroke-linecap="round"><path d="M410 300q38 -34 76 0t76 0t76 0t76 0"/><path d="M430 344q38 -34 76 0t76 0t76 0t50 -14" opacity=".6"/></g>`,
  globe: ({ accent }: Tones) =>
    `<circle cx="560" cy="226" r="134" fill="#fff"/><g fill="none" stroke="${accent}" stroke-width="11"><ellipse cx="560" cy="226" rx="58" ry="134"/><path d="M428 226H692M446 160H674M446 292H674"/></g>`,
  book: ({ accent }: Tones) =>
    `<path d="M560 150C520 122 466 114 408 122V330C466 322 520 330 560 358C600 330 654 322 712 330V122C654 114 600 122 560 150Z" fill="#fff"/><path d="M560 150V350" stroke="${accent}" stroke-width="9"/><path d="M442 172C474 170 502 176 526 188M442 216C474 214 502 220 526 232M678 172C646 170 618 176 594 188M678 216C646 214 618 220 594 232" fill="none" stroke="${accent}" stroke-width="11" stroke-linecap="round"/>`,
  play: ({ accent }: Tones) =>
    `<rect x="412" y="124" width="296" height="204" rx="26" fill="#fff"/><path d="M528 174L610 226L528 278Z" fill="${accent}" stroke="${accent}" stroke-width="12" stroke-linejoin="round"/><path d="M430 356H690" stroke="#fff" stroke-width="10" stroke-linecap="round" opacity=".7"/><circle cx="500" cy="356" r="14" fill="#fff"/>`,
  screen: ({ accent }: Tones) =>
    `<rect x="430" y="110" width="260" height="180" rx="20" fill="#fff"/><path d="M390 312H730L704 348H416Z" fill="#fff" opacity=".85"/><path d="M468 160H586M468 200H652M468 240H550" stroke="${accent}" stroke-width="13" stroke-linecap="round"/>`,
  microphone: ({ accent }: Tones) =>
    `<rect x="512" y="88" width="96" height="174" rx="48" fill="#fff"/><path d="M532 138H588M532 170H588M532 202H588" stroke="${accent}" stroke-width="9" stroke-linecap="round"/><path d="M474 206C474 330 646 330 646 206M560 300V354M506 356H614" fill="none" stroke="#fff" stroke-width="15" stroke-linecap="round"/>`,
};

export type Motif = keyof typeof motifs;

export const tones: Tones[] = [
  { sky: '#0B6E8F', horizon: '#5FB7C9', near: '#0A4F68', accent: '#F2A541' },
  { sky: '#3E5FA8', horizon: '#9DB4E8', near: '#2A4075', accent: '#F27F5C' },
  { sky: '#2F7D6B', horizon: '#9BD3B8', near: '#1E5A4C', accent: '#F2C14E' },
  { sky: '#8A4F7D', horizon: '#E3A9C0', near: '#5E3356', accent: '#F2B441' },
  { sky: '#B4583E', horizon: '#F2B98C', near: '#7E3A28', accent: '#2F7D8C' },
  { sky: '#1F4E5F', horizon: '#79A8A9', near: '#143642', accent: '#F2784B' },
  { sky: '#5B51A8', horizon: '#B9B3EC', near: '#3C3478', accent: '#E8A33D' },
  { sky: '#A4661C', horizon: '#F4CE8A', near: '#74470F', accent: '#3E5FA8' },
];

type Ground = (lift: number, tones: Tones) => [behind: string, before: string];

/** What surrounds the motif: hills, the sea at noon, a calm wall. */
const grounds: Ground[] = [
  (lift, { near }) => [
    `<circle cx="${170 + lift}" cy="${140 - lift / 2}" r="58" fill="#fff" opacity=".28"/>
<circle cx="${170 + lift}" cy="${140 - lift / 2}" r="92" fill="#fff" opacity=".12"/>
<path d="M0 ${330 - lift}C140 ${270 + lift} 260 ${360 - lift} 420 ${318 + lift / 2}S680 ${270 + lift} 800 ${322 - lift}V450H0Z" fill="${near}" opacity=".45"/>`,
    `<path d="M0 ${392 + lift / 4}C180 ${350 + lift} 330 430 520 ${392 - lift / 4}S720 372 800 ${396 - lift / 4}V450H0Z" fill="${near}"/>`,
  ],
  (lift, { near }) => [
    `<circle cx="${250 - lift}" cy="${250 + lift}" r="120" fill="#fff" opacity=".2"/><path d="M0 ${300 + lift}H800V450H0Z" fill="${near}" opacity=".35"/>
<path d="M80 ${330 + lift}H190M250 ${352 + lift}H330" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".4"/>`,
    `<path d="M0 ${402 - lift / 4}q50 -22 100 0t100 0t100 0t100 0t100 0t100 0t100 0t100 0V450H0Z" fill="${near}"/>`,
  ],
  (lift, { near, accent }) => [
    `<path d="M${-60 + lift * 2} 450L${300 + lift} 0H${520 + lift}L${160 + lift * 2} 450Z" fill="#fff" opacity=".1"/><circle cx="${150 + lift}" cy="${330 - lift}" r="150" fill="${near}" opacity=".3"/><circle cx="${232 + lift}" cy="${120 + lift}" r="34" fill="${accent}" opacity=".75"/>`,
    '',
  ],
];

const NAME = { size: 56, height: 64, room: 440 };

/** A name to the left of the drawing, above the score that the app lays over the lower edge. */
function nameOnCover(name: string, { near }: Tones): string {
  const lines = wrapText(name, NAME.room / NAME.size, (line) => textWidth(line, true));
  const texts = lines.map(
    (line, index) => `<text x="48" y="${100 + index * NAME.height}">${escapeXml(line)}</text>`,
  );
  return `<defs><linearGradient id="shade"><stop offset=".4" stop-color="${near}" stop-opacity=".85"/><stop offset="1" stop-color="${near}" stop-opacity="0"/></linearGradient></defs>
<rect width="800" height="450" fill="url(#shade)"/>
<g font-family="Helvetica, Arial, sans-serif" font-size="${NAME.size}" font-weight="700" fill="#fff">${texts.join('')}</g>`;
}

/** A drawn picture for a skill, module or banner; equal names give equal pictures. `name` is written on it. */
export function cover(motif: string, number: number, { width = 800, name = '' } = {}): string {
  const tone = tones[number % tones.length];
  const lift = (number * 37) % 40;
  const [behind, before] = grounds[Math.floor(number / 3) % grounds.length](lift, tone);
  const draw = motifs[motif as Motif] ?? motifs.turbine;
  return svg(
    width,
    450,
    `<g transform="translate(${(width - 800) / 2})"><defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${tone.sky}"/><stop offset="1" stop-color="${tone.horizon}"/></linearGradient></defs>
<rect width="800" height="450" fill="url(#sky)"/>
${behind}
${name && nameOnCover(name, tone)}
<g transform="${name ? 'translate(288 50) scale(.62)' : 'translate(-104 23) scale(.9)'}">${draw(tone)}</g>
${before}</g>`,
  );
}

const appTones: Tones = { sky: '#0B5E6B', horizon: '#62B7BD', near: '#0A4C57', accent: '#F08A4B' };

const BANNER_WIDTH = 3200;
const BANNER_MIDDLE = { x: BANNER_WIDTH / 2, y: 224 };

/** Even hills over the whole width of a banner, filled down to its lower edge. */
const ridge = (top: number, height: number, length: number) =>
  `M0 ${top}q${length / 2} ${-height} ${length} 0${`t${length} 0`.repeat(BANNER_WIDTH / length)}V450H0Z`;

const farTurbines = (x: number, index: number) =>
  turbine(x, 246, 0.36, 20 + index * 25) +
  turbine(x + 96 + index * 8, 270, 0.27, 65 + index * 40) +
  (index % 2 ? '' : turbine(x - 92, 276, 0.24, 100));

/**
 * A picture for places that are much wider than high, in the app's own tones unless it gets a number. Windows of any
 * width show its motif whole, with room for a header above it and a text below.
 */
export function banner(motif: string, number?: number): string {
  const tone = number === undefined ? appTones : tones[number % tones.length];
  const { x, y } = BANNER_MIDDLE;
  const draw = motifs[motif as Motif] ?? motifs.turbine;
  return svg(
    BANNER_WIDTH,
    450,
    `<defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${tone.sky}"/><stop offset="1" stop-color="${tone.horizon}"/></linearGradient></defs>
<rect width="${BANNER_WIDTH}" height="450" fill="url(#sky)"/>
<g fill="#fff"><circle cx="${x}" cy="${y}" r="200" opacity=".07"/><circle cx="${x}" cy="${y}" r="142" opacity=".1"/></g>
<g opacity=".4">${[210, 640, 1080, 2090, 2500, 2960].map(farTurbines).join('')}</g>
<path d="${ridge(336, 60, 320)}" fill="${tone.near}" opacity=".35"/>
<path d="${ridge(384, 44, 400)}" fill="${tone.near}" opacity=".6"/>
<g transform="translate(${x} ${y}) scale(.6) translate(-560 -226)">${draw(tone)}</g>`,
  );
}

export const escapeXml = (text: string) => text.replace(/[&<>]/g, (found) => `&#${found.charCodeAt(0)};`);

/** One page of a document, in the shape of a slide. */
export function slide([heading, ...lines]: string[], number: number, count: number): string {
  const { sky, accent } = tones[0];
  return svg(
    960,
    720,
    `<rect width="960" height="720" fill="#fff"/><rect width="960" height="14" fill="${sky}"/>
<g font-family="Helvetica, Arial, sans-serif"><text x="80" y="150" font-size="54" font-weight="700" fill="${sky}">${escapeXml(heading)}</text>
<rect x="80" y="182" width="96" height="8" rx="4" fill="${accent}"/>
${lines.map((line, index) => `<circle cx="92" cy="${276 + index * 84}" r="8" fill="${accent}"/><text x="122" y="${288 + index * 84}" font-size="34" fill="#26363c">${escapeXml(line)}</text>`).join('')}
<text x="880" y="676" font-size="22" fill="#7b8a90" text-anchor="end">${number} / ${count}</text></g>`,
  );
}

export function logo(name: string, colour: string): string {
  const initial = escapeXml(name.slice(0, 1));
  return svg(
    240,
    240,
    `<circle cx="120" cy="96" r="72" fill="${colour}"/><path d="M58 118C92 84 132 150 182 102" fill="none" stroke="#fff" stroke-width="9" stroke-linecap="round" opacity=".55"/>
<text x="120" y="118" font-family="Helvetica, Arial, sans-serif" font-size="66" font-weight="700" fill="#fff" text-anchor="middle">${initial}</text>
<text x="120" y="214" font-family="Helvetica, Arial, sans-serif" font-size="${name.length > 12 ? 26 : 32}" font-weight="700" fill="${colour}" text-anchor="middle">${escapeXml(name)}</text>`,
  );
}

/** The marks of invented providers, 48 high and wide. Real companies have only their name. */
const marks: Record<string, string> = {
  Korval: '<path d="M9 6V42M14 27L34 42"/><path d="M16 22C15 12 23 6 37 7C38 17 30 24 16 22Z"/>',
  Nordwind: '<path d="M4 17H29A7 7 0 1 0 22 10M4 26H37A7 7 0 1 1 30 33M4 35H18A5 5 0 1 1 13 40"/>',
  'Nordwind Journal':
    '<path d="M7 8H33V40H12A5 5 0 0 1 7 35ZM33 18H41V35A5 5 0 0 1 36 40H30M14 17H26M14 25H26M14 32H21"/>',
  'Open Handbook':
    '<path d="M24 13C18 8 11 7 4 8V38C11 37 18 38 24 42C30 38 37 37 44 38V8C37 7 30 8 24 13ZM24 13V41"/>',
  'Workshop Films':
    '<rect x="4" y="8" width="40" height="32" rx="7"/><path d="M22 19.5L29 24L22 28.5ZM22 24H25"/>',
  'Deck Talk': '<path d="M6 19V29M15 11V37M24 5V43M33 14V34M42 20V28"/>',
  Fjordpost: '<rect x="4" y="9" width="40" height="30" rx="5"/><path d="M6 13L24 27L42 13"/>',
  Aurora: '<path d="M5 38A19 19 0 0 1 43 38M15 38A9 9 0 0 1 33 38M24 4V10M7 12L11 16M41 12L37 16"/>',
  Lindenhof: '<path d="M24 44V22M24 34C8 34 6 18 24 4C42 18 40 34 24 34Z"/>',
};

/** A provider's name as its logo, long ones on two lines; or as a wide tile. */
export function wordmark(name: string, colour: string, isTile = false): string {
  const mark = Object.hasOwn(marks, name) ? marks[name] : '';
  const [first, ...others] = name.split(' ');
  const lines = name.length > 10 && others.length > 0 ? [first, others.join(' ')] : [name];
  const start = mark ? 58 : 2;
  const width = start + Math.max(...lines.map((line) => textWidth(line, true))) * 30 + 4;
  const height = lines.length > 1 ? 80 : 64;
  const baseline = lines.length > 1 ? 37 : 43;
  const texts = lines.map(
    (line, index) => `<text x="${start}" y="${baseline + index * 28}">${escapeXml(line)}</text>`,
  );
  const drawing = `<g transform="translate(0 ${height / 2 - 24})" fill="none" stroke="${colour}" stroke-width="4.5" stroke-linecap="round" stroke-linejoin="round">${mark}</g>
<g font-family="Helvetica, Arial, sans-serif" font-size="30" font-weight="700" fill="${colour}">${texts.join('')}</g>`;
  if (!isTile) return svg(width, height, drawing);
  const scale = Math.min(1.9, 340 / width);
  return svg(
    400,
    200,
    `<rect width="400" height="200" fill="#fff"/><g transform="translate(200 100) scale(${scale}) translate(${-width / 2} ${-height / 2})">${drawing}</g>`,
  );
}
