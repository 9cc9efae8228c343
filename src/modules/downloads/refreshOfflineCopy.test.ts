import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { LearnerModule } from '../../models/module/LearnerModule';
import { refreshOfflineCopy } from './refreshOfflineCopy';

it('updates a downloaded module, keeps its activities, and brings no deleted copy back', async () => {
  signInWith({}, { userName: 'mila', userId: 7, dbPointer: 'A', allowOffline: () => true });
  const copies = async () =>
    (await OfflineHelper.retrieveModuleDataForUser('mila')).map(({ moduleData }) => JSON.parse(moduleData));
  const activities = [{ activityId: 3 }];
  await OfflineHelper.persistModuleData('mila', { moduleId: 1, name: 'Ropes', activities });
  const listed = new LearnerModule({ moduleId: 1, name: 'Ropes and knots' });
  await refreshOfflineCopy(listed);
  expect(await copies()).toEqual([{ moduleId: 1, name: 'Ropes and knots', activities }]);
  await OfflineHelper.removeModule(1);
  await refreshOfflineCopy(listed);
  expect(await copies()).toEqual([]);
});
