import { clipboard } from '../../platform/clipboard';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { showFailureBriefly } from '../showFailure';

/** Puts a link on the clipboard as soon as it is there; when that fails it says so and rejects. */
export async function copyLink(link: Promise<string>): Promise<true> {
  try {
    if (!(await clipboard.copy(link))) throw new Error('The system refused');
    return true;
  } catch (failure) {
    showFailureBriefly(CurrentLanguage.Language.journey.copyFailed);
    throw failure;
  }
}
