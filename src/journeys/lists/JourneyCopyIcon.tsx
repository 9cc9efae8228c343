import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { CopyIconWithTooltip } from '../../ui/dialogs/CopyIconWithTooltip';
import { copyJourneyLink } from './copyJourneyLink';
import type { useCopyHint } from './useCopyHint';

/** The hint, for the one control that may show it. */
export type CopyHint = Pick<ReturnType<typeof useCopyHint>, 'isTooltipDisplayed' | 'setIsTooltipDisplayed'>;

export const JourneyCopyIcon = ({ journeyId, hint }: { journeyId: number; hint?: CopyHint }) => (
  <CopyIconWithTooltip
    isTooltipDisplayed
    {...hint}
    tooltipMessage={inOwnTerms(CurrentLanguage.Language.journey.copyLinkMessage)}
    copyUrlOnPress={() => copyJourneyLink(journeyId)}
  />
);
