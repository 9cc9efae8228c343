import { hasAnswered } from './unlessDone';

/**
 * For what a second try would create twice. While nobody knows whether the last try has reached the server, since its
 * reply was lost, the next one first looks for what it would create.
 */
export function creatingOnce() {
  let isInDoubt = false;
  return async <Created>(
    create: () => Promise<Created>,
    find: () => Promise<Created | undefined>,
  ): Promise<Created> => {
    const found = isInDoubt ? await find() : undefined;
    isInDoubt = false;
    if (found !== undefined) return found;
    try {
      return await create();
    } catch (failure) {
      isInDoubt = !hasAnswered(failure);
      throw failure;
    }
  };
}
