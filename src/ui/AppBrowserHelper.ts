import { PlatformHelper } from '../core/device/PlatformHelper';
import { commonHeaderBackgroundColor, commonHeaderTintColor } from '../core/theme/CommonStyles';
import { type BrowserOptions, type BrowserResult, browser } from '../platform/browser';
import { AppAlert } from './dialogs/AppAlert';
import { openLink } from './openLink';

const settings = (): BrowserOptions => ({
  dismissButtonStyle: 'done',
  toolbarColor: commonHeaderBackgroundColor,
  secondaryToolbarColor: commonHeaderTintColor,
  controlsColor: commonHeaderTintColor,
  readerMode: false,
  enableBarCollapsing: PlatformHelper.isAndroid(),
  showTitle: true,
  enableShare: true,
});

export const AppBrowserHelper = {
  /**
   * Opens a page in a browser over the app. Where there is none, the system opens the page; the browser build
   * always uses a new window.
   */
  async openUrl(
    url: string,
    options: BrowserOptions = {},
    onResult?: (result: BrowserResult) => void,
  ): Promise<void> {
    try {
      const result = await browser.open(url, { ...settings(), ...options });
      if (result) onResult?.(result);
      else void openLink(url);
    } catch (error) {
      AppAlert.show({ message: error instanceof Error ? error.message : String(error) });
    }
  },
};
