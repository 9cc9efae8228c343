import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { AppEmptyDataView } from '../ui/EmptyDataView';

/** In place of a journey that the server no longer has for the learner. */
export const JourneyGoneView = () => (
  <AppEmptyDataView text={inOwnTerms(CurrentLanguage.Language.journey.restrictedJourney)} />
);
