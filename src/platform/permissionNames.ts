export type PermissionResult = 'granted' | 'denied' | 'never_ask_again';

/** Run-time permissions under their Android names, which stand for the same rights on iOS. */
export const PermissionName = {
  CAMERA: 'android.permission.CAMERA',
  MICROPHONE: 'android.permission.RECORD_AUDIO',
  FINE_LOCATION: 'android.permission.ACCESS_FINE_LOCATION',
  COARSE_LOCATION: 'android.permission.ACCESS_COARSE_LOCATION',
  READ_STORAGE: 'android.permission.READ_EXTERNAL_STORAGE',
  WRITE_STORAGE: 'android.permission.WRITE_EXTERNAL_STORAGE',
  READ_IMAGES: 'android.permission.READ_MEDIA_IMAGES',
  READ_VIDEO: 'android.permission.READ_MEDIA_VIDEO',
  READ_AUDIO: 'android.permission.READ_MEDIA_AUDIO',
  NOTIFICATIONS: 'android.permission.POST_NOTIFICATIONS',
} as const;

export interface Permissions {
  request(permission: string): Promise<PermissionResult>;
  /** Asks for all of them in one go; the answer has one entry a name. */
  requestMultiple(permissions: string[]): Promise<Record<string, PermissionResult>>;
}
