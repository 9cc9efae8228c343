import { abortError } from '../../platform/abortError';
import { wasAwaySince } from '../../platform/absence';
import { appState } from '../../platform/appState';

/** Repeats an attempt that has failed while people were looking at another app. */
export async function againOnReturn<Answer>(
  attempt: () => Promise<Answer>,
  signal?: AbortSignal,
): Promise<Answer> {
  const start = performance.now();
  try {
    return await attempt();
  } catch (failure) {
    if (signal?.aborted || !wasAwaySince(start)) throw failure;
  }
  if (appState.current() !== 'active') await new Promise<void>((resolve) => appState.onReturn(resolve));
  if (signal?.aborted) throw abortError('The attempt was cancelled');
  return againOnReturn(attempt, signal);
}
