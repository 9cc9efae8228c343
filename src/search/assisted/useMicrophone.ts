import { useEffect, useState } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { PermissionsStates, requestAudioPermission } from '../../core/permissions/PermissionsHelper';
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

/** Asks for permission to record, except on iOS, which asks by itself. */
export async function askForMicrophone(): Promise<boolean> {
  if (PlatformHelper.isiOS()) return true;
  const answer = await requestAudioPermission().catch(() => PermissionsStates.DENIED);
  if (answer !== PermissionsStates.DENIED && answer !== PermissionsStates.NEVER_ASK_AGAIN) return true;
  showFailure(CurrentLanguage.Language.explore.alert.needPermissionForRecordAudio);
  return false;
}
