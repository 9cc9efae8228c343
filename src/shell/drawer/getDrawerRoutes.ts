import type { AppUser } from '../../core/session/types';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { registry } from '../registry';

/** The menu's entries for this person, in their order. */
export function getDrawerRoutes(appUser: AppUser) {
  const menu = ApplicationSettingsHelper.isDashboardView && !appUser.isK12Segment() ? 'dashboard' : 'tabs';
  return registry
    .drawerEntries()
    .filter((entry) => (entry.menu ?? menu) === menu && (!entry.isVisible || entry.isVisible()));
}
