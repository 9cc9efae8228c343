import { AccessibilityInfo } from 'react-native';

/** Has a screen reader say what came by itself. */
export const announce = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
