import { useEffect, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { appState } from '../../platform/appState';
import { type Release, updates } from '../../platform/updates';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { useLatest } from '../../ui/useLatest';
import { isUpdatePutOff } from '../updates/isUpdatePutOff';

/**
 * Looks for a newer release when the home opens, when the app comes back to the front, and when somebody asks for it.
 */
export function useUpdateCheck() {
  const [release, setRelease] = useState<Release | null>(null);

  const checkForCodePushUpdate = async (canAlert = true) => {
    const showMessage = (message: string) =>
      canAlert && AppAlert.show({ title: CurrentLanguage.Language.codePush.update, message });
    // An offer covers the menu, so at a press none is open: one whose download has failed only hides.
    if (canAlert) setRelease(null);
    try {
      const found = await updates.check(AppHelper.getCodePushDeploymentKey());
      if (found) setRelease((shown) => shown ?? found);
      else showMessage(CurrentLanguage.Language.codePush.appUpToDate);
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
      if (last !== 'active' && state === 'active') void latest.current(false);
      last = state;
    });
  }, []);

  return { release, checkForCodePushUpdate, closeUpdate: () => setRelease(null) };
}
