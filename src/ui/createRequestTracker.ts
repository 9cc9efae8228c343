import { AppHelper } from '../core/AppHelper';
import { observable } from './observable';

/** The ids of what is being sent. A control that is on several screens is then disabled on all of them. */
export function createRequestTracker() {
  const ids = observable<readonly number[]>([]);
  return {
    use: ids.use,
    async during<Reply>(id: number, send: () => Promise<Reply>): Promise<Reply> {
      const finish = () => ids.set(ids.get().filter((one) => one !== id));
      ids.set([...ids.get(), id]);
      // After a logout, the request never settles, so `finally` below does not run.
      AppHelper.getSessionEnd().addEventListener('abort', finish);
      try {
        return await send();
      } finally {
        finish();
      }
    },
  };
}
