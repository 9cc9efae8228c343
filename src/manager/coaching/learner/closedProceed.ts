import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';

/** The look of "Proceed" while a coaching is still open. */
export const closedProceed = AppStyleSheet.create({
  box: { backgroundColor: 'rgba(0, 0, 0, 0.06)' },
  text: { color: 'rgba(0, 0, 0, 0.55)' },
});
