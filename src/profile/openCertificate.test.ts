import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { session } from '../core/session/session';
import { files } from '../platform/files';
import { permissions } from '../platform/permissions';
import { phoneDownloads } from '../platform/phoneDownloads';
import { shareSheet } from '../platform/shareSheet';
import { openCertificate } from './openCertificate';

const server = fakeServer();
const folder = `${files.downloadsDirectory}/Korval`;

beforeEach(async () => {
  signInWith({}, { userName: 'ann', allowOffline: () => false, applicationSettings: [] });
  session.storeUserToken('secret');
  await files.delete(folder);
  server.answer('generateCertificateForUser', { imagePath: 'https://files.test/made/Ann 9.jpg?signature=1' });
  vi.spyOn(shareSheet, 'openFile').mockResolvedValue(true);
});

it('saves the certificate and shows it', async () => {
  server.answer('files.test', 'picture');
  await openCertificate(9, true);
  expect(server.lines()[0]).toBe('POST api/admin/generateCertificateForUser?certificateType=3');
  expect(await files.readText(`${folder}/Ann_9.jpg`)).toBe('picture');
  expect(shareSheet.openFile).toHaveBeenCalledWith(`${folder}/Ann_9.jpg`, 'image/jpeg');
  expect(server.sent[1].headers).not.toHaveProperty('Access-Token');
});

it.each([
  ['it can’t be made', () => server.refuse('generateCertificateForUser')],
  ['there is none', () => server.answer('generateCertificateForUser', null)],
  ['it can’t be fetched', () => server.refuse('files.test', 404)],
  [
    'files may not be saved',
    () => vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({ a: 'denied' }),
  ],
  ['nobody answers', () => vi.spyOn(permissions, 'requestMultiple').mockRejectedValue(new Error())],
])('shows an error when %s', async (_, prepare) => {
  server.answer('files.test', 'picture');
  prepare();
  await openCertificate(9);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(server.showSnackbar.mock.calls[0][0].text).toMatch(/couldn’t be downloaded/);
  expect(await files.list(folder)).toEqual([]);
});

it('reports success only once the certificate is among the phone’s downloads', async () => {
  server.answer('files.test', 'picture');
  const add = vi.spyOn(phoneDownloads, 'add').mockRejectedValue(new Error('No space left'));
  await openCertificate(9);
  expect(add).toHaveBeenCalledWith(`${folder}/Ann_9.jpg`);
  expect(server.showSnackbar.mock.calls.map(([{ text }]) => text)).toEqual([
    expect.stringMatching(/couldn’t be downloaded/),
  ]);
  expect(shareSheet.openFile).not.toHaveBeenCalled();
});
