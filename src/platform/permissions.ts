import { PermissionsAndroid, Platform } from 'react-native';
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

export const permissions: Permissions = {
  request: async (permission) =>
    Platform.OS === 'android'
      ? PermissionsAndroid.request(permission as AndroidPermission)
      : requestOnIos(permission),
  requestMultiple: async (names) => {
    if (Platform.OS === 'android') return PermissionsAndroid.requestMultiple(names as AndroidPermission[]);
    const results: Record<string, PermissionResult> = {};
    for (const name of names) results[name] = await requestOnIos(name);
    return results;
  },
};
