import { AppHelper } from '../../../core/AppHelper';
import { keyValueStorage } from '../../../platform/keyValueStorage';
import { randomUUID } from '../../../platform/random';
import { AsyncStorageKeys } from '../quizTypes';

const { QUIZ_SESSION_ID } = AsyncStorageKeys;

const ownKey = (quizId: string) => `${QUIZ_SESSION_ID}-${AppHelper.getAppUser().userId}-${quizId}`;

const read = (key: string) => keyValueStorage.getItem(key).catch(() => null);

/**
 * The server tells devices apart by their session ids. Each attempt under way needs its own id again, so the
 * device stores it by quiz: handing in another quiz must not delete it.
 */
export const deviceSession = {
  async open(quizId: string): Promise<string> {
    const sessionId = (await read(ownKey(quizId))) || (await read(QUIZ_SESSION_ID)) || randomUUID();
    await keyValueStorage.setItem(QUIZ_SESSION_ID, sessionId).catch(() => undefined);
    return sessionId;
  },

  /** Called when an attempt starts. The device remembers the session until the quiz is handed in. */
  async keep(quizId: string, sessionId: string): Promise<void> {
    const keys = [QUIZ_SESSION_ID, ownKey(quizId)];
    await Promise.allSettled(keys.map((key) => keyValueStorage.setItem(key, sessionId)));
  },

  async forget(quizId: string): Promise<void> {
    await keyValueStorage.multiRemove([QUIZ_SESSION_ID, ownKey(quizId)]).catch(() => undefined);
  },
};
