import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';

const { Theme } = CurrentTheme;

const RADIUS = 10;

/** The cards of the dashboard's own strips. */
export const widgetCardStyles = AppStyleSheet.create({
  card: {
    width: 186.5,
    borderRadius: RADIUS,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW3,
    shadowOffset: { width: 0, height: 2 },
    shadowRadius: 6,
    shadowOpacity: 1,
    elevation: 3,
  },
  picture: {
    width: '100%',
    aspectRatio: 2,
    overflow: 'hidden',
    borderTopStartRadius: RADIUS,
    borderTopEndRadius: RADIUS,
    backgroundColor: Theme.WHITE,
  },
  image: { width: '100%', height: '100%' },
});
