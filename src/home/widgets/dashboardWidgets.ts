import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readText } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys as Keys } from '../../core/settings/DashboardWidgetKeys';
import type { DashboardWidgetEntry } from '../../core/settings/dashboardKeys';
import { registry, type WidgetRow } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { DashboardItem } from '../dashboard/DashboardCollapsibleView';
import { WidgetLogNames } from '../dashboard/WidgetLogNames';
import { widgetRules } from './widgetRules';

/**
 * The widget for a key. All module lists that the organisation defines share one widget: their keys begin
 * alike, but end differently.
 */
export const findWidget = (key: string): WidgetRow | undefined =>
  registry.widgets()[key.startsWith(Keys.CUSTOM_MODULES) ? Keys.CUSTOM_MODULES : key];

/**
 * Whether the user has an accepted value in each of these profile fields. Null among the values accepts users
 * without one.
 */
function isWidgetEnabledForUserBasedOnUdf(associations: Record<string, unknown[]>): boolean {
  const fields: Record<string, unknown> = AppHelper.getAppUser()?.getUserUdfAssociation?.() ?? {};
  return Object.entries(associations).every(([fieldId, accepted]) =>
    [accepted ?? []].flat().includes(fields[fieldId] ?? null),
  );
}

const isEntry = (value: unknown): value is DashboardWidgetEntry =>
  typeof value === 'object' && value !== null && (value as DashboardWidgetEntry).enabled === true;

function isShown(key: string, entry: DashboardWidgetEntry): boolean {
  const isAvailable = widgetRules[key]?.isAvailable;
  return (
    findWidget(key) !== undefined &&
    isWidgetEnabledForUserBasedOnUdf(entry.udfAssociations ?? {}) &&
    (!isAvailable || Boolean(isAvailable()))
  );
}

/**
 * The widgets that the organisation's dashboard shows to this user, in order, with titles in the current
 * language.
 */
export function getDashboardWidgets(): DashboardItem[] {
  const config = ApplicationSettingsHelper.dashboardConfig;
  const items: DashboardItem[] = Object.entries(config).flatMap(([key, entry]): DashboardItem[] => {
    if (key === Keys.LAST_EMPTY_WIDGET) return [{ key }];
    if (!isEntry(entry) || !isShown(key, entry)) return [];
    const logName = WidgetLogNames[key] ?? key;
    const { locale } = entry;
    const titles = [widgetRules[key]?.title?.(), locale?.title?.[CurrentLanguage.languageKey], entry.title];
    const title = titles.find((one) => typeof one === 'string');
    const logInfo = { module: 'LANDING PAGE', logSender: logName, logText: `${logName} Loaded` };
    return [{ ...entry, key, title, logInfo }];
  });

  const todo = items.find(({ key }) => key === Keys.TODO);
  if (todo) todo.hasCustomTodo = Keys.CUSTOM_TODO in config;
  const progress = items.find(({ key }) => key === Keys.LEARNING_PROGRESS);
  if (progress) {
    progress.title ??= readText(config.title) || undefined;
    // The progress ring opens the to-do list as a screen of its own.
    progress.todo = {
      ...todo,
      key: MaxedSingleWidgetViewKeys.TODO,
      title: fillTerms(CurrentLanguage.Language.drawer.moduleTitle),
    };
  }
  return items.every(({ key }) => key === Keys.LAST_EMPTY_WIDGET) ? [] : items;
}
