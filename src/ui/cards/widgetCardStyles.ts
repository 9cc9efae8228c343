import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { CARD_RADIUS, raisedCard } from '../raisedCard';

const { Theme } = CurrentTheme;

/** The cards of the dashboard's own strips. */
export const widgetCardStyles = AppStyleSheet.create({
  card: {
    width: 186.5,
    ...raisedCard,
  },
  picture: {
    width: '100%',
    aspectRatio: 2,
    overflow: 'hidden',
    borderTopStartRadius: CARD_RADIUS,
    borderTopEndRadius: CARD_RADIUS,
    backgroundColor: Theme.WHITE,
  },
  image: { width: '100%', height: '100%' },
});
