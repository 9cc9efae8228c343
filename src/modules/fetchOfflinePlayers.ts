import { ActivityTypes } from '../core/activityTypes';
import { deviceInfo } from '../platform/device';
import { registry } from '../shell/registry';

const { DIGITAL_WHITEBOARD, VIDEO, QUIZ } = ActivityTypes;

/**
 * A browser fetches the code of a screen when it is first opened. What opens a module that was taken along has to
 * be there before the connection is lost.
 */
export async function fetchOfflinePlayers(): Promise<void> {
  if (!deviceInfo.isBrowser) return;
  const { ACTIVITIES_VIEW, REVAMP_ACTIVITY_VIEW } = registry.screens();
  const players = registry.players();
  const rows = [
    ACTIVITIES_VIEW,
    REVAMP_ACTIVITY_VIEW,
    players[DIGITAL_WHITEBOARD],
    players[VIDEO],
    players[QUIZ],
  ];
  await Promise.all(rows.map((row) => row?.load()));
}
