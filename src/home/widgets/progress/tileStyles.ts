import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { raisedCard } from '../../../ui/raisedCard';

const TILE_HEIGHT = 98;
const ROOM_ABOVE = 6;
const ROOM_BELOW = 12;

export const TILE_ROW_HEIGHT = ROOM_ABOVE + TILE_HEIGHT + ROOM_BELOW;

export const tileStyles = AppStyleSheet.create({
  tile: {
    width: 138,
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
