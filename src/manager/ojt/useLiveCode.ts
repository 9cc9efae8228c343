import { useEffect, useRef } from 'react';
import { session } from '../../core/session/session';
import { appState } from '../../platform/appState';
import { useLoad } from '../../ui/lists/useLoad';
import { useReloadOnFocus } from '../../ui/lists/useReloadOnFocus';
import { useInView } from '../../ui/useInView';
import { type LiveCode, OJTAPIHelper } from '../OJTAPIHelper';

const PAUSE = 5000;

/** The learner's code, kept up to date. A change means that the training has begun or ended. */
export function useLiveCode(isEnabled: boolean, onChange?: () => unknown) {
  const held = useRef<LiveCode | null>(undefined);
  const isInView = useInView();
  const code = useLoad({
    key: ['ojtCode'],
    load: async () => {
      const before = held.current;
      try {
        held.current = await OJTAPIHelper.getVerificationCodes();
        if (before !== undefined && before?.otp !== held.current?.otp) onChange?.();
      } catch (failure) {
        // Keep the last code, and don't report the same failure every few seconds.
        if (held.current === undefined) throw failure;
      }
      return held.current;
    },
    isEnabled,
  });
  const { refresh } = code;
  useReloadOnFocus(refresh);

  useEffect(() => {
    if (!isEnabled || !isInView) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    // Wait after each reply, so that requests don't pile up on a slow connection.
    const wait = () => {
      timer = setTimeout(async () => {
        if (session.getOnlineStatus() && appState.current() === 'active') await refresh();
        if (timer) wait();
      }, PAUSE);
    };
    wait();
    return () => {
      clearTimeout(timer);
      timer = undefined;
    };
  }, [isEnabled, isInView, refresh]);
  return code;
}
