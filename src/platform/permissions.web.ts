import { PermissionName, type PermissionResult, type Permissions } from './permissionNames';

const queried: Record<string, string> = {
  [PermissionName.CAMERA]: 'camera',
  [PermissionName.MICROPHONE]: 'microphone',
  [PermissionName.FINE_LOCATION]: 'geolocation',
  [PermissionName.COARSE_LOCATION]: 'geolocation',
  [PermissionName.NOTIFICATIONS]: 'notifications',
};

/** Opens the camera or microphone for a moment: only that makes a browser ask the user. */
async function tryMedia(constraints: MediaStreamConstraints): Promise<PermissionResult> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia(constraints);
    for (const track of stream.getTracks()) track.stop();
    return 'granted';
  } catch {
    return 'denied';
  }
}

async function request(permission: string): Promise<PermissionResult> {
  const name = queried[permission];
  if (!name) return 'granted';
  const status = await navigator.permissions
    ?.query({ name: name as globalThis.PermissionName })
    .catch(() => undefined);
  if (status?.state === 'granted') return 'granted';
  if (status?.state === 'denied') return 'never_ask_again';
  if (name === 'camera') return tryMedia({ video: true });
  if (name === 'microphone') return tryMedia({ audio: true });
  if (name === 'notifications') {
    if (typeof Notification === 'undefined') return 'denied';
    return (await Notification.requestPermission()) === 'granted' ? 'granted' : 'denied';
  }
  // Only the location is left: the browser asks the user when the position is read.
  return 'granted';
}

export { PermissionName, type PermissionResult, type Permissions };

export const permissions: Permissions = {
  request,
  requestMultiple: async (names) => {
    const results: Record<string, PermissionResult> = {};
    for (const name of names) results[name] = await request(name);
    return results;
  },
};
