import { ActivityTypes } from '../../core/activityTypes';
import { deviceInfo } from '../../platform/device';
import { registry } from '../../shell/registry';

const { DIGITAL_WHITEBOARD, VIDEO, QUIZ } = ActivityTypes;

/**
 * Loads the code that opens downloaded modules while there is a connection: a browser otherwise loads a
 * screen's code only when it is first opened.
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
