import { expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { ActivityTypes } from '../core/activityTypes';
import { OfflineHelper } from '../core/offline/OfflineHelper';
import { session } from '../core/session/session';
import { downloadedModules } from '../modules/downloads/downloadedModules';
import { ModuleActivitiesApi } from '../modules/ModuleActivitiesApi';
import { getDocumentActivityDetails, keepVisit as keepReading } from './document/requests';
import { forgetProgress } from './forgetProgress';
import { getVideoActivityDetails, keepVisit as keepWatching } from './video/requests';

const server = fakeServer();

it('lets a downloaded module begin anew without a connection', async () => {
  signInWith({}, { userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  const done = { isInProgress: true, isCompleted: true };
  const module = {
    moduleId: 5,
    isComplete: true,
    completionPercentage: 100,
    completedOn: '2026-01-01',
    activities: [
      { activityId: 1, activityType: ActivityTypes.DIGITAL_WHITEBOARD, ...done },
      { activityId: 2, activityType: String(ActivityTypes.VIDEO), ...done },
    ],
  };
  const details = { analyticsId: 1, convertedPagesInfo: [{ pageUrl: 'https://files.test/1.png' }] };
  server.answer('', details);
  server.answer('ForLearner/5/', module);
  await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(5, 1, false, true);
  await OfflineHelper.persistModuleData('mila', module);
  const addressOf = (activityId: number) => ({ activityId, moduleId: 5, isHostedModule: false });
  const readBoth = () =>
    Promise.all([getDocumentActivityDetails(addressOf(1)), getVideoActivityDetails(addressOf(2))]);
  await readBoth();
  await keepReading(addressOf(1), [60_000], true);
  await keepWatching(addressOf(2), { usage: [], time: 60, answeredQuestionIds: [7], isComplete: true });

  const progress = async () => {
    const opened = await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(5);
    const [listed] = await downloadedModules();
    return {
      modules: [opened.isComplete, listed.isComplete, listed.completedOn !== null],
      activities: [...(opened.activities ?? []), ...listed.activities].map((one) => one?.isCompleted),
      visits: (await readBoth()).map((one) => [
        one.isComplete,
        one.usageAnalytics.length,
        one.cumulativeTimeSpent,
      ]),
    };
  };
  session.setOnlineStatus(false);
  expect(await progress()).toEqual({
    modules: [true, true, true],
    activities: [true, true, true, true],
    visits: [
      [true, 1, 1],
      [true, 1, 1],
    ],
  });
  session.setOnlineStatus(true);
  await forgetProgress(5);
  session.setOnlineStatus(false);
  expect(await progress()).toEqual({
    modules: [false, false, false],
    activities: [false, false, false, false],
    visits: [
      [false, 0, 0],
      [false, 0, 0],
    ],
  });
});
