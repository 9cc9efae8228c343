import { useEffect, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { mayRecord } from '../../core/permissions/PermissionsHelper';
import { showFailure } from '../../core/showFailure';
import { speech } from '../../platform/speech';

/** Whether the device supports speech recognition, so that a microphone button can be shown. */
export function useMicrophone(isWanted = true): boolean {
  const [isAvailable, setAvailable] = useState(false);
  useEffect(() => {
    let isMounted = true;
    if (isWanted) {
      speech.isAvailable().then(
        (isSo) => isMounted && setAvailable(isSo),
        () => undefined,
      );
    }
    return () => {
      isMounted = false;
    };
  }, [isWanted]);
  return isWanted && isAvailable;
}

/** Whether speech may be recorded. If not, the user is told why. */
export async function askForMicrophone(): Promise<boolean> {
  if (await mayRecord()) return true;
  showFailure(CurrentLanguage.Language.explore.alert.needPermissionForRecordAudio);
  return false;
}
