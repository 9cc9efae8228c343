import { useEffect, useState } from 'react';
import { canBringCode, restart } from '../platform/restart';
import { askBeforeRestart } from '../ui/useLeaveConfirmation';

/**
 * What the retry button does once code of the app could not be loaded. If a second try fails although the
 * server answers, a new version has replaced the files, and only a restart of the app helps. The user decides
 * about it, since it would lose what somebody is writing.
 */
export function useCodeRetry(hasRetried: boolean, retry: () => void): () => void {
  const [canRestartHelp, setCanRestartHelp] = useState(false);
  useEffect(() => {
    if (hasRetried) void canBringCode().then(setCanRestartHelp);
  }, [hasRetried]);
  return canRestartHelp ? () => askBeforeRestart(() => void restart()) : retry;
}
