import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../core/languages/LocalesHelper';

/** The personal data that the page shows, which are also its screen's parameters. */
export interface PersonalData {
  userName?: string;
  firstName?: string;
  lastName?: string;
  userImage?: string;
  email?: string;
  mobileNumber?: string;
}

/** Runs in the web page: draws the data as an A4 sheet, turns that into a PDF and sends it to the app. */
const script = `
  const post = (message) => window.ReactNativeWebView.postMessage(JSON.stringify(message));
  const canvas = document.querySelector('canvas');
  const pen = canvas.getContext('2d');
  const MARGIN = 110;
  const start = data.isRTL ? canvas.width - MARGIN : MARGIN;
  const along = (distance) => (data.isRTL ? start - distance : start + distance);
  let y = 170;

  function write(text, size, { weight = 400, x = start, align = 'start', room = canvas.width - 2 * MARGIN } = {}) {
    pen.font = weight + ' ' + size + 'px ' + data.font + ', sans-serif';
    pen.textAlign = align;
    pen.fillText(text, x, y, room);
  }
  function heading(text) {
    y += 110;
    write(text, 36, { weight: 700 });
    y += 22;
    pen.fillRect(MARGIN, y, canvas.width - 2 * MARGIN, 2);
    y += 62;
  }
  const loadPicture = (address) =>
    new Promise((resolve) => {
      if (!address) return resolve(null);
      const picture = new Image();
      picture.crossOrigin = 'anonymous';
      picture.onload = () => resolve(picture);
      picture.onerror = () => resolve(null);
      picture.src = address;
    });

  function toPdf(jpeg) {
    const parts = [];
    const offsets = [];
    let length = 0;
    const add = (text) => { parts.push(text); length += text.length; };
    const object = (text) => { offsets.push(length); add(offsets.length + ' 0 obj\\n' + text + '\\nendobj\\n'); };
    const stream = (head, body) => '<<' + head + '/Length ' + body.length + '>>\\nstream\\n' + body + '\\nendstream';
    add('%PDF-1.4\\n');
    object('<</Type/Catalog/Pages 2 0 R>>');
    object('<</Type/Pages/Kids[3 0 R]/Count 1>>');
    object('<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</XObject<</P 5 0 R>>>>>>');
    object(stream('', 'q 595 0 0 842 0 0 cm /P Do Q'));
    object(stream('/Type/XObject/Subtype/Image/Width ' + canvas.width + '/Height ' + canvas.height +
      '/ColorSpace/DeviceRGB/BitsPerComponent 8/Filter/DCTDecode', jpeg));
    const table = length;
    add('xref\\n0 6\\n0000000000 65535 f \\n');
    for (const offset of offsets) add(String(offset).padStart(10, '0') + ' 00000 n \\n');
    add('trailer\\n<</Size 6/Root 1 0 R>>\\nstartxref\\n' + table + '\\n%%EOF');
    return btoa(parts.join(''));
  }

  async function draw() {
    const picture = await loadPicture(data.picture);
    pen.direction = data.isRTL ? 'rtl' : 'ltr';
    pen.fillStyle = '#fff';
    pen.fillRect(0, 0, canvas.width, canvas.height);
    pen.fillStyle = '#1d2b30';
    write(data.title, 60, { weight: 700, x: canvas.width / 2, align: 'center' });
    heading(data.general);
    for (const [label, value] of data.rows) {
      write(label, 32, { room: 320 });
      write(value || '-', 32, { weight: 600, x: along(350), room: canvas.width - 2 * MARGIN - 350 });
      y += 66;
    }
    heading(data.pictureTitle);
    write(data.pictureLabel, 32);
    y += 40;
    if (picture) {
      const scale = Math.min(540 / picture.width, 400 / picture.height);
      const [width, height] = [picture.width * scale, picture.height * scale];
      pen.drawImage(picture, data.isRTL ? start - width : start, y, width, height);
    } else {
      y += 30;
      write('-', 32);
    }
    post({ type: 'DOWNLOAD_PDF', value: toPdf(atob(canvas.toDataURL('image/jpeg', 0.92).split(',')[1])) });
  }
  draw().catch(() => post({ type: 'FAILED' }));
`;

/** A web page that shows the learner's personal data and creates the PDF, without scripts from elsewhere. */
export function generatePdf(person: PersonalData): string {
  const { profile } = CurrentLanguage.Language;
  const texts = profile.PIIDataPdf;
  const data = {
    isRTL: LocalesHelper.isRTL(),
    font: AppHelper.isGepleirt() ? '"Roboto Condensed"' : '"Nunito Sans"',
    title: texts.title,
    general: texts.generalInformationTitle,
    rows: [
      [profile.userId, person.userName],
      [profile.firstName, person.firstName],
      [profile.lastName, person.lastName],
      [profile.emailId, person.email],
      [profile.mobileNumber, person.mobileNumber],
    ],
    pictureTitle: texts.pictureInformationTitle,
    pictureLabel: texts.userProfileLabel,
    picture: person.userImage,
  };
  // Without "<", no value can end the script element.
  const json = JSON.stringify(data).replaceAll('<', '\\u003c');
  return `<!doctype html>
<html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<style>body { margin: 0 } canvas { display: block; width: 100% }</style></head>
<body><canvas width="1240" height="1754" role="img"></canvas>
<script>const data = ${json};${script}</script></body></html>`;
}
