import { parseJson } from '../lib/parseJson';
import { ApplicationSettingId } from './ids';
import { settingText } from './settingText';

let last = { text: '', entitlements: undefined as Record<string, any> | undefined };

/**
 * The organisation's app entitlements from the current user's settings, parsed again only when their text has
 * changed. Undefined without a user or entitlements.
 */
export function currentEntitlements(): Record<string, any> | undefined {
  const text = settingText(ApplicationSettingId.CLIENT_ENTITLEMENTS);
  if (text !== last.text) last = { text, entitlements: parseJson(text)?.appEntitlements ?? undefined };
  return last.entitlements;
}
