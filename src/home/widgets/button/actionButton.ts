import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readList, readRecord, readText } from '../../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { ActionConfig } from '../../dashboard/handleActionConfigPress';

/** The configuration of the organisation's floating button. "text-fr" is its label in French. */
interface ButtonConfig extends ActionConfig {
  applicableContexts?: number[] | null;
  text?: string;
  icon?: string;
  color?: string;
  textColor?: string;
  [label: `text-${string}`]: string | undefined;
}

/** The look and action of the dashboard's button for this user; null when there is none for them. */
export function readActionButton() {
  if (!ApplicationSettingsHelper.isCustomDashboardButtonEnabled) return null;
  const config: ButtonConfig = readRecord(ApplicationSettingsHelper.customDashboardButtonConfig);
  const contexts = readList(config.applicableContexts);
  const own: number[] = AppHelper.getAppUser()?.allowedContexts ?? [];
  if (contexts.length > 0 && !contexts.some((context) => own.includes(context))) return null;
  return {
    config,
    text: readText(config[`text-${CurrentLanguage.languageKey}`]) || readText(config.text),
    icon: readText(config.icon) || undefined,
    color: readText(config.color) || undefined,
    textColor: readText(config.textColor) || undefined,
  };
}
