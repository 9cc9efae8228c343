import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { links } from '../platform/links';

/** Hands an address to the app or browser that takes it, and says so when none does. */
export async function openLink(url: string): Promise<void> {
  if (await links.open(url)) return;
  showSnackbar({
    text: CurrentLanguage.Language.loginView.alert.failedLaunchingUrl,
    backgroundColor: CurrentTheme.Theme.ALERT,
  });
}
