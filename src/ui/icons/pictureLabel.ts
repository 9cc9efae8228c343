import { deviceInfo } from '../../platform/device';

/** Makes screen readers say a picture's label, or skip a picture that only decorates. */
export const pictureLabel = (label?: string) =>
  label
    ? {
        accessibilityLabel: label,
        accessibilityRole: 'image' as const,
        ...(!deviceInfo.isBrowser && { accessible: true }),
      }
    : { 'aria-hidden': true };
