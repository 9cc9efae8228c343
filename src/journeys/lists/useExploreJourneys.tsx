import { useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showFailureBriefly } from '../../core/showFailure';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { isDialogOpen } from '../../ui/interactions';
import { getSelfEnrolableJourneys } from '../requests';
import { EmptySelfEnrollableModal } from './EmptySelfEnrollableModal';

const FIRST_PAGE = 'api/journey/search?offset=0&limit=10&sortBy=publishedDate&order=desc';

/** Opens the journeys that the learner may join, or says that there are none. The caller renders `box`. */
export function useExploreJourneys(navigation: Navigation) {
  const [isSearching, setSearching] = useState(false);
  const empty = useRef<ModalBoxHandle>(null);
  const explore = async () => {
    setSearching(true);
    try {
      const reply = await getSelfEnrolableJourneys(FIRST_PAGE, {
        skillFilterValue: [],
        durationFilterValue: [],
      });
      // Open nothing if the learner has left the screen in the meantime, or is filtering the list.
      if (!navigation.isFocused() || isDialogOpen()) return;
      if (Number(reply.totalCount) > 0) {
        navigateToScreen(navigation, RouteNames.SELF_ENROLABLE_JOURNEYS_LIST_VIEW, {
          selfEnrolableJourneys: reply,
        });
      } else empty.current?.open();
    } catch {
      showFailureBriefly(CurrentLanguage.Language.common.emptyView.sorryWeAreLost);
    } finally {
      setSearching(false);
    }
  };
  const box = (
    <EmptySelfEnrollableModal
      forwardedRef={empty}
      closeEmptySelfEnrolableJourneyModal={() => empty.current?.close()}
    />
  );
  return { explore, isSearching, box };
}
