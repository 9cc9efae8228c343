import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../core/showFailure';
import { openOutside } from './openOutside';

/** Opens an address in the app or browser that handles it, and shows a failure when there is none. */
export async function openLink(url: string): Promise<void> {
  if (await openOutside(url)) return;
  showFailureBriefly(CurrentLanguage.Language.loginView.alert.failedLaunchingUrl);
}
