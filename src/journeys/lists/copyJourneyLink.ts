import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../../core/showFailure';
import { clipboard } from '../../platform/clipboard';
import { fetchJourneyShareUrl } from '../requests';

/** Puts the link to a journey on the clipboard; when that fails it says so and rejects. */
export async function copyJourneyLink(journeyId: number): Promise<true> {
  try {
    const isCopied = await clipboard.copy(await fetchJourneyShareUrl(journeyId));
    if (!isCopied) throw new Error('The system refused');
    return true;
  } catch (failure) {
    showFailureBriefly(CurrentLanguage.Language.journey.copyFailed);
    throw failure;
  }
}
