// Makes the video, the picture and the sounds that the local back end serves: node scripts/makeMedia.mjs
import { spawn, spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ensureBrowser, install, root } from './project.mjs';

const stop = (message) => {
  console.error(message);
  process.exit(1);
};
const encoders = spawnSync('ffmpeg', ['-hide_banner', '-encoders'], { encoding: 'utf8' }).stdout ?? '';
if (!/libx264/.test(encoders)) stop('Install ffmpeg with its H.264 encoder first.');
const executablePath = await ensureBrowser();
if (!executablePath) stop('Install Chromium or Chrome, or name one in the variable CHROMIUM.');
await install();
const { chromium } = await import('@playwright/test');

const target = join(root, 'backend/data/media');
const work = mkdtempSync(join(tmpdir(), 'korval-media-'));
const SECONDS = 20;
const RATE = 12;
const SAMPLES = 44_100;

const ffmpeg = (...args) => {
  const { status, stderr } = spawnSync('ffmpeg', ['-v', 'error', '-y', ...args.map(String)]);
  if (status !== 0) throw new Error(String(stderr));
};

/** Plucked notes, one every half second, as a sound file without compression. */
function writeMelody(path, notes, seconds) {
  const sound = new Float32Array(seconds * SAMPLES);
  notes.forEach((note, index) => {
    if (note === null) return;
    const pitch = 220 * 2 ** (note / 12);
    const start = (index * SAMPLES) / 2;
    for (let at = 0; start + at < sound.length && at < SAMPLES * 2; at++) {
      const time = at / SAMPLES;
      const tone = Math.sin(2 * Math.PI * pitch * time) + 0.35 * Math.sin(4 * Math.PI * pitch * time);
      sound[start + at] += 0.22 * tone * Math.exp(-2.6 * time) * Math.min(1, time * 200);
    }
  });
  const bytes = Buffer.alloc(sound.length * 2);
  sound.forEach((value, index) => {
    bytes.writeInt16LE(Math.round(Math.tanh(value) * 30_000), index * 2);
  });
  writeFileSync(path, bytes);
}

const raw = (path) => ['-f', 's16le', '-ar', SAMPLES, '-ac', 1, '-i', path];

const film = `<body style="margin:0"><svg width="1280" height="720" viewBox="0 0 1280 720">
<defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#0B6E8F"/><stop offset="1" stop-color="#7CC5D3"/></linearGradient></defs>
<rect width="1280" height="720" fill="url(#sky)"/><circle id="sun" cy="400" r="56" fill="#F7D58A"/>
<path d="M0 560C260 470 420 590 700 520S1100 470 1280 530V720H0Z" fill="#2C8C86"/><g id="turbines"></g>
<path d="M0 640C300 570 520 690 800 630S1140 600 1280 640V720H0Z" fill="#0A4F68"/>
<g font-family="Helvetica, Arial, sans-serif" fill="#fff"><text id="title" x="80" y="150" font-size="54" font-weight="700"></text><text id="line" x="80" y="210" font-size="32"></text></g>
<rect y="708" height="12" id="bar" fill="#F2A541"/></svg><script>
const chapters = [['How wind becomes power', 'A short look inside a turbine'], ['1  The wind turns the blades', 'Three of them, up to 80 metres long'],
  ['2  The gearbox speeds it up', 'From 15 turns a minute to 1,500'], ['3  The generator makes power', 'Enough for 4,000 homes']];
const blade = 'M-6 -8C-16 -62 -9 -150 0 -210C8 -150 11 -62 6 -8Z';
const turbine = (x, y, scale, angle) => '<g transform="translate(' + x + ' ' + y + ') scale(' + scale + ')"><path d="M-7 0H7L13 330H-13Z" fill="#E8F1F3"/>'
  + [0, 120, 240].map((turn) => '<path transform="rotate(' + (turn + angle) + ')" fill="#fff" d="' + blade + '"/>').join('') + '<circle r="14" fill="#F2A541"/></g>';
const find = (id) => document.getElementById(id);
function draw(time) {
  const [title, line] = chapters[Math.min(3, Math.floor(time / ${SECONDS / 4}))];
  find('title').textContent = title; find('line').textContent = line;
  find('sun').setAttribute('cx', 150 + time * 14);
  find('bar').setAttribute('width', (1280 * time) / ${SECONDS});
  find('turbines').innerHTML = turbine(700, 400, 0.6, time * 54 + 20) + turbine(1140, 390, 0.66, time * 48) + turbine(930, 320, 1, time * 42 + 60);
}</script></body>`;

