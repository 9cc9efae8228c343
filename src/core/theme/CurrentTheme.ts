import { session } from '../session/session';
import { basePalette } from './basePalette';
import { fixedPalettes } from './fixedPalettes';
import { isThemeColor } from './isThemeColor';
import type { Theme } from './Theme';
import { themes } from './themes';

const DEFAULT_NAME = 'Korval';

let palette: Theme | null = null;
let themeName: string | null = null;
let earlyRead: Error | null = null;

const ownTheme = (name: string) => (Object.hasOwn(themes, name) ? themes[name] : undefined);

/** The only source of the app's colours. The launch screen sets the theme before anything else loads. */
export const CurrentTheme = {
  get Theme(): Theme {
    if (!palette) {
      if (__DEV__ && themeName === null) earlyRead ??= new Error('The theme was first read here');
      palette = { ...basePalette, ...fixedPalettes, ...ownTheme(themeName ?? DEFAULT_NAME) };
    }
    const color = session.getThemeColor();
    if (isThemeColor(color) && palette.ANDROIDNOTIFICATIONCOLOR !== color) {
      palette.PRIMARYCOLOR = color;
      palette.MAIN_BOTTOM_BAR = color;
      palette.ANDROIDNOTIFICATIONCOLOR = color;
      palette.APP_GRADIENT = [color, color];
    }
    return palette;
  },

  ThemeName(name: string) {
    if (__DEV__ && earlyRead && name !== DEFAULT_NAME) {
      console.error('Colours were read before the theme was chosen; they keep the wrong theme.', earlyRead);
    }
    earlyRead = null;
    themeName = name;
    palette = null;
  },
};
