import { withoutWarning } from './leaveWarning.web';
import { restoreLaunchUrl } from './links.web';

export async function restart(_reason?: string): Promise<void> {
  restoreLaunchUrl();
  withoutWarning(() => window.location.reload());
}

/** A server that answers, but not with this page's scripts, has another version by now. */
export async function canBringCode() {
  try {
    const options: RequestInit = { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(5000) };
    return (await fetch(window.location.href, options)).ok;
  } catch {
    return false;
  }
}
