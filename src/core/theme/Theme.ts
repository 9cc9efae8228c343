import type { basePalette } from './basePalette';
import type { fixedPalettes } from './fixedPalettes';

/** Keys that a theme may leave out; each reader has its own fallback. */
type OptionalKey =
  | 'APP_BAR_COLOR'
  | 'APP_BAR_TINT_COLOR'
  | 'STATUS_BAR_COLOR'
  | 'TEXTCOLORWHITE'
  | 'MAIN_BOTTOM_BAR'
  | 'HOME_SCREEN_HEADER_BG'
  | 'PROFILE_IMAGE_COLOR'
  | 'PROFILE_IMAGE_INITIAL_COLOR'
  | 'LEADER_BOARD_CURRENT_USER_COLOR'
  | 'LEADER_BOARD_CURRENT_USER_NAME_COLOR'
  | 'FILTER_TEXT_COLOR'
  | 'LINEAR_GRADIENT_LEFT'
  | 'LINEAR_GRADIENT_RIGHT'
  | 'ANDROIDNOTIFICATIONCOLOR';

type Colors = typeof basePalette & typeof fixedPalettes & { [Key in OptionalKey]?: string | undefined };

/** The colours of the running theme by key. */
export interface Theme extends Colors {}

type ThemeKey = keyof Theme;

/** Keys that hold one colour, not a list of gradient stops. */
export type ColorKey = { [Key in ThemeKey]-?: Theme[Key] extends string | undefined ? Key : never }[ThemeKey];
