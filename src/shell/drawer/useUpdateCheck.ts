import { useEffect, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { appState } from '../../platform/appState';
import { type Release, updates } from '../../platform/updates';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { isEventOverScreens } from '../../ui/isEventOverScreens';
import { useLatest } from '../../ui/useLatest';
import { markPlace } from '../navigation/markPlace';
import { openNavigators } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import { isUpdatePutOff } from '../updates/isUpdatePutOff';

function isHomeCovered(): boolean {
  const screens = openNavigators().map(({ routes, index = 0 }) => routes[index].name);
  return isEventOverScreens.get() || (screens.length > 0 && !screens.includes(RouteNames.HOME_VIEW));
}

/**
 * Looks for a newer release when the home opens, when the app comes back to the front, and when somebody asks for it.
 */
export function useUpdateCheck() {
  const [release, setRelease] = useState<Release | null>(null);

  /**
   * `isAsked`: somebody has asked for the check, and is told if there is no newer release. `mayOffer` is
   * called once there is a release that isn't mandatory.
   */
  const checkForCodePushUpdate = async ({ isAsked = true, mayOffer = (): boolean => true } = {}) => {
    const showMessage = (message: string) =>
      isAsked && AppAlert.show({ title: CurrentLanguage.Language.codePush.update, message });
    // While an offer is open, nobody can press in the menu. If there is still a release, its download has
    // failed, and its offer is only hidden: reset it, so that the offer can open again.
    if (isAsked) setRelease(null);
    try {
      const found = await updates.check(AppHelper.getCodePushDeploymentKey());
      if (!found) showMessage(CurrentLanguage.Language.codePush.appUpToDate);
      else if (found.isMandatory || mayOffer()) setRelease((shown) => shown ?? found);
    } catch {
      showMessage(CurrentLanguage.Language.common.alert.somethingWentWrong);
    }
  };

  const latest = useLatest(checkForCodePushUpdate);
  useEffect(() => {
    // Each link to the app and each change of language opens a new home. An update restarts the app, and would close
    // what a link or a notification has just opened.
    if (!isUpdatePutOff.get()) void latest.current({ isAsked: false, mayOffer: () => !isHomeCovered() });
    let last = appState.current();
    let isSamePlace = markPlace();
    return appState.subscribe((state) => {
      if (state !== 'active') isSamePlace = markPlace();
      else if (last !== 'active') void latest.current({ isAsked: false, mayOffer: isSamePlace });
      last = state;
    });
  }, []);

  return { release, checkForCodePushUpdate, closeUpdate: () => setRelease(null) };
}
