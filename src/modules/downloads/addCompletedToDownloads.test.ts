import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { readRecord, readRecords } from '../../core/lib/readValues';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { session } from '../../core/session/session';
import { ModuleActivitiesApi } from '../ModuleActivitiesApi';
import { addCompletedToDownloads } from './addCompletedToDownloads';

const server = fakeServer();

it('adds what was completed on other devices, keeps what was completed offline, and deletes left modules', async () => {
  signInWith({}, { userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  const moduleWith = (...completed: number[]) => ({
    moduleId: 5,
    activities: [1, 2, 3].map((activityId) => ({ activityId, isCompleted: completed.includes(activityId) })),
  });
  server.answer('ForLearner/5/', moduleWith(2));
  await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(5, 1, false, true);
  await OfflineHelper.persistModuleData('mila', moduleWith(2));
  await OfflineHelper.persistModuleData('mila', { moduleId: 4 });
  server.answer('ForLearner/5/', moduleWith(1));
  server.answer('ForLearner/4/', { errorCode: 1 });
  await addCompletedToDownloads([4, 5]);

  session.setOnlineStatus(false);
  const opened = await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(5);
  const [listed, ...others] = await OfflineHelper.retrieveModuleDataForUser('mila');
  expect(others).toEqual([]);
  for (const { activities } of [opened, readRecord(listed.moduleData)]) {
    expect(readRecords(activities).map((one) => one.isCompleted)).toEqual([true, true, false]);
  }
});
