export type PermissionResult = 'granted' | 'denied' | 'never_ask_again';

/** Run-time permissions under their Android names, which stand for the same rights on iOS. */
export const PermissionName = {
  CAMERA: 'android.permission.CAMERA',
  MICROPHONE: 'android.permission.RECORD_AUDIO',
  FINE_LOCATION: 'android.permission.ACCESS_FINE_LOCATION',
  COARSE_LOCATION: 'android.permission.ACCESS_COARSE_LOCATION',
  WRITE_STORAGE: 'android.permission.WRITE_EXTERNAL_STORAGE',
  NOTIFICATIONS: 'android.permission.POST_NOTIFICATIONS',
  NEARBY_DEVICES: 'android.permission.BLUETOOTH_CONNECT',
} as const;

export interface Permissions {
  request(permission: string): Promise<PermissionResult>;
  /** Asks for all of them in one go; the answer has one entry a name. */
  requestMultiple(permissions: string[]): Promise<Record<string, PermissionResult>>;
}
