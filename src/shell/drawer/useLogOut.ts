import { useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useAppEvent } from '../../core/events/useAppEvent';
import type { Navigation } from '../../core/Navigation';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { proceedLogout } from '../session/proceedLogout';

/** Logs the person out, on a press or on the event "user:logout", and leads to the login screen. */
export function useLogOut(rootNavigation: Navigation) {
  const dispatch = useDispatch();
  const [isLoggingOut, setIsLoggingOut] = useState(false);
  const isRunning = useRef(false);

  const leave = async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    setIsLoggingOut(true);
    if (await proceedLogout(rootNavigation, dispatch)) return;
    isRunning.current = false;
    setIsLoggingOut(false);
  };
  // The menu, which shows that a logout is running, may be closed.
  useAppEvent('user:logout', () => void noticeIfSlow(leave()));

  return { isLoggingOut, leave };
}
