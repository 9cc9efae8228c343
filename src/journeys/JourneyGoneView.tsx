import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { AppEmptyDataView } from '../ui/EmptyDataView';

/** Shown when the server no longer has the journey, or not for this learner. */
export const JourneyGoneView = () => (
  <AppEmptyDataView text={inOwnTerms(CurrentLanguage.Language.journey.restrictedJourney)} />
);
