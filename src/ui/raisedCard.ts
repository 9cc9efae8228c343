import type { ViewStyle } from 'react-native';
import { CurrentTheme } from '../core/theme/CurrentTheme';

const { Theme } = CurrentTheme;

export const CARD_RADIUS = 10;

/** A white card that stands out a little from its page. */
export const raisedCard: ViewStyle = {
  borderRadius: CARD_RADIUS,
  backgroundColor: Theme.WHITE,
  shadowColor: Theme.SHADOW3,
  shadowOffset: { width: 0, height: 2 },
  shadowRadius: 6,
  shadowOpacity: 1,
  elevation: 3,
};
