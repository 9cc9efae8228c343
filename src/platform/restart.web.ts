import { restoreLaunchUrl } from './links.web';

export async function restart(_reason?: string): Promise<void> {
  restoreLaunchUrl();
  window.location.reload();
}
