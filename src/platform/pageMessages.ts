import { buildSettings } from './buildSettings';

/**
 * Whether the address bar and other pages may control the app. Never in a build for users: anyone who sends
 * them a link could do so.
 */
export const isScriptable = () => buildSettings.ALLOW_RUN_SETTINGS === 'true';

/** The link or push message in the browser's address bar that the app should start with, or null. */
export const launchParam = (name: 'link' | 'push'): string | null =>
  isScriptable() ? new URLSearchParams(window.location.search).get(name) : null;

/**
 * In a browser, development pages and tests stand in for services that only phones have: they post { type, …
 * } to the app's window. Messages from other origins are ignored. On phones nothing is ever posted.
 */
export function onPageMessage<Message extends { type: string }>(
  type: Message['type'],
  listener: (message: Message) => void,
): () => void {
  if (typeof window === 'undefined' || typeof window.addEventListener !== 'function') return () => undefined;
  const handleMessage = ({ origin, data }: MessageEvent) => {
    if (origin !== window.location.origin || data?.type !== type || !isScriptable()) return;
    listener(data as Message);
  };
  window.addEventListener('message', handleMessage);
  return () => window.removeEventListener('message', handleMessage);
}
