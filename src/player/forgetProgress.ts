import { ActivityTypes } from '../core/activityTypes';
import { readRecords } from '../core/lib/readValues';
import type { ActivityRecord } from '../models/activity/Activity';
import { changeStoredModule, withoutProgress } from '../modules/downloads/offlineProgress';
import { forgetReading } from './document/requests';
import { QuizParticipantApi } from './quiz/QuizParticipantApi';
import { forgetWatching } from './video/requests';

const { DIGITAL_WHITEBOARD, VIDEO, QUIZ } = ActivityTypes;

/**
 * Call this when the server has reset a module: it also resets what this device has stored of it. Otherwise,
 * the module would still be completed offline, and taking it again would count nowhere.
 */
export async function forgetProgress(moduleId: number) {
  let activities: ActivityRecord[] = [];
  await changeStoredModule(moduleId, (stored) => {
    activities = readRecords(stored.activities);
    return withoutProgress(stored);
  });
  for (const activity of activities) {
    const activityId = Number(activity.activityId);
    const type = Number(activity.activityType);
    const address = { activityId, moduleId, isHostedModule: false };
    if (type === DIGITAL_WHITEBOARD) await forgetReading(address);
    else if (type === VIDEO) await forgetWatching(address);
    else if (type === QUIZ) {
      await QuizParticipantApi.forgetAttempts(
        { ...address, quizId: activityId },
        activity.isCompleted === true,
      );
    }
  }
}
