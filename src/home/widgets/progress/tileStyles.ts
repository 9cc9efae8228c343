import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';

const { Theme } = CurrentTheme;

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
    borderRadius: 10,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW3,
    shadowOffset: { width: 0, height: 2 },
    shadowRadius: 6,
    shadowOpacity: 1,
    elevation: 3,
  },
  row: {
    flexDirection: 'row',
    gap: 10,
    paddingHorizontal: 16,
    paddingTop: ROOM_ABOVE,
    paddingBottom: ROOM_BELOW,
  },
});
