import { AppHelper } from '../core/AppHelper';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import type { Navigation } from '../core/Navigation';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { AppText, TextType } from '../ui/AppText';
import { openSystemAddress } from '../ui/openSystemAddress';
import { Touchable } from '../ui/Touchable';

interface PaidSkillButtonProps {
  skillId: number;
  navigation: Navigation;
}

/** Leads to a skill's web shop. Only iOS has this button, and not while the store reviews the app. */
export function PaidSkillButton({ skillId, navigation }: PaidSkillButtonProps) {
  const url = PlatformHelper.isiOS() ? AppHelper.getAppUser().getSPOCURL(skillId) : '';
  if (!url || AppHelper.IsIosInReview) return null;
  const openShop = () => {
    if (openSystemAddress(url)) return;
    navigateToScreen(navigation, RouteNames.CUSTOM_WEB_URL_WITH_PARAMS_VIEW, { url });
  };
  return (
    <Touchable onPress={openShop} testID="skill-enroll-now" style={styles.button}>
      <AppText type={TextType.XSSEMIBOLD} uppercase numberOfLines={2} style={styles.text}>
        {CurrentLanguage.Language.module.enrollNow}
      </AppText>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  button: {
    maxWidth: 80,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.WHITE,
  },
  text: { textAlign: 'center', color: Theme.WHITE },
});
