import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { copyLink } from '../../core/utilities/copyLink';
import { CopyIconWithTooltip } from '../../ui/dialogs/CopyIconWithTooltip';
import { fetchJourneyShareUrl } from '../requests';
import type { useCopyHint } from './useCopyHint';

/** The state of the one-time hint. A list passes it to its first copy icon only. */
export type CopyHint = Pick<ReturnType<typeof useCopyHint>, 'isTooltipDisplayed' | 'setIsTooltipDisplayed'>;

export const JourneyCopyIcon = ({ journeyId, hint }: { journeyId: number; hint?: CopyHint }) => (
  <CopyIconWithTooltip
    isTooltipDisplayed
    {...hint}
    tooltipMessage={fillTerms(CurrentLanguage.Language.journey.copyLinkMessage)}
    copyUrlOnPress={() => copyLink(fetchJourneyShareUrl(journeyId))}
  />
);
