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
  // No entry means that iOS needs no permission: its file pickers work without one.
  const answer = await iosRequests[permission]?.();
  if (!answer || answer.granted) return 'granted';
  return answer.canAskAgain ? 'denied' : 'never_ask_again';
}

type AndroidPermission = Parameters<typeof PermissionsAndroid.request>[0];

let lastClosed: Promise<void> = Promise.resolve();

/** Android never answers a question asked while another one is open: each waits for the one before. */
async function inTurn<Answer>(names: AndroidPermission[], ask: () => Promise<Answer>): Promise<Answer> {
  // If everything is granted already, no question opens, and there is no need to wait.
  const granted = await Promise.all(names.map((name) => PermissionsAndroid.check(name)));
  if (granted.every(Boolean)) return ask();
  const before = lastClosed;
  let close = () => {};
  lastClosed = new Promise((resolve) => {
    close = resolve;
  });
  await before;
  // If a web page or a package asks at the same time, this question may never be answered. But once the app
  // is active again, no question is open any more, and the next one can start.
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
