import { AccessibilityInfo } from 'react-native';

/** Makes screen readers read out a text, for something that appears without a press. */
export const announce = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