/** Length of the video that begins modules with a theme and celebrates their activities. */
const THEME_SECONDS = 5;
const themeFilm = `<body style="margin:0"><svg width="720" height="720" viewBox="0 0 720 720">
<defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#0B6E8F"/><stop offset="1" stop-color="#F2C48A"/></linearGradient></defs>
<rect width="720" height="720" fill="url(#sky)"/><g id="rays" stroke="#FBE7BE" stroke-width="10" stroke-linecap="round" opacity="0.7"></g><circle id="sun" cx="360" r="92" fill="#FBE7BE"/>
<path id="far" fill="#2C8C86"/><path id="near" fill="#0A4F68"/></svg><script>
const find = (id) => document.getElementById(id);
const wave = (y, height, shift) => 'M0 720V' + y + Array.from({ length: 25 }, (_, at) => 'L' + at * 30 + ' ' + (y + height * Math.sin(at / 3 + shift))).join('') + 'V720Z';
function draw(time) {
  const risen = 1 - (1 - Math.min(1, time / 3)) ** 3;
  const y = 640 - risen * 330;
  find('sun').setAttribute('cy', y);
  find('rays').innerHTML = Array.from({ length: 12 }, (_, at) => '<path transform="rotate(' + (at * 30 + time * 12) + ' 360 ' + y + ')" d="M360 ' + (y - 125) + 'v' + -60 * risen + '"/>').join('');
  find('far').setAttribute('d', wave(520, 14, time));
  find('near').setAttribute('d', wave(590, 18, -time * 1.4));
}</script></body>`;

/** Length of the video in portrait, as people film with their phones. */
const SOCK_SECONDS = 9;
const sockFilm = `<body style="margin:0"><svg width="406" height="720" viewBox="0 0 406 720">
<defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#0B6E8F"/><stop offset="1" stop-color="#A9DBE0"/></linearGradient></defs>
<rect width="406" height="720" fill="url(#sky)"/><g id="clouds" fill="#fff" opacity="0.35"></g>
<path d="M0 610C90 570 210 640 406 580V720H0Z" fill="#2C8C86"/><path d="M96 250H106V660H96Z" fill="#E8F1F3"/><g id="sock"></g>
<path d="M0 668C130 630 270 690 406 650V720H0Z" fill="#0A4F68"/>
<g font-family="Helvetica, Arial, sans-serif" fill="#fff"><text id="speed" x="32" y="96" font-size="52" font-weight="700"></text><text id="advice" x="32" y="138" font-size="24"></text></g></svg><script>
const winds = [[2, 'A breeze: up you go', 14], [7, 'Picking up: keep an eye on it', 48], [12, 'Too strong: nobody climbs', 86]];
const find = (id) => document.getElementById(id);
function draw(time) {
  const stage = Math.min(2, Math.floor(time / ${SOCK_SECONDS / 3}));
  const [speed, advice, angle] = winds[stage];
  const before = winds[Math.max(stage - 1, 0)][2];
  const rise = 1 - (1 - Math.min(1, time - stage * ${SOCK_SECONDS / 3})) ** 3;
  find('speed').textContent = speed + ' m/s'; find('advice').textContent = advice;
  find('clouds').innerHTML = [[40, 210, 0.8], [250, 330, 1], [150, 450, 0.7]].map(([x, y, size]) => '<path transform="translate(' + (((x + time * 30) % 560) - 120) + ' ' + y + ') scale(' + size + ')" d="M20 30a22 22 0 0 1 8 -42a32 32 0 0 1 60 4a20 20 0 0 1 4 38Z"/>').join('');
  let [x, y, turn] = [106, 262, 0];
  find('sock').innerHTML = Array.from({ length: 5 }, (_, at) => {
    turn = ((before + (angle - before) * rise + Math.sin(time * (2 + speed / 2) - at * 0.9) * (2 + at * 1.6)) * Math.PI) / 180;
    const [width, next] = [27 - at * 3, 24 - at * 3];
    const [dx, dy] = [Math.sin(turn), Math.cos(turn)];
    const from = [x, y];
    x += dx * 44; y += dy * 44;
    const points = [[from, width], [[x, y], next], [[x, y], -next], [from, -width]].map(([[px, py], side]) => (px + dy * side).toFixed(1) + ',' + (py - dx * side).toFixed(1));
    return '<polygon points="' + points.join(' ') + '" fill="' + (at % 2 ? '#fff' : '#F2784B') + '"/>';
  }).join('');
}</script></body>`;

