import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';

const { Theme } = CurrentTheme;

const RADIUS = 10;

/** What module rows and their cards on the dashboard have in common. */
export const rowStyles = AppStyleSheet.create({
  card: {
    borderRadius: RADIUS,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW3,
    shadowOffset: { width: 0, height: 2 },
    shadowRadius: 6,
    shadowOpacity: 1,
    elevation: 3,
  },
  press: { borderRadius: RADIUS, overflow: 'hidden' },
  picture: { width: 80 },
  name: { color: Theme.TEXTCOLOR },
  dimmed: { opacity: 0.6 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 2 },
  text: { color: Theme.TEXTCOLORSIX },
});
