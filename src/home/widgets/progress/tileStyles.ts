import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { raisedCard } from '../../../ui/raisedCard';
import { textScale } from '../../../ui/textScale';

const TILE_HEIGHT = 98 * textScale();
const ROOM_ABOVE = 6;
const ROOM_BELOW = 12;

export const TILE_ROW_HEIGHT = ROOM_ABOVE + TILE_HEIGHT + ROOM_BELOW;

export const tileStyles = AppStyleSheet.create({
  tile: {
    width: 138 * Math.min(textScale(), 1.5),
    height: TILE_HEIGHT,
    paddingHorizontal: 12,
    paddingVertical: 10,
    ...raisedCard,
  },
  row: {
    flexDirection: 'row',
    gap: 10,
    paddingHorizontal: 16,
    paddingTop: ROOM_ABOVE,
    paddingBottom: ROOM_BELOW,
  },
});
