import { type HapticKind, haptics } from '../../../platform/haptics';

export const HapticFeedbackType = {
  SELECTION: 'selection',
  IMPACT_LIGHT: 'impactLight',
  IMPACT_MEDIUM: 'impactMedium',
  IMPACT_HEAVY: 'impactHeavy',
  NOTIFICATION_SUCCESS: 'notificationSuccess',
  NOTIFICATION_WARNING: 'notificationWarning',
  NOTIFICATION_ERROR: 'notificationError',
  CLOCK_TICK: 'clockTick',
  CONTEXT_CLICK: 'contextClick',
  KEYBOARD_PRESS: 'keyboardPress',
  KEYBOARD_RELEASE: 'keyboardRelease',
  KEYBOARD_TAP: 'keyboardTap',
  LONG_PRESS: 'longPress',
  TEXT_HANDLE_MOVE: 'textHandleMove',
  VIRTUAL_KEY: 'virtualKey',
  VIRTUAL_KEY_RELEASE: 'virtualKeyRelease',
} as const;
export type HapticFeedbackType = (typeof HapticFeedbackType)[keyof typeof HapticFeedbackType];

/** The device knows fewer kinds; the small taps of keys and clocks feel like a selection. */
const kinds: { [Type in HapticFeedbackType]?: HapticKind } = {
  impactLight: 'impactLight',
  impactMedium: 'impactMedium',
  impactHeavy: 'impactHeavy',
  longPress: 'impactHeavy',
  notificationSuccess: 'success',
  notificationWarning: 'warning',
  notificationError: 'error',
};

export const triggerHapticFeedback = (type: HapticFeedbackType = HapticFeedbackType.IMPACT_LIGHT) =>
  haptics.play(kinds[type] ?? 'selection');
