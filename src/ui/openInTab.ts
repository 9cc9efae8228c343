import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppBrowserHelper } from './AppBrowserHelper';
import { openLink } from './openLink';

/** Opens a page in a tab over the app on Android, in the browser on iPhones. */
export const openInTab = (url: string): Promise<void> =>
  PlatformHelper.isAndroid()
    ? AppBrowserHelper.openUrl(url, { toolbarColor: CurrentTheme.Theme.PRIMARYCOLOR })
    : openLink(url);
