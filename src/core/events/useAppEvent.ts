import { useEffect, useRef } from 'react';
import { AppEvents } from './AppEvents';

/** Hears an event for as long as the component is mounted, always with its newest handler. */
export function useAppEvent(name: string, handler: (...data: any[]) => void) {
  const newest = useRef(handler);
  useEffect(() => {
    newest.current = handler;
  });
  useEffect(() => {
    const listen = (...data: any[]) => newest.current(...data);
    AppEvents.bind(name, listen);
    return () => AppEvents.unbind(name, listen);
  }, [name]);
}
