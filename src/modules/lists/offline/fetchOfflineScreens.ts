import { ActivityTypes } from '../../../core/activityTypes';
import { deviceInfo } from '../../../platform/device';
import { registry } from '../../../shell/registry';

const { DIGITAL_WHITEBOARD, VIDEO, QUIZ } = ActivityTypes;

/**
 * A browser fetches the code of a screen when it is first opened. What is needed without a connection has to be
 * there before.
 */
export function fetchOfflineScreens() {
  if (!deviceInfo.isBrowser) return;
  const { OFFLINE_VIEW, ACTIVITIES_VIEW, REVAMP_ACTIVITY_VIEW } = registry.screens();
  const players = registry.players();
  const rows = [
    OFFLINE_VIEW,
    ACTIVITIES_VIEW,
    REVAMP_ACTIVITY_VIEW,
    players[DIGITAL_WHITEBOARD],
    players[VIDEO],
    players[QUIZ],
  ];
  for (const row of rows) row?.load?.().catch(() => undefined);
  import('./downloadedModules').then(({ downloadedModules }) => downloadedModules()).catch(() => undefined);
}
