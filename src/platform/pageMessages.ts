import { buildSettings } from './buildSettings';

/** A build for others obeys neither its address line nor other pages: whoever sends a link would steer it. */
export const takesOrders = () => buildSettings.ALLOW_RUN_SETTINGS === 'true';

/** What the address line of a browser tells the app to start with, or null. */
export const launchOrder = (name: 'link' | 'push'): string | null =>
  takesOrders() ? new URLSearchParams(window.location.search).get(name) : null;

/**
 * In a browser, development pages and tests stand in for services that only phones have: they post
 * { type, … } to the app's window. Pages of other origins are not heard. On phones nothing is ever posted.
 */
export function onPageMessage<Message extends { type: string }>(
  type: Message['type'],
  listener: (message: Message) => void,
): () => void {
  if (typeof window === 'undefined' || typeof window.addEventListener !== 'function') return () => undefined;
  const hear = ({ origin, data }: MessageEvent) => {
    if (origin !== window.location.origin || data?.type !== type || !takesOrders()) return;
    listener(data as Message);
  };
  window.addEventListener('message', hear);
  return () => window.removeEventListener('message', hear);
}
