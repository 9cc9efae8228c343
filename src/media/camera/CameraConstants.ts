export const CameraConstants = {
  AutoFocus: { on: 'on', off: 'off' },
  FlashMode: { off: 'off', on: 'on', auto: 'auto', torch: 'torch' },
  Type: { back: 'back', front: 'front' },
} as const;

export type FlashMode = keyof typeof CameraConstants.FlashMode;
export type CameraType = keyof typeof CameraConstants.Type;
