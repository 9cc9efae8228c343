import { useEffect, useRef } from 'react';
import { AppEvents } from './AppEvents';
import type { EventName, Events } from './events';

/** Hears an event for as long as the component is mounted, always with its newest handler. */
export function useAppEvent<Name extends EventName>(name: Name, handler: (...data: Events[Name]) => void) {
  const newest = useRef(handler);
  useEffect(() => {
    newest.current = handler;
  });
  useEffect(() => {
    const listen = (...data: Events[Name]) => newest.current(...data);
    AppEvents.bind(name, listen);
    return () => AppEvents.unbind(name, listen);
  }, [name]);
}
