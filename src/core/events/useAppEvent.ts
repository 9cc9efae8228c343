import { useEffect, useRef } from 'react';
import { AppEvents } from './AppEvents';
import type { EventName, Events } from './events';

/** Listens to an event while the component is mounted, always with the handler of its latest render. */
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
