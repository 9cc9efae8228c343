import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { readableOn } from '../../../core/theme/readableOn';

/** The given colour if it can be read on the theme's headers, otherwise white or black. */
export function onHeader(color: string): string {
  const { APP_BAR_COLOR, PRIMARYCOLOR } = CurrentTheme.Theme;
  return readableOn(APP_BAR_COLOR || PRIMARYCOLOR, color);
}
