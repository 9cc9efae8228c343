import { AccessibilityInfo } from 'react-native';

/**
 * Makes screen readers read out a text, for something that appears without a press. On iOS, the text waits
 * until they have said the name of the control that was pressed last. A server's message may be a number,
 * which phones would refuse.
 */
export const announce = (text: string): void =>
  AccessibilityInfo.announceForAccessibilityWithOptions(String(text), { queue: true });
