import { Vibration } from 'react-native';

export type HapticKind =
  'selection' | 'impactLight' | 'impactMedium' | 'impactHeavy' | 'success' | 'warning' | 'error';

const plays: Record<HapticKind, (haptics: typeof import('expo-haptics')) => Promise<void>> = {
  selection: (haptics) => haptics.selectionAsync(),
  impactLight: (haptics) => haptics.impactAsync(haptics.ImpactFeedbackStyle.Light),
  impactMedium: (haptics) => haptics.impactAsync(haptics.ImpactFeedbackStyle.Medium),
  impactHeavy: (haptics) => haptics.impactAsync(haptics.ImpactFeedbackStyle.Heavy),
  success: (haptics) => haptics.notificationAsync(haptics.NotificationFeedbackType.Success),
  warning: (haptics) => haptics.notificationAsync(haptics.NotificationFeedbackType.Warning),
  error: (haptics) => haptics.notificationAsync(haptics.NotificationFeedbackType.Error),
};

export const haptics = {
  /** Fire and forget: a device without haptics stays still. */
  play: (kind: HapticKind = 'impactLight'): void => {
    import('expo-haptics').then((module) => plays[kind](module)).catch(() => undefined);
  },
  vibrate: (pattern: number | number[] = 400): void => Vibration.vibrate(pattern),
};
