import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { showSnackbar } from '../../../core/notices';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../../core/theme/constants';
import { navigationRef } from '../../../shell/navigation/navigationRef';
import { isInLiveClass, openActivities } from '../../../shell/navigation/openActivities';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import { openFeedTab } from '../openFeedTab';

const showInFeed = () => openFeedTab(navigationRef, { canScrollToTop: true });

/**
 * Confirms a post that was written outside the feed, and offers to show it there. Not during an activity or a
 * live class, which going to the feed would close.
 */
export function showPostedMessage() {
  const { buzz, common } = CurrentLanguage.Language;
  const { SUCCESS, WHITE } = CurrentTheme.Theme;
  const text = fillTerms(buzz.alert.buzzPostCreated);
  const canShow = openActivities().length === 0 && !isInLiveClass();
  if (PlatformHelper.isiOS()) {
    AppAlert.show({
      title: common.alert.confirmationText,
      message: text,
      ...(canShow && {
        positiveText: common.showText,
        onPositive: showInFeed,
        negativeText: common.ignoreText,
      }),
    });
  } else {
    const action = { text: common.showText, textColor: WHITE, onPress: showInFeed };
    showSnackbar({
      text,
      duration: SNACKBAR_DURATION,
      backgroundColor: SUCCESS,
      ...(canShow && { action }),
    });
  }
}
