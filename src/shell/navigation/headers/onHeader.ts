import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { readableOn } from '../../../core/theme/readableOn';

/** A colour as it can be read on the headers of the running theme. */
export function onHeader(color: string): string {
  const { APP_BAR_COLOR, PRIMARYCOLOR } = CurrentTheme.Theme;
  return readableOn(APP_BAR_COLOR || PRIMARYCOLOR, color);
}