/** The picture of a certificate. Real servers would add the learner's name. */
const certificate = `<body style="margin:0"><svg width="1200" height="848" viewBox="0 0 1200 848">
<rect width="1200" height="848" fill="#0B5E6B"/><rect x="36" y="36" width="1128" height="776" rx="18" fill="#FCFDFD"/>
<rect x="60" y="60" width="1080" height="728" rx="10" fill="none" stroke="#E0A030" stroke-width="3"/>
<g text-anchor="middle" font-family="Helvetica, Arial, sans-serif" fill="#16262D"><text x="600" y="240" font-size="76" font-weight="700" fill="#0B5E6B">Certificate</text>
<text x="600" y="306" font-size="30">of completion</text><text x="600" y="420" font-size="34">You have completed every activity of this module.</text>
<text x="600" y="470" font-size="34">Well done!</text></g><g transform="translate(600 640)"><path d="M-46 30L-74 116L-38 98L-14 122L-4 40ZM46 30L74 116L38 98L14 122L4 40Z" fill="#0E7780"/>
<circle r="70" fill="#E0A030"/><circle r="54" fill="#F2C14E"/><path d="M-24 0L-6 20L28 -20" fill="none" stroke="#8A5A12" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"/></g></svg></body>`;

async function drawPicture(path, content, width, height) {
  const browser = await chromium.launch({ executablePath });
  const page = await browser.newPage({ viewport: { width, height } });
  await page.setContent(content);
  await page.screenshot({ path, type: 'jpeg', quality: 72 });
  await browser.close();
}

async function drawFilm(path, content = film, seconds = SECONDS, width = 1280) {
  const browser = await chromium.launch({ executablePath });
  const page = await browser.newPage({ viewport: { width, height: 720 } });
  await page.setContent(content);
  const lossless = ['-c:v', 'libx264', '-qp', '0', '-preset', 'ultrafast', path];
  const encoder = spawn('ffmpeg', [
    '-v',
    'error',
    '-y',
    '-f',
    'image2pipe',
    '-r',
    `${RATE}`,
    '-i',
    '-',
    ...lossless,
  ]);
  const isDone = new Promise((resolve) => encoder.on('close', resolve));
  for (let frame = 0; frame < seconds * RATE; frame++) {
    await page.evaluate(`draw(${frame / RATE})`);
    encoder.stdin.write(await page.screenshot());
  }
  encoder.stdin.end();
  await isDone;
  await browser.close();
}

const [picture, themePicture, sockPicture, music, note] = [
  'film.mkv',
  'theme.mkv',
  'sock.mkv',
  'music.raw',
  'note.raw',
].map((name) => join(work, name));
const theme = [0, 7, 12, 16, 14, 12, 7, null, -3, 4, 9, 12, 11, 9, 4, null];
writeMelody(
  music,
  [...theme, 5, 9, 12, 17, 16, 12, 9, null, 7, 11, 14, 19, 17, 14, 11, null, 0, 7, 12, 16, 12],
  SECONDS,
);
writeMelody(note, [...theme, 0], 10);
await drawFilm(picture);
await drawFilm(themePicture, themeFilm, THEME_SECONDS, 720);
await drawFilm(sockPicture, sockFilm, SOCK_SECONDS, 406);

