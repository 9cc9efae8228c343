import { AppHelper } from '../core/AppHelper';
import { observable } from './observable';

/** What is being sent, by its ids, for a control that stands on several screens: each of them is then off. */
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
