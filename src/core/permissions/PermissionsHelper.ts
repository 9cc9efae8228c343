import { PermissionName, type PermissionResult, permissions } from '../../platform/permissions';
import { ANDROIDVERSION, PlatformHelper } from '../device/PlatformHelper';

export const PermissionsStates = {
  GRANTED: 'granted',
  DENIED: 'denied',
  NEVER_ASK_AGAIN: 'never_ask_again',
} as const;

export type PermissionResults = Record<string, PermissionResult>;

/** Since Android 11, apps may add files to the phone's Downloads without asking. */
const sharedWriting = (): string[] =>
  Number(PlatformHelper.version) < ANDROIDVERSION.ANDROID_R ? [PermissionName.WRITE_STORAGE] : [];

/** Passes the user's answer on. When the system cannot ask, the callback isn't called. */
async function answer<T>(request: Promise<T>, callback: (result: T) => void): Promise<void> {
  let result: T;
  try {
    result = await request;
  } catch {
    return;
  }
  callback(result);
}

/** For Android only: on iOS, where the system asks by itself, it is always true. */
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

/** True on iOS, where no permission is needed. False when the system cannot ask. */
export async function maySaveFiles(): Promise<boolean> {
  let isAllowed = false;
  await requestPermissionForFileDownload((results) => {
    isAllowed = PlatformHelper.isiOS() || !isPermissionsDenied(results);
  });
  return isAllowed;
}

export const requestPermissionsForStorage = (callback: (results: PermissionResults) => void): Promise<void> =>
  answer(requestStoragePermissions(), callback);

/** No permission is needed: files are chosen in the system's own pickers. */
export const requestStoragePermissions = (): Promise<PermissionResults> => permissions.requestMultiple([]);

export const requestImageUploadPermission = (): Promise<PermissionResults> =>
  permissions.requestMultiple([PermissionName.CAMERA]);

export const requestCameraPermission = (): Promise<PermissionResult> =>
  permissions.request(PermissionName.CAMERA);

export const requestAudioPermission = (): Promise<PermissionResult> =>
  permissions.request(PermissionName.MICROPHONE);

/** True on iOS, which asks by itself when the recording starts. False when the system cannot ask. */
export const mayRecord = async (): Promise<boolean> =>
  PlatformHelper.isiOS() ||
  (await requestAudioPermission().catch(() => PermissionsStates.DENIED)) === PermissionsStates.GRANTED;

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
