import { useEffect, useRef } from 'react';
import { session } from '../../core/session/session';
import { useInView } from '../../media/useInView';
import { useLoadAgainOnFocus } from '../../media/useLoadAgainOnFocus';
import { appState } from '../../platform/appState';
import { useLoad } from '../../ui/lists/useLoad';
import { type LiveCode, OJTAPIHelper } from '../OJTAPIHelper';

const PAUSE = 5000;

/**
 * The code that the learner tells the evaluator: one begins a training, another ends it while this is open. With each
 * change of it the training has gone on.
 */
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
        // What is shown stays, and nobody is told again and again.
        if (held.current === undefined) throw failure;
      }
      return held.current;
    },
    isEnabled,
  });
  const { refresh } = code;
  useLoadAgainOnFocus(refresh, isEnabled);

  useEffect(() => {
    if (!isEnabled || !isInView) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    // The next one waits for the last, however slow the connection is.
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
