import { PermissionName, type PermissionResult, type Permissions } from './permissionNames';

const queried: Record<string, string> = {
  [PermissionName.CAMERA]: 'camera',
  [PermissionName.MICROPHONE]: 'microphone',
  [PermissionName.FINE_LOCATION]: 'geolocation',
  [PermissionName.COARSE_LOCATION]: 'geolocation',
  [PermissionName.NOTIFICATIONS]: 'notifications',
};

/** Asks by using the device for a moment; a browser has no other way. */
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
  // Asking for a position asks the user by itself.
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
