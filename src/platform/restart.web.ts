import { withoutWarning } from './leaveWarning.web';
import { restoreLaunchUrl } from './links.web';

export async function restart(_reason?: string): Promise<void> {
  restoreLaunchUrl();
  withoutWarning(() => window.location.reload());
}

const firstScript = (page: Document) =>
  page.querySelector('script[type=module][src]')?.getAttribute('src') ?? '';

/** Whether the server has a newer version of the app than the open one: its page names another script. */
export async function hasNewVersion() {
  try {
    const options: RequestInit = { cache: 'no-store', signal: AbortSignal.timeout(5000) };
    const reply = await fetch(window.location.href, options);
    const script = firstScript(new DOMParser().parseFromString(await reply.text(), 'text/html'));
    return reply.ok && script !== '' && script !== firstScript(document);
  } catch {
    return false;
  }
}

/** If the server answers, but a script failed to load, a restart brings a newer version of the app. */
export async function canBringCode() {
  try {
    const options: RequestInit = { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(5000) };
    return (await fetch(window.location.href, options)).ok;
  } catch {
    return false;
  }
}
