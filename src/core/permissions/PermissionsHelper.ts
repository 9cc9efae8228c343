import { PermissionName, type PermissionResult, permissions } from '../../platform/permissions';
import { ANDROIDVERSION, PlatformHelper } from '../device/PlatformHelper';

export const PermissionsStates = {
  GRANTED: 'granted',
  DENIED: 'denied',
  NEVER_ASK_AGAIN: 'never_ask_again',
} as const;

export type PermissionResults = Record<string, PermissionResult>;

/** Newer versions let an app add to the phone's Downloads unasked. */
const sharedWriting = (): string[] =>
  Number(PlatformHelper.version) < ANDROIDVERSION.ANDROID_R ? [PermissionName.WRITE_STORAGE] : [];

/** Hands the answer over; a request that the system cannot make gives none. */
async function answer<T>(request: Promise<T>, callback: (result: T) => void): Promise<void> {
  let result: T;
  try {
    result = await request;
  } catch {
    return;
  }
  callback(result);
}

/** Callers ask this on Android only; on iOS, where the system asks by itself, it is always true. */
export const isPermissionsDenied = (results: PermissionResults | undefined): boolean =>
  PlatformHelper.isiOS() ||
  Object.values(results ?? {}).some(
    (result) => result === PermissionsStates.DENIED || result === PermissionsStates.NEVER_ASK_AGAIN,
  );

export async function requestPermissionForFileDownload(
  callback: (results?: PermissionResults) => void,
): Promise<void> {
  if (PlatformHelper.isiOS()) callback();
  else await answer(permissions.requestMultiple(sharedWriting()), callback);
}

export const requestPermissionsForStorage = (callback: (results: PermissionResults) => void): Promise<void> =>
  answer(requestStoragePermissions(), callback);

/** The system's own pickers need no right to read files. */
export const requestStoragePermissions = (): Promise<PermissionResults> => permissions.requestMultiple([]);

export const requestImageUploadPermission = (): Promise<PermissionResults> =>
  permissions.requestMultiple([PermissionName.CAMERA]);

export const requestCameraPermission = (): Promise<PermissionResult> =>
  permissions.request(PermissionName.CAMERA);

export const requestAudioPermission = (): Promise<PermissionResult> =>
  permissions.request(PermissionName.MICROPHONE);

export const requestPermissionForLiveModule = (
  callback: (results: PermissionResults) => void,
): Promise<void> =>
  answer(permissions.requestMultiple([PermissionName.CAMERA, PermissionName.MICROPHONE]), callback);

export const requestPermissionForQRCodeScanner = (
  callback: (result: PermissionResult) => void,
): Promise<void> => answer(requestCameraPermission(), callback);

export const requestSinglePermissionHandler = (
  permission: string,
  callback: (result: PermissionResult) => void,
): Promise<void> => answer(permissions.request(permission), callback);

export const requestLocationPermission = (): Promise<PermissionResults> =>
  permissions.requestMultiple([PermissionName.FINE_LOCATION, PermissionName.COARSE_LOCATION]);

export const requestPermissionForNotifications = (): Promise<PermissionResult> =>
  permissions.request(PermissionName.NOTIFICATIONS);
