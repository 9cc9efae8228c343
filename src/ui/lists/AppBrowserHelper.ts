import { commonHeaderBackgroundColor, commonHeaderTintColor } from '../../core/theme/CommonStyles';
import { type BrowserOptions, browser } from '../../platform/browser';
import { openLink } from '../openLink';

export const AppBrowserHelper = {
  /** Opens a page over the app, or in the system's browser where that is not possible. */
  async openUrl(url: string, options: BrowserOptions = {}, onResult?: () => void): Promise<void> {
    const isOpened = await browser.open(url, {
      toolbarColor: commonHeaderBackgroundColor,
      controlsColor: commonHeaderTintColor,
      showTitle: true,
      enableShare: true,
      ...options,
    });
    if (isOpened) onResult?.();
    else await openLink(url);
  },
};
