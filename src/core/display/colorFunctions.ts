import { ColorHelper } from '../theme/ColorHelper';
import { CurrentTheme } from '../theme/CurrentTheme';

export const colorFunctions = {
  getBackgroundColorByIndex(index: number): string {
    const { WALLET_BALANCE_COLOR, SKILLS_COLOR, TEAM_COLOR, MODULE_ENROLLED, HOURS_COLOR } =
      CurrentTheme.Theme;
    const colors = [WALLET_BALANCE_COLOR, SKILLS_COLOR, TEAM_COLOR, MODULE_ENROLLED, HOURS_COLOR];
    return colors[(index + 1) % colors.length] ?? '';
  },

  getProgressBarColor(percent: number): string {
    const { SUCCESS, WARNING, ALERT } = CurrentTheme.Theme;
    if (percent >= 80) return SUCCESS;
    return percent >= 30 ? WARNING : ALERT;
  },

  addAlphaToColor: (color: string, opacity: number): string =>
    ColorHelper.valid(color) ? ColorHelper(color).alpha(opacity).css() : color,
};
