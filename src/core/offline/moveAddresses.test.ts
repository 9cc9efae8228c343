import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { moveAddresses } from './moveAddresses';
import { OfflineHelper } from './OfflineHelper';

it('moves unsent work along even if the app is closed while it moves the many replies', async () => {
  signInWith({}, { userName: 'asha', dbPointer: 'aurora', allowOffline: () => true });
  const [from, to] = ['https://old.example/', 'https://new.example/'];
  await OfflineHelper.persistSyncData({
    serviceUrl: `${from}api/quiz/5`,
    userName: 'asha',
    callType: 'POST',
  });
  const database = await OfflineHelper.openDb();
  const { run } = database;
  vi.spyOn(database, 'run').mockImplementation((text, ...values) =>
    text.includes('ServiceResponses') ? new Promise(() => {}) : run.call(database, text, ...values),
  );
  void moveAddresses('aurora', from, to);
  await vi.waitFor(async () =>
    expect(await database.all('SELECT serviceUrl FROM PresistSyncData')).toEqual([
      { serviceUrl: `${to}api/quiz/5` },
    ]),
  );
});
