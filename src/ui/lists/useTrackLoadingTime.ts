import { useMemo } from 'react';
import { monotonicTime } from '../../core/dates/measuredTime';
import { LogHelper } from '../../core/telemetry/LogHelper';

interface LoadingTimeTracker {
  startTrackLoadingTime: () => void;
  /** Writes `timeTaken` into the record and sends it to the remote log. */
  endTrackLoadingTime: (record: Record<string, any>) => void;
}

/** The seconds without full minutes, with one decimal: the log has always had them in this form. */
const secondsOf = (milliseconds: number) => Math.round(((milliseconds / 1000) % 60) * 10) / 10;

function createTracker(): LoadingTimeTracker {
  let start = monotonicTime();
  const startTrackLoadingTime = () => {
    start = monotonicTime();
  };
  return {
    startTrackLoadingTime,
    endTrackLoadingTime(record) {
      record.timeTaken = secondsOf(monotonicTime() - start);
      LogHelper.logInfo(record).then(startTrackLoadingTime, () => undefined);
    },
  };
}

/** Measures how long a widget takes to get its data, from its first render on. */
export const useTrackLoadingTime = (): LoadingTimeTracker => useMemo(createTracker, []);
