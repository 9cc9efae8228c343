import { beforeEach, expect, it, vi } from 'vitest';
import { files } from '../../platform/files';
import { AppHelper } from '../AppHelper';
import { personalFolders } from '../files/personalFolders';

const artifact = { hrText: 'hr', hrsText: 'hrs', minText: 'min', minsText: 'mins' };

beforeEach(() => {
  AppHelper.setOnlineStatus(true);
  AppHelper.setAppUser({ userId: 7, dbPointer: 'acme', allowOffline: () => true } as any);
});

it.each([
  [0, ''],
  [30, '1 min'],
  [3570, '60 mins'],
  [3930, '1 hr 6 mins'],
  [7200, '2 hrs '],
  [86_400, '24 hrs '],
  [90_000, '25 hrs '],
])('writes %i seconds as "%s"', (seconds, text) => {
  expect(AppHelper.getSecondsInHrsFormat(seconds, { Language: { artifact } })).toBe(text);
});

it.each([
  ['?a=1&b=&c', { a: '1', b: '', c: '' }],
  ['#token=YWJj==&q=a%20b%3D', { token: 'YWJj==', q: 'a b=' }],
  ['x=100%', { x: '100%' }],
  ['', {}],
])('reads the parameters in the query "%s"', (query, params) => {
  expect(AppHelper.getParams(query)).toEqual(params);
});

it.each([
  ['https://korval.in/auth/a%2Bb/home?x=/', 'a+b'],
  ['https://korval.in/auth/abc', ''],
  ['https://korval.in/oauth/abc/', ''],
])('reads the token of %s', (url, token) => {
  expect(AppHelper.getAuthToken(url)).toBe(token);
});

it.each([
  ['http://www.acme.korval.in/#!/login', 'https://acme.korval.in'],
  ['Acme.korval.in:8080/x', 'https://Acme.korval.in:8080'],
  ['\u202aacme.korval.in\u202c ', 'https://acme.korval.in'],
  ['', ''],
])('reads "%s" as the organisation’s address %s', (typed, address) => {
  expect(AppHelper.parseOrganizationUrl(typed)).toBe(address);
});

it.each([
  ['Report.PDF', 'application/pdf'],
  ['txt', 'text/txt'],
  ['https://cdn.test/a.png?sig=x.y', 'image/png'],
  ['constructor', ''],
  ['', ''],
])('finds the file type of "%s"', (name, type) => {
  expect(AppHelper.getFileMimeType(name)).toBe(type);
});

it.each([
  ['<p>Hello</p>', true],
  ['Tom &amp; Ann', true],
  ['L&rsquo;&eacute;quipe', true],
  ['2&pi;r', true],
  ['&radic;9', true],
  ['t &ge; 5 °C', true],
  ['int *p = &num;', false],
  ['Q&A; R&D;', false],
  ['a < b and c > d', false],
  ['Ann <ann@korval.in>', false],
  ['I <3 it', false],
])('sees whether "%s" is markup', (text, isRich) => {
  expect(AppHelper.isRichText(text)).toBe(isRich);
});

it('shortens names to their initials or in the middle', () => {
  expect(['Asha Devi Rao', 'asha', ' ', undefined].map((name) => AppHelper.getProfileAlias(name))).toEqual([
    'AR',
    'A',
    '',
    '',
  ]);
  expect(AppHelper.truncateStringFromMiddle('abcdefghij', 5)).toBe('ab…ij');
  expect(AppHelper.truncateStringFromMiddle('abcde', 5)).toBe('abcde');
});

it('shows the offline copy only offline, and only when there is one', async () => {
  const url = 'https://cdn.test/p1/page.png?sig=1';
  vi.spyOn(files, 'displayUrl').mockImplementation(async (path) => path);
  expect(await AppHelper.getOfflineUrl(url)).toBe(url);
  AppHelper.setOnlineStatus(false);
  expect(await AppHelper.getOfflineUrl(url)).toBe(url);
  const copy = `${files.documentsDirectory}/.7-acme/p1/page.png`;
  await files.writeText(copy, 'picture');
  expect(await AppHelper.getOfflineUrl(url)).toBe(copy);
});

it.each([
  ['Acme', 'acme', '.7-Acme'],
  ['', '_', '.7-'],
  ['..', '_.', '.7-..'],
  ['.7-acme', '_7-acme', '.7-.7-acme'],
  ['/../../x', '_.._.._x', '.7-_.._.._x'],
  ['..\\x', '_._x', '.7-.._x'],
])('gives “%s” a folder of its own for chats and for offline copies', (dbPointer, ...names) => {
  AppHelper.setAppUser({ userId: 7, dbPointer } as any);
  const copy = AppHelper.getFileBlobFromUrl('https://cdn.test/p1/page.png');
  const [chats, copies] = names.map((name) => `${files.documentsDirectory}/${name}`);
  expect([personalFolders.chat(), copy]).toEqual([chats, `${copies}/p1/page.png`]);
});

it('keeps offline copies of a folder apart in every script, and those of Latin names where they were', () => {
  const title = 'Основы охраны труда и техники безопасности на строительной площадке. Для новых сотрудников';
  const names = [
    'Введение',
    'Заключение',
    `Модуль 1. ${title}`,
    `Модуль 2. ${title}`,
    'परिचय',
    'पाठ',
    '第１課',
    '第２課',
    'Café 1',
  ];
  const copies = names.map(
    (name) => AppHelper.getFileNameAndFolderPath(`https://cdn.test/m1/${encodeURI(name)}.mp4?sig=1`).fileName,
  );
  expect(new Set(copies).size).toBe(names.length);
  expect(Math.max(...copies.map((copy) => copy.length))).toBeLessThan(250);
  expect(copies.at(-1)).toBe('Caf_1.mp4');
});
