import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { AppEmptyDataView } from '../ui/EmptyDataView';

/** Shown when the server no longer has the journey, or not for this learner. */
export const JourneyGoneView = () => (
  <AppEmptyDataView text={fillTerms(CurrentLanguage.Language.journey.restrictedJourney)} />
);
