import { AppHelper } from '../../../core/AppHelper';
import { keyValueStorage } from '../../../platform/keyValueStorage';
import { randomUUID } from '../../../platform/random';
import { AsyncStorageKeys } from '../quizTypes';

const { QUIZ_SESSION_ID } = AsyncStorageKeys;

interface Place {
  quizId: string;
  activityId: number;
}

const quizKey = (quizId: string) => `${QUIZ_SESSION_ID}-${AppHelper.getAppUser().userId}-${quizId}`;
const activityKey = ({ quizId, activityId }: Place) => `${quizKey(quizId)}-${activityId}`;

const read = (key: string) => keyValueStorage.getItem(key).catch(() => null);

/**
 * The server tells devices apart by their session ids. An attempt can be resumed only with the id with which
 * it was started, so handing in another one must not delete that id. Several activities may have the same
 * quiz: some servers then keep an attempt for each of them, others one for all. So the device stores the id
 * by activity and by quiz.
 */
export const deviceSession = {
  async open(place: Place): Promise<string> {
    const sessionId =
      (await read(activityKey(place))) ||
      (await read(quizKey(place.quizId))) ||
      (await read(QUIZ_SESSION_ID)) ||
      randomUUID();
    await keyValueStorage.setItem(QUIZ_SESSION_ID, sessionId).catch(() => undefined);
    return sessionId;
  },

  /** The session in which this device has last started the quiz, in whatever activity. */
  lastOf: (quizId: string) => read(quizKey(quizId)),

  /** Called when an attempt starts. The device remembers the session until the quiz is handed in. */
  async keep(place: Place, sessionId: string): Promise<void> {
    const keys = [QUIZ_SESSION_ID, quizKey(place.quizId), activityKey(place)];
    await Promise.allSettled(keys.map((key) => keyValueStorage.setItem(key, sessionId)));
  },

  async forget(place: Place): Promise<void> {
    const keys = [QUIZ_SESSION_ID, quizKey(place.quizId), activityKey(place)];
    await keyValueStorage.multiRemove(keys).catch(() => undefined);
  },
};
