import { LanguageKey } from '../../core/languages/LanguageOptions';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { layoutDirection } from '../../platform/layoutDirection';

const RESTART_LIMIT = 5000;

/**
 * Phones in Arabic or Hebrew lay out a new app from the right, although its texts are still in English. Only
 * a restart changes that: better now than while people type.
 */
export async function settleDirection(): Promise<void> {
  if (!layoutDirection.isRTL()) return;
  if ((await StorageHelper.getItemOrNull(StorageHelper.keys.keyLanguage)) === LanguageKey.ARABIC) return;
  const { LocalesHelper } = await import('../../core/languages/LocalesHelper');
  LocalesHelper.checkRTL();
  // Wait for the restart: what runs until then could use up the link that opened the app.
  if (LocalesHelper.isRTLRestartInProgress) await new Promise((go) => setTimeout(go, RESTART_LIMIT));
}
