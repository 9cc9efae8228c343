import { useEffect, useRef, useState } from 'react';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { useLoad } from '../../../ui/lists/useLoad';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../../ui/lists/useTrackLoadingTime';
import type { TimeRange } from './learningPeriods';
import { getAdditionalStatisticsApis, getLearningStatisticsApis } from './learningStatistics';

/**
 * How often each group of statistics was loaded. The learning statistics can be loaded alone: then their
 * number is ahead.
 */
interface Rounds {
  learning: number;
  additional: number;
  ignoreCache: boolean;
}

const holdsNothing = (statistics: object) => Object.keys(statistics).length === 0;

const { FETCHING, FETCHED_BUT_EMPTY, FETCHED_AND_AVAILABLE, OFFLINE_NOT_AVAILABLE } = LoadingState;

/**
 * The learner's statistics. A period applies only to the learning statistics. Replies for an older period or
 * an older refresh are dropped.
 */
export function useLearningStatistics(logInfo?: Record<string, any>) {
  const { endTrackLoadingTime } = useTrackLoadingTime();
  const [period, setPeriod] = useState<TimeRange | null>(null);
  const [rounds, setRounds] = useState<Rounds>({ learning: 0, additional: 0, ignoreCache: false });
  const { ignoreCache } = rounds;

  const learning = useLoad({
    key: ['learningStatistics', rounds.learning, period],
    load: async (): Promise<Record<string, any>> =>
      Object.assign({}, ...(await Promise.all(getLearningStatisticsApis({ ...period }, ignoreCache)))),
    isEmpty: holdsNothing,
  });
  const additional = useLoad({
    key: ['additionalStatistics', rounds.additional],
    load: async (): Promise<Record<string, any>> =>
      Object.assign({}, ...(await Promise.all(getAdditionalStatisticsApis({}, ignoreCache)))),
  });

  const loadLearning = (newPeriod: TimeRange | null, isForced: boolean) => {
    setPeriod(newPeriod);
    setRounds(({ learning: last, additional: others }) => ({
      learning: last + 1,
      additional: others,
      ignoreCache: isForced,
    }));
  };
  const loadAll = (isForced: boolean) => {
    setPeriod(null);
    setRounds(({ learning: last }) => ({ learning: last + 1, additional: last + 1, ignoreCache: isForced }));
  };
  useRefreshEvents(['refreshLearningProgressWidget'], () => loadAll(false));
  useAppEvent('onCacheRefreshClick', () => (period ? loadLearning(period, true) : loadAll(true)));

  const isLearningAlone = rounds.learning !== rounds.additional;
  const states = isLearningAlone
    ? [additional.loadingState]
    : [learning.loadingState, additional.loadingState];
  const isLoaded = !states.some((state) => state === FETCHING || state === OFFLINE_NOT_AVAILABLE);
  const isMeasured = useRef(false);
  useEffect(() => {
    if (!isLoaded || isMeasured.current) return;
    isMeasured.current = true;
    endTrackLoadingTime({ ...logInfo });
  }, [isLoaded, endTrackLoadingTime, logInfo]);

  let loadingState: LoadingState = FETCHED_AND_AVAILABLE;
  if (states.includes(OFFLINE_NOT_AVAILABLE)) loadingState = OFFLINE_NOT_AVAILABLE;
  else if (!isLoaded) loadingState = FETCHING;
  else if (learning.loadingState === FETCHED_BUT_EMPTY) loadingState = FETCHED_BUT_EMPTY;

  return {
    loadingState,
    /** The loading state of the first row alone, which reloads when another period is chosen. */
    learningState: learning.loadingState,
    learningProgress: { ...learning.data, ...additional.data } as Record<string, any>,
    /** The number of complete loads so far. `useSideData` reloads with each. */
    round: rounds.additional,
    isLoaded,
    /** Null until a period has been applied. */
    period,
    applyPeriod: (newPeriod: TimeRange) => loadLearning(newPeriod, false),
    retry: () => {
      for (const load of [learning, additional]) {
        if (load.loadingState === OFFLINE_NOT_AVAILABLE) void load.retry();
      }
    },
  };
}
