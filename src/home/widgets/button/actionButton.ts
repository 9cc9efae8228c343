import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { ActionConfig } from '../../dashboard/handleActionConfigPress';

/** The organisation's floating button. "text-fr" is its label in French. */
interface ButtonConfig extends ActionConfig {
  applicableContexts?: number[] | null;
  text?: string;
  icon?: string;
  color?: string;
  textColor?: string;
  [field: string]: any;
}

/** What the button looks like for this person and what it does; null when there is none for them. */
export function readActionButton() {
  if (!ApplicationSettingsHelper.isCustomDashboardButtonEnabled) return null;
  const config: ButtonConfig = ApplicationSettingsHelper.customDashboardButtonConfig ?? {};
  const contexts = config.applicableContexts ?? [];
  const own: number[] = AppHelper.getAppUser()?.allowedContexts ?? [];
  if (contexts.length > 0 && !contexts.some((context) => own.includes(context))) return null;
  return {
    config,
    text: config[`text-${CurrentLanguage.languageKey}`] || config.text || '',
    icon: config.icon,
    color: config.color,
    textColor: config.textColor,
  };
}