rmSync(target, { recursive: true, force: true });
mkdirSync(join(target, 'stream'), { recursive: true });
const sound = ['-c:a', 'aac', '-b:a', '32k'];
const h264 = (lines, quality) =>
  `-vf scale=-2:${lines} -c:v libx264 -preset veryslow -refs 3 -pix_fmt yuv420p -crf ${quality}`.split(' ');
ffmpeg(
  '-i',
  picture,
  ...raw(music),
  ...h264(360, 35),
  ...sound,
  '-movflags',
  '+faststart',
  join(target, 'turbine.mp4'),
);
ffmpeg(
  '-i',
  themePicture,
  ...raw(note),
  '-t',
  THEME_SECONDS,
  ...h264(480, 33),
  ...sound,
  '-movflags',
  '+faststart',
  join(target, 'theme.mp4'),
);
ffmpeg('-i', sockPicture, ...h264(640, 33), '-movflags', '+faststart', join(target, 'windsock.mp4'));
ffmpeg('-ss', 9, '-i', picture, '-frames:v', 1, '-q:v', 5, join(target, 'turbines.jpg'));
await drawPicture(join(target, 'certificate.jpg'), certificate, 1200, 848);
ffmpeg(...raw(note), '-b:a', '32k', join(target, 'melody.mp3'));
ffmpeg(...raw(note), '-t', 6, ...sound, join(target, 'note.aac'));

/** One track of the stream, cut into pieces of four seconds, all in a single file. */
function addTrack(name, ...args) {
  const pieces = [
    '-hls_time',
    4,
    '-hls_playlist_type',
    'vod',
    '-hls_flags',
    'single_file',
    '-hls_segment_type',
    'fmp4',
  ];
  const path = join(target, 'stream', name);
  ffmpeg(...args, '-f', 'hls', ...pieces, '-hls_segment_filename', `${path}.mp4`, `${path}.m3u8`);
  return statSync(`${path}.mp4`).size;
}

// The sound is a track of its own, stored once for all sizes of the picture.
const soundSize = addTrack('sound', ...raw(music), ...sound);
const playlist = ['#EXTM3U', '#EXT-X-VERSION:7', '#EXT-X-INDEPENDENT-SEGMENTS'];
playlist.push(
  '#EXT-X-MEDIA:TYPE=AUDIO,GROUP-ID="sound",NAME="Music",DEFAULT=YES,AUTOSELECT=YES,URI="sound.m3u8"',
);
const cuts = ['-g', RATE * 4, '-keyint_min', RATE * 4, '-sc_threshold', 0];
const sizes = [
  { lines: 240, quality: 35, level: '1.3' },
  { lines: 360, quality: 35, level: '3.0' },
  { lines: 720, quality: 36, level: '3.1' },
];
for (const { lines, quality, level } of sizes) {
  const size = addTrack(`${lines}`, '-i', picture, '-an', ...h264(lines, quality), ...cuts, '-level', level);
  const bandwidth = Math.ceil(((size + soundSize) * 8 * 1.3) / SECONDS);
  const codec = `avc1.6400${(level * 10).toString(16).padStart(2, '0')}`;
  const resolution = `${Math.round((lines * 16) / 9 / 2) * 2}x${lines}`;
  playlist.push(
    `#EXT-X-STREAM-INF:BANDWIDTH=${bandwidth},RESOLUTION=${resolution},CODECS="${codec},mp4a.40.2",AUDIO="sound"`,
    `${lines}.m3u8`,
  );
}
writeFileSync(join(target, 'stream/turbine.m3u8'), `${playlist.join('\n')}\n`);
rmSync(work, { recursive: true });
