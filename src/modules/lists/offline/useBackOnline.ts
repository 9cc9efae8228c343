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
import { signInWithStoredCredentials } from '../../../shell/session/signInWithStoredCredentials';
import { Snackbar } from '../../../ui/dialogs/Snackbar';
import { useScreenInFront } from '../../../ui/useScreenInFront';

/** How long a connection has to last before the learner is offered to go online, in milliseconds. */
const PATIENCE = 3000;

/**
 * Offers to go back to the home when there is a connection again. Going back also sends the offline progress
 * to the server.
 */
export function useBackOnline(navigation: Navigation) {
  const [isBack, setBack] = useState(false);
  const isInFront = useScreenInFront();
  const goOnline = useEffectEvent(() => {
    if (AppHelper.isTokenAwaited()) {
      signInWithStoredCredentials(navigation);
      return;
    }
    // The home opens without waiting for this, and reloads when the server has the offline progress.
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

  // On the list of downloads the offer can't be closed, because nothing else there leads home. Over an
  // activity it can.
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
