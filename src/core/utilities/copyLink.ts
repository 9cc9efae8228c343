import { clipboard } from '../../platform/clipboard';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { showFailureBriefly } from '../showFailure';

/** Copies a link as soon as the server has sent it. When that fails, shows a notice and rejects. */
export async function copyLink(link: Promise<string>): Promise<true> {
  try {
    if (!(await clipboard.copy(link))) throw new Error('The system refused');
    return true;
  } catch (failure) {
    showFailureBriefly(CurrentLanguage.Language.journey.copyFailed);
    throw failure;
  }
}
