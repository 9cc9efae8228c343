import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../core/showFailure';
import { openOutside } from './openOutside';

/** Hands an address to the app or browser that takes it, and says so when none does. */
export async function openLink(url: string): Promise<void> {
  if (await openOutside(url)) return;
  showFailureBriefly(CurrentLanguage.Language.loginView.alert.failedLaunchingUrl);
}
