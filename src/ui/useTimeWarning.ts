import { useEffect, useEffectEvent } from 'react';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { Utilities } from '../core/utilities/Utilities';
import { announce } from '../platform/announce';

/** Makes screen readers say once how much time is left when it becomes short. Others see it by the colour. */
export function useTimeWarning(isShort: boolean, remaining: number) {
  const warn = useEffectEvent(() => {
    const { countdownTime } = CurrentLanguage.Language.activity.quiz;
    if (remaining > 0) announce(`${countdownTime}: ${Utilities.formatToTimeString(remaining)}`);
  });
  useEffect(() => {
    if (isShort) warn();
  }, [isShort]);
}
