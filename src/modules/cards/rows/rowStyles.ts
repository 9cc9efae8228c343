import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { deviceInfo } from '../../../platform/device';
import { CARD_RADIUS, raisedCard } from '../../../ui/raisedCard';

const { Theme } = CurrentTheme;

/** What module rows and their cards on the dashboard have in common. */
export const rowStyles = AppStyleSheet.create({
  card: {
    ...raisedCard,
  },
  press: { borderRadius: CARD_RADIUS, overflow: 'hidden' },
  picture: { width: 80, ...(deviceInfo.isBrowser && { borderTopStartRadius: CARD_RADIUS }) },
  name: { color: Theme.TEXTCOLOR },
  dimmed: { opacity: 0.6 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 2 },
  /** The line with the learner's status, at the bottom of a row. */
  status: {
    marginHorizontal: 12,
    paddingVertical: 9,
    borderTopWidth: AppStyleSheet.hairlineWidth,
    borderColor: Theme.BORDER,
  },
  text: { color: Theme.TEXTCOLORSIX },
});
