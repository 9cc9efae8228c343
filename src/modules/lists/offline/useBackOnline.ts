import { useEffect, useEffectEvent, useState } from 'react';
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
import { useScreenInFront } from '../../../ui/useScreenInFront';

/** A connection that is gone again sooner is none to go home by. */
const PATIENCE = 3000;

/** Offers the way back to the home once there is a connection; what was learned offline is sent on the way. */
export function useBackOnline(navigation: Navigation) {
  const [isBack, setBack] = useState(false);
  const isInFront = useScreenInFront();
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
    let wasConnected = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const unsubscribe = network.subscribe(({ isConnected }) => {
      AppHelper.setOnlineStatus(isConnected);
      if (isConnected === wasConnected) return;
      wasConnected = isConnected;
      clearTimeout(timer);
      if (isConnected) timer = setTimeout(() => setBack(true), PATIENCE);
      else setBack(false);
    });
    return () => {
      unsubscribe();
      clearTimeout(timer);
    };
  }, []);

  // Over an activity it can be put away; the list itself has no other way home.
  useEffect(() => {
    if (!isBack) return;
    const { youAreConnected, goOnlineText } = CurrentLanguage.Language.common;
    Snackbar.show({
      text: youAreConnected,
      duration: Snackbar.LENGTH_INDEFINITE,
      backgroundColor: CurrentTheme.Theme.SNACK_BAR_COLOR,
      action: {
        text: goOnlineText,
        textColor: CurrentTheme.Theme.SUCCESS,
        onPress: () => goOnline(),
      },
      isStanding: true,
      hasNoClose: isInFront,
    });
    return () => Snackbar.withdraw(youAreConnected);
  }, [isBack, isInFront]);
}
