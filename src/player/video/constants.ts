/** Whether a video is paused. There is no third state. */
export const VIDEO_PLAYBACK = { PAUSED: 0, NOT_PAUSED: 1 } as const;
export type PlaybackState = (typeof VIDEO_PLAYBACK)[keyof typeof VIDEO_PLAYBACK];

/** Durations are in milliseconds, sizes in layout pixels. */
export const VIDEO_ALL_CONTROLS = {
  SHOW: true,
  SHOW_OVERLAY_DURATION: 150,
  HIDE_OVERLAY_DURATION: 250,
  OVERLAY_AUTO_HIDE_DURATION: 3000,
  BUTTON_CONTAINER: 64,
} as const;

export const SEEK_BAR = {
  MARGIN_HORIZONTAL: 16,
  /** How long the time above the finger takes to fade in. */
  VIDEO_DURATION_AUTO_HIDE: 200,
  THUMB_SIZE: 16,
  TRACK_HEIGHT: 4,
  BORDER_RADIUS: 2,
} as const;
