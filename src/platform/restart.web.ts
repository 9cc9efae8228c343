import { withoutWarning } from './leaveWarning.web';
import { restoreLaunchUrl } from './links.web';

export async function restart(_reason?: string): Promise<void> {
  restoreLaunchUrl();
  withoutWarning(() => window.location.reload());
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
