import { type ComponentType, useEffect, useRef, useState } from 'react';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { type SnackbarNotice, showSnackbar } from '../core/notices';
import { session } from '../core/session/session';
import { SNACKBAR_DURATION } from '../core/theme/constants';
import { logFailure } from '../models/logFailure';
import { Snackbar } from '../ui/dialogs/Snackbar';
import { preload } from '../ui/pictures/useLoaded';
import { findCodeRemedy } from './findCodeRemedy';
import type { Load } from './registry';

/**
 * The component of a box or overlay that a press or an event opens, once its code has loaded. If that fails, a
 * notice says so, with a button that may help. Each new `trigger` tries again, too; nothing loads without one.
 */
export function useCodeOnDemand<Props>(
  load: Load<Props> | undefined,
  trigger: unknown,
  duration: SnackbarNotice['duration'] = SNACKBAR_DURATION,
): ComponentType<Props> | undefined {
  const [component, setComponent] = useState<ComponentType<Props>>();
  const [attempt, setAttempt] = useState(0);
  const hasFailed = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each trigger and each attempt
  useEffect(() => {
    if (!load || !trigger || component) return;
    let isWanted = true;
    let shownText = '';
    const reportFailure = async (failure: unknown) => {
      if (!isWanted) return;
      logFailure('App code', failure);
      const hasRetried = hasFailed.current;
      hasFailed.current = true;
      const { text, title, onPress } = await findCodeRemedy(hasRetried, () => setAttempt(attempt + 1));
      if (!isWanted) return;
      shownText = session.getOnlineStatus() ? text : CurrentLanguage.Language.common.alert.offlineAlert;
      showSnackbar({
        text: shownText,
        duration,
        action: { text: title, onPress },
      });
    };
    preload(load).then((loaded) => isWanted && setComponent(() => loaded), reportFailure);
    return () => {
      isWanted = false;
      if (shownText) Snackbar.withdraw(shownText);
    };
  }, [load, trigger, attempt]);
  return component;
}
