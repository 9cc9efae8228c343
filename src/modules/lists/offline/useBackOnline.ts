import { useEffect, useEffectEvent } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { OfflineHelper } from '../../../core/offline/OfflineHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { network } from '../../../platform/network';
import { replaceCurrentScreenWithScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { openKeptSession } from '../../../shell/session/openKeptSession';
import { Snackbar } from '../../../ui/dialogs/Snackbar';

/** A connection that is gone again sooner is none to go home by. */
const PATIENCE = 3000;

/** Offers the way back to the home once there is a connection; what was learned offline is sent on the way. */
export function useBackOnline(navigation: Navigation) {
  const goOnline = useEffectEvent(() => {
    if (AppHelper.isTokenAwaited()) {
      openKeptSession(navigation);
      return;
    }
    // The home does not wait for it, and is told when the server knows.
    void OfflineHelper.syncAnalytics(AppHelper.getAppUser()).then(() => fireRefreshEvents('sentOfflineWork'));
    if (navigation.getState().index > 0) navigation.popToTop();
    replaceCurrentScreenWithScreen(navigation, RouteNames.HOME_VIEW);
  });

  useEffect(() => {
    const { youAreConnected, goOnlineText } = CurrentLanguage.Language.common;
    let wasConnected = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const takeBack = () => {
      clearTimeout(timer);
      Snackbar.withdraw(youAreConnected);
    };
    const offer = () => {
      Snackbar.show({
        text: youAreConnected,
        duration: Snackbar.LENGTH_INDEFINITE,
        backgroundColor: CurrentTheme.Theme.SNACK_BAR_COLOR,
        action: {
          text: goOnlineText,
          textColor: CurrentTheme.Theme.SUCCESS,
          onPress: () => goOnline(),
        },
      });
    };
    const unsubscribe = network.subscribe(({ isConnected }) => {
      AppHelper.setOnlineStatus(isConnected);
      if (isConnected === wasConnected) return;
      wasConnected = isConnected;
      takeBack();
      if (isConnected) timer = setTimeout(offer, PATIENCE);
    });
    return () => {
      unsubscribe();
      takeBack();
    };
  }, []);
}
