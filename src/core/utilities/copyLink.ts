import { clipboard } from '../../platform/clipboard';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { throwIfRefused } from '../requests/throwIfRefused';
import { showFailureBriefly } from '../showFailure';

/** Copies a link as soon as the server has sent it. When that fails, shows a notice and rejects. */
export async function copyLink(link: Promise<string>): Promise<true> {
  try {
    const address = link.then((sent) => {
      throwIfRefused(sent);
      return sent;
    });
    if (!(await clipboard.copy(address))) throw new Error('The system refused');
    return true;
  } catch (failure) {
    showFailureBriefly(CurrentLanguage.Language.journey.copyFailed);
    throw failure;
  }
}
