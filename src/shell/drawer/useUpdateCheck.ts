import { useEffect, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { appState } from '../../platform/appState';
import { type Release, updates } from '../../platform/updates';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { frontScreen } from '../../ui/frontScreen';
import { useLatest } from '../../ui/useLatest';
import { isEventRunning } from '../liveSession/liveSessionState';
import { openNavigators } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import { isUpdatePutOff } from '../updates/isUpdatePutOff';

function isHomeInFront(): boolean {
  const screens = openNavigators().map(({ routes, index = 0 }) => routes[index].name);
  // A home that has crashed contains no screens. An update may mend it.
  const hasCrashed = screens.at(-1) === RouteNames.DRAWER_HOME_ITEM;
  return screens.length === 0 || hasCrashed || screens.includes(RouteNames.HOME_VIEW);
}

/**
 * Looks for a newer release when the home opens, when the app comes back to the front, and when somebody asks for it.
 */
export function useUpdateCheck() {
  const [release, setRelease] = useState<Release | null>(null);
  const [waiting, setWaiting] = useState<Release | null>(null);

  /** `isAsked`: somebody has asked for the check, and is told if there is no newer release. */
  const checkForCodePushUpdate = async (isAsked = true) => {
    const showMessage = (message: string) =>
      isAsked && AppAlert.show({ title: CurrentLanguage.Language.codePush.update, message });
    // While an offer is open, nobody can press in the menu. If there is still a release, its download has
    // failed, and its offer is only hidden: reset it, so that the offer can open again.
    if (isAsked) setRelease(null);
    try {
      const found = await updates.check(AppHelper.getCodePushDeploymentKey());
      if (!found) showMessage(CurrentLanguage.Language.codePush.appUpToDate);
      if (isAsked) setRelease((shown) => shown ?? found);
      else setWaiting(found);
    } catch {
      showMessage(CurrentLanguage.Language.common.alert.somethingWentWrong);
    }
  };

  const latest = useLatest(checkForCodePushUpdate);
  useEffect(() => {
    // Each link to the app and each change of language opens a new home.
    if (!isUpdatePutOff.get()) void latest.current(false);
    let last = appState.current();
    return appState.subscribe((state) => {
      if (state === 'active' && last !== 'active') void latest.current(false);
      last = state;
    });
  }, []);

  // An update restarts the app, which would end a quiz, a payment or a live event.
  useEffect(() => {
    if (!waiting) return;
    const offerAtHome = () => {
      if (!isHomeInFront() || isEventRunning.get()) return;
      setWaiting(null);
      setRelease((shown) => shown ?? waiting);
    };
    offerAtHome();
    const ends = [frontScreen.subscribe(offerAtHome), isEventRunning.subscribe(offerAtHome)];
    return () => {
      for (const end of ends) end();
    };
  }, [waiting]);

  const closeUpdate = () => {
    setRelease(null);
    setWaiting(null);
  };
  return { release, checkForCodePushUpdate, closeUpdate };
}
