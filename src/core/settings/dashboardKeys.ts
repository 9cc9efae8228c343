import { editionValues } from '../editions/editionValues';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { readRecords, readText } from '../lib/readValues';
import { configurationSwitches } from './configurationSwitches';
import { currentEntitlements } from './currentEntitlements';
import { DashboardWidgetKeys as Keys } from './DashboardWidgetKeys';
import { derivedSwitches } from './derivedSwitches';
import { settingsReader } from './settingsReader';

export interface DashboardWidgetEntry {
  enabled: boolean;
  title?: string;
  locale?: { title?: Record<string, string> };
  /** User-defined field id → the values for which the widget shows. */
  udfAssociations?: Record<string, unknown[]>;
  order?: number;
  customTodoSkills?: number[];
  /** For the programs widget: whether it shows scores, and its order. */
  showProgramScore?: boolean;
  sortOrder?: string;
}

/** Widget settings by key, in the order on the screen, together with the title of the dashboard itself. */
type DashboardConfig = { title?: string; showTitle?: boolean } & Record<string, any>;

const entry = (enabled = true, title = ''): DashboardWidgetEntry => ({ enabled, title });

const isEntry = (value: unknown): value is DashboardWidgetEntry =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function defaultConfig(): DashboardConfig {
  const { drawer, myReportees, peopleEvaluation } = CurrentLanguage.Language;
  const frame = { title: drawer.yourLearningDashboard, showTitle: true };
  if (!editionValues.isDevMode) {
    return {
      ...frame,
      [Keys.LEARNING_PROGRESS]: entry(),
      [Keys.LIVE_NOW]: entry(),
      [Keys.TODO]: entry(),
      [Keys.SKILLS]: entry(),
      [Keys.RECOMMENDED_MODULES]: entry(false),
      [Keys.TRENDING_MODULES]: entry(false),
      [Keys.COMPLETED_MODULES]: entry(),
      [Keys.MY_TEAMS]: entry(),
    };
  }
  return {
    ...frame,
    [Keys.BANNER]: entry(),
    [Keys.LEARNING_PROGRESS]: entry(),
    [Keys.MY_REPORTEES]: entry(true, myReportees.title),
    [Keys.PEOPLE_EVALUATIONS]: entry(true, peopleEvaluation.title),
    [Keys.JOURNEY]: entry(),
    [Keys.MY_CERTIFICATES]: entry(),
    [Keys.PROGRAM]: entry(),
    [Keys.LIVE_NOW]: entry(),
    [Keys.TODO]: entry(),
    [Keys.SKILLS]: entry(),
    [Keys.RECOMMENDED_MODULES]: entry(),
    [Keys.TRENDING_MODULES]: entry(),
    [Keys.COMPLETED_MODULES]: entry(),
    [Keys.MY_TEAMS]: entry(),
    [Keys.LEARNING_PARTNERS]: entry(),
    [Keys.GLITRUN_LEARNING]: entry(),
  };
}

type TitleTerm = 'skillsFull' | 'programs' | 'modules' | 'liveModule';

const titleTerms: Record<string, TitleTerm | undefined> = {
  [Keys.SKILLS]: 'skillsFull',
  [Keys.PROGRAM]: 'programs',
  [Keys.TODO]: 'modules',
  [Keys.RECOMMENDED_MODULES]: 'modules',
  [Keys.CONTINUE_LEARNING]: 'modules',
  [Keys.TRENDING_MODULES]: 'modules',
  [Keys.LIVE_NOW]: 'liveModule',
};

/** Puts the organisation's own word into a title such as "My ${terms.modules}". */
function fillTitle(key: string, widget: DashboardWidgetEntry): DashboardWidgetEntry {
  const term = titleTerms[key];
  if (!term || !widget.enabled || !readText(widget.title)) return widget;
  if (key === Keys.TRENDING_MODULES && !derivedSwitches.isTrendingModulesAvailable()) return widget;
  const word = CurrentLanguage.stringTemplateParser(CurrentLanguage.Language.terms[term]);
  return { ...widget, title: readText(widget.title).replace(`\${terms.${term}}`, () => word) };
}

function isJourneyEnabled(): boolean {
  return settingsReader.isApplicationConfigurationApplicable({
    configuration: settingsReader.webEntitlements,
    key: 'enableJourney',
  });
}

function arrange(stored: Record<string, any>): DashboardConfig {
  const widgets: Record<string, any> = { ...stored };
  const keys = Object.keys(stored);
  const put = (key: string, at: number, defaults: DashboardWidgetEntry) => {
    if (!keys.includes(key)) keys.splice(at, 0, key);
    if (!(key in stored) || isEntry(stored[key])) widgets[key] = { ...defaults, ...stored[key] };
  };

  if (isJourneyEnabled() && !(Keys.JOURNEY in stored)) {
    put(Keys.JOURNEY, keys.indexOf(Keys.LEARNING_PROGRESS) + 1, entry());
  }
  if (configurationSwitches.isArtifactModuleConfigEnable) {
    put(Keys.CONTINUE_LEARNING, keys.length, entry());
  }
  if (readRecords(configurationSwitches.landingPageBanners).length > 0) {
    put(Keys.BANNER, 0, { ...entry(), order: 0 });
    keys.unshift(...keys.splice(keys.indexOf(Keys.BANNER), 1));
  }
  put(Keys.LAST_EMPTY_WIDGET, keys.length, entry());
  widgets[Keys.LAST_EMPTY_WIDGET] = entry();

  return Object.fromEntries(
    keys.map((key) => [key, isEntry(widgets[key]) ? fillTitle(key, widgets[key]) : widgets[key]]),
  );
}

export const dashboardKeys = {
  get dashboardConfig(): DashboardConfig {
    const stored = settingsReader.appEntitlements?.dashboardConfig;
    return isEntry(stored) ? arrange(stored) : defaultConfig();
  },

  getProgramDetail: (): DashboardWidgetEntry | null =>
    currentEntitlements()?.dashboardConfig?.[Keys.PROGRAM] || null,

  getRecommendedDefaultCategory: (): number | null =>
    currentEntitlements()?.dashboardConfig?.[Keys.RECOMMENDED_MODULES]?.defaultCategory || null,

  get shouldExcludeNonKorvalSkillsFromMySkills(): boolean {
    return settingsReader.isApplicationConfigurationApplicable({
      configuration: dashboardKeys.dashboardConfig,
      key: 'mySkills.excludeNonKorvalSkills',
    });
  },
};
