import { deviceInfo } from '../../platform/device';

/** How screen readers take a picture: by its label, or not at all when it only decorates. */
export const pictureLabel = (label?: string) =>
  label
    ? {
        accessibilityLabel: label,
        accessibilityRole: 'image' as const,
        ...(!deviceInfo.isBrowser && { accessible: true }),
      }
    : { 'aria-hidden': true };
