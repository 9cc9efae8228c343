import { useEffect } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { fetchOfflineScreens } from '../../modules/downloads/fetchOfflineScreens';
import { network } from '../../platform/network';
import { RouteNames } from '../../shell/RouteNames';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { askOpenForms } from '../../ui/useLeaveConfirmation';

/** How long a lost or regained connection has to last before the app reacts, in milliseconds. */
const PATIENCE = 3000;

function offerOfflineMode(navigation: Navigation) {
  const { module } = CurrentLanguage.Language;
  const { SNACK_BAR_COLOR, ALERT } = CurrentTheme.Theme;
  Snackbar.show({
    text: module.youAreOffline,
    duration: Snackbar.LENGTH_INDEFINITE,
    backgroundColor: SNACK_BAR_COLOR,
    isStanding: true,
    action: {
      text: module.goOffline,
      textColor: ALERT,
      onPress: () =>
        askOpenForms(() => {
          const mainStack = navigation.getParent() ?? navigation;
          const name = RouteNames.OFFLINE_VIEW;
          // The stack keeps its key: with a new one, a browser's Back would bring back the old screens.
          mainStack.reset({ ...mainStack.getState(), index: 0, routes: [{ key: name, name }] });
        }),
    },
  });
}

/**
 * Watches the connection. When it is lost, learners who may learn offline are offered what is on the device.
 */
export function useOfflineNotice(navigation: Navigation) {
  const updateDownloads = () => {
    if (AppHelper.getAppUser()?.allowOffline() && AppHelper.getOnlineStatus()) void fetchOfflineScreens();
  };
  useAppEvent('refreshOutdated', updateDownloads);
  useAppEvent('removeUnEnrolledModule', updateDownloads);
  useEffect(() => {
    const mayLearnOffline = AppHelper.getAppUser()?.allowOffline();
    let timer: ReturnType<typeof setTimeout> | undefined;
    let wasConnected: boolean | undefined;
    let isOffered = false;
    const unsubscribe = network.subscribe(({ isConnected }) => {
      if (isConnected === wasConnected) return;
      wasConnected = isConnected;
      isOffered = false;
      clearTimeout(timer);
      AppHelper.setOnlineStatus(isConnected);
      if (!mayLearnOffline) return;
      if (isConnected) {
        Snackbar.withdraw(CurrentLanguage.Language.module.youAreOffline);
        timer = setTimeout(() => void fetchOfflineScreens(), PATIENCE);
      } else {
        timer = setTimeout(() => {
          isOffered = true;
          offerOfflineMode(navigation);
        }, PATIENCE);
      }
    });
    // A learner who closed the offer on one tab gets it again on the next.
    let tab = navigation.getState().index;
    const leaveTabs = navigation.addListener('state', ({ data }: { data: { state: { index: number } } }) => {
      if (data.state.index === tab) return;
      tab = data.state.index;
      if (isOffered && !Snackbar.isShown(CurrentLanguage.Language.module.youAreOffline)) {
        offerOfflineMode(navigation);
      }
    });
    return () => {
      clearTimeout(timer);
      unsubscribe();
      leaveTabs();
      // The notice's button works only while this home screen is open.
      Snackbar.withdraw(CurrentLanguage.Language.module.youAreOffline);
    };
  }, [navigation]);
}
