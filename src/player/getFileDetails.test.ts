import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AppHelper } from '../core/AppHelper';
import { cacheReply } from '../core/requests/replyCache';
import { session } from '../core/session/session';
import { files } from '../platform/files';
import { getDocumentActivityDetails } from './document/requests';
import { getVideoActivityDetails } from './video/requests';

const server = fakeServer();
afterEach(() => session.setOnlineStatus(true));

const urlOf = (version: number) => `https://x.org/v${version}/file`;
const recordOf = (version: number) => ({
  activityName: `Version ${version}`,
  originalUrl: urlOf(version),
  convertedPagesInfo: [{ pageUrl: urlOf(version) }],
});
const load = { document: getDocumentActivityDetails, video: getVideoActivityDetails };

it.each([
  ['document', 'only its file is on the device', [1], 1],
  ['video', 'only its file is on the device', [1], 1],
  ['document', 'the new file is on the device, too', [1, 2], 2],
  ['document', 'no file is on the device', [], 2],
] as const)(
  'offline, a %s that was opened since its file was replaced: %s',
  async (type, _, onDevice, opened) => {
    signInWith({}, { userName: 'mila', userId: 7, dbPointer: 'A', allowOffline: () => true });
    for (const version of [1, 2] as const) {
      const path = AppHelper.getFileBlobFromUrl(urlOf(version));
      await (onDevice.some((one) => one === version) ? files.writeText(path, 'file') : files.delete(path));
    }
    const open = () => load[type]({ activityId: 5, moduleId: 1, isHostedModule: false });
    server.answer('ActivityDetails/5/', recordOf(2));
    await open();
    await cacheReply('mila', server.sent[0].url, JSON.stringify(recordOf(1)), true);
    await open();
    session.setOnlineStatus(false);
    await vi.waitFor(async () => expect((await open()).activityName).toBe(`Version ${opened}`));
  },
);
