import { PermissionsAndroid, Platform } from 'react-native';
import { appState } from './appState';
import { PermissionName, type PermissionResult, type Permissions } from './permissionNames';

export { PermissionName, type PermissionResult, type Permissions };

interface Answer {
  granted: boolean;
  canAskAgain: boolean;
}

const location = async () => (await import('expo-location')).requestForegroundPermissionsAsync();

const iosRequests: Record<string, () => Promise<Answer>> = {
  [PermissionName.CAMERA]: async () => (await import('expo-image-picker')).requestCameraPermissionsAsync(),
  [PermissionName.MICROPHONE]: async () => (await import('expo-audio')).requestRecordingPermissionsAsync(),
  [PermissionName.FINE_LOCATION]: location,
  [PermissionName.COARSE_LOCATION]: location,
  [PermissionName.NOTIFICATIONS]: async () => (await import('expo-notifications')).requestPermissionsAsync(),
};

async function requestOnIos(permission: string): Promise<PermissionResult> {
  // The system's own pickers need no right to read files.
  const answer = await iosRequests[permission]?.();
  if (!answer || answer.granted) return 'granted';
  return answer.canAskAgain ? 'denied' : 'never_ask_again';
}

type AndroidPermission = Parameters<typeof PermissionsAndroid.request>[0];

let lastClosed: Promise<void> = Promise.resolve();

/** Android never answers a question that is asked while another one is open: each waits for the one before. */
async function inTurn<Answer>(names: AndroidPermission[], ask: () => Promise<Answer>): Promise<Answer> {
  // Nobody is asked for what is granted already.
  const granted = await Promise.all(names.map((name) => PermissionsAndroid.check(name)));
  if (granted.every(Boolean)) return ask();
  const before = lastClosed;
  let close = () => {};
  lastClosed = new Promise((resolve) => {
    close = resolve;
  });
  await before;
  // Pages and packages ask, too, and may cost this one its answer: once the app is in front again, none is open.
  const end = appState.subscribe((state) => state === 'active' && close());
  try {
    return await ask();
  } finally {
    end();
    close();
  }
}

export const permissions: Permissions = {
  request: async (permission) =>
    Platform.OS === 'android'
      ? inTurn([permission as AndroidPermission], () =>
          PermissionsAndroid.request(permission as AndroidPermission),
        )
      : requestOnIos(permission),
  requestMultiple: async (names) => {
    if (Platform.OS === 'android') {
      const wanted = names as AndroidPermission[];
      return inTurn(wanted, () => PermissionsAndroid.requestMultiple(wanted));
    }
    const results: Record<string, PermissionResult> = {};
    for (const name of names) results[name] = await requestOnIos(name);
    return results;
  },
};
