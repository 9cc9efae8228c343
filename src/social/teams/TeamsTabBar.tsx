import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../../core/theme/fonts';
import { AppTabBar, type AppTabBarProps } from '../../ui/tabs/AppTabBar';

const TAB_WIDTH = 130;

/** The bar over the lists of teams, and over the parts of one team. */
export const TeamsTabBar = (props: AppTabBarProps) => (
  <AppTabBar
    {...props}
    scrollEnabled
    scrollWidth={TAB_WIDTH}
    style={styles.tab}
    labelStyle={styles.label}
    tabBarContainerStyle={styles.bar}
  />
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { backgroundColor: Theme.BACKGROUNDCOLOR, elevation: 0, shadowOpacity: 0 },
  tab: { minWidth: TAB_WIDTH, backgroundColor: Theme.BACKGROUNDCOLOR },
  label: { fontFamily: FontFamily.BOLD, fontSize: FontSizes.NORMAL },
});
