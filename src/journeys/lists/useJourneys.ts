import { isEmptyReply } from '../../core/requests/expectReply';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useHiddenRetry } from '../../ui/lists/useHiddenRetry';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { Journey } from '../Journey';
import { getJourneys, isSelfEnrolableJourneyAvailable } from '../requests';

/** Some servers send an empty reply when the learner has no journeys. */
const askForJourneys = () =>
  getJourneys().catch((failure) => (isEmptyReply(failure) ? [] : Promise.reject(failure)));

/** The learner's approved journeys, loaded again whenever something happened in one of them. */
export function useJourneys(place: 'widget' | 'strip' | 'page', logInfo?: Record<string, any>) {
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const load = useLoad({
    key: ['journeys', place],
    load: async () => {
      startTrackLoadingTime();
      const records = await askForJourneys();
      if (logInfo) endTrackLoadingTime({ ...logInfo });
      return records.map((record) => new Journey(record)).filter((journey) => journey.isJourneyApproved());
    },
  });
  useRefreshEvents(['refreshStandardJourney', 'refreshAdaptiveJourney'], load.refresh);
  return load;
}

/** Whether there are journeys that the learner may join; undefined until that is known. */
export function useCanEnrol(): boolean | undefined {
  const load = useLoad({ key: ['canJoinJourneys'], load: isSelfEnrolableJourneyAvailable });
  useRefreshEvents(['refreshSelfEnrollableJourneys', 'journey:joined', 'refreshOutdated'], load.refresh);
  useHiddenRetry(load);
  return load.loadingState === LoadingState.FETCHING ? undefined : load.data === true;
}
