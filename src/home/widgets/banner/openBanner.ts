import { getLiveEventsUrl } from '../../../auth/getLiveEventsUrl';
import { editionSetting } from '../../../core/editions/editionConfiguration';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { noticeIfSlow } from '../../../ui/dialogs/noticeIfSlow';
import { openInTab } from '../../../ui/openInTab';
import { openSystemAddress } from '../../../ui/openSystemAddress';
import { type ActionConfig, handleActionConfigPress } from '../../dashboard/handleActionConfigPress';
import type { EnrolledModule } from '../../dashboard/openModuleFromModuleData';

export interface BannerAction extends ActionConfig {
  contentCollectionId?: number | string;
  /** A web page, or, beginning with `LIVE_EVENTS`, a page of the live-events site. */
  url?: string;
  mobileUrl?: string;
}

const LIVE_EVENTS = ':liveevents/';

/**
 * `address` signs the user in and then leads to `site`, which it carries URL-encoded. Appends `path` to that
 * target.
 */
export function insertPath(address: string, site: string, path: string): string {
  const marker = `${encodeURIComponent(site.replace(/\/$/, ''))}%2f`;
  // Servers differ in whether they write "%2f" or "%2F".
  const at = site === '' ? -1 : address.toLowerCase().indexOf(marker.toLowerCase());
  if (at === -1) return address;
  const end = at + marker.length;
  return address.slice(0, end) + path + address.slice(end);
}

async function openLiveEvents(path: string, navigation: Navigation) {
  // If the request fails, the press does nothing: there is no other page to offer.
  const address = await noticeIfSlow(getLiveEventsUrl()).catch(() => null);
  if (!address || !navigation.isFocused()) return;
  await openInTab(insertPath(address, editionSetting('LIVE_EVENTS_SITE_URL'), path));
}

interface BannerContext {
  navigation: Navigation;
  /** Whether the user is enrolled in the modules that banners open, once that has loaded. */
  modules?: EnrolledModule[];
}

/** Opens what a banner leads to: the first target that is set. */
export async function openBanner(action: BannerAction | null | undefined, context: BannerContext) {
  if (!action) return;
  const { navigation } = context;
  const { moduleId, journeyId, buzzId, searchString, skillId, contentCollectionId, url, mobileUrl } = action;
  if (moduleId || journeyId || buzzId || searchString || skillId) handleActionConfigPress(action, context);
  else if (contentCollectionId) {
    navigateToScreen(navigation, RouteNames.CONTENT_COLLECTION_DETAIL, {
      collectionId: contentCollectionId,
      title: fillTerms(CurrentLanguage.Language.contentCollection.title),
    });
  } else if (url?.startsWith(LIVE_EVENTS)) await openLiveEvents(url.slice(LIVE_EVENTS.length), navigation);
  else if (url && !openSystemAddress(mobileUrl || url)) {
    navigateToScreen(navigation, RouteNames.CUSTOM_WEB_URL_WITH_PARAMS_VIEW, { url: mobileUrl || url });
  }
}
