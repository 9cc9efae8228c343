import { buildSettings } from '../platform/buildSettings';

/** The kind of control, as automation ids name it. */
export const ComponentType = {
  ICON: 'icon',
  IMAGE: 'image',
  TEXT_INPUT: 'text_input',
  TEXT: 'text',
  BUTTON: 'button',
  TOUCHABLE: 'touchable',
  LIST: 'list',
  BANNER_WIDGET: 'banner-widget',
  LEARNING_DASHBOARD_WIDGET: 'learning-dashboard-widget',
  JOURNEY_WIDGET: 'journey-widget',
  CERTIFICATES_WIDGET: 'certificates-widget',
  CONTENT_COLLECTION_WIDGET: 'content-collection-widget',
  MY_REPORTEES_WIDGET: 'my-reportees-widget',
  MY_TODO_WIDGET: 'my-todo-widget',
  PEOPLE_EVALUATION_WIDGET: 'people-evaluation-widget',
  PROGRAM_WIDGET: 'program-widget',
  RECOMMENDATION_MODULES_WIDGET: 'recommendation-widget',
  SKILL_WIDGET: 'skill-widget',
  CUSTOM_MODULES_WIDGET: 'custom-modules-widget',
  CONTINUE_LEARNING_WIDGET: 'continue-learning-widget',
  TEAMS_WIDGET: 'teams-widget',
  TRENDING_MODULES_WIDGET: 'trending-modules-widget',
  LIVE_NOW_WIDGET: 'live-now-widget',
  LEARNING_PARTNERS_WIDGET: 'learning-partners-widget',
  MY_SKILLS: 'my-skills',
  CREATOR_GENERATOR_WIDGET: 'creator-generator-widget',
} as const;
export type ComponentType = (typeof ComponentType)[keyof typeof ComponentType];

export const FeatureType = {
  LOGIN: 'login',
  DASHBOARD: 'dashboard',
  BUZZ: 'buzz',
  TEAMS: 'teams',
  LEADERBOARD: 'leaderboard',
  CHAT: 'chat',
  NOTIFICATION: 'notification',
  JOURNEY: 'journey',
} as const;

export const PageName = {
  LOGIN_VIEW: 'login-view',
  TERMS_AND_CONDITIONS: 'terms-and-conditions',
  DRAWER_HOME_ITEM: 'drawer-home-item',
  HOME_VIEW: 'home-screen',
} as const;

export const TestAutomationHelper = {
  enableAccessibilityTesting: false,
  enableAccessibilityForTouchable: true,
  keys: { login: { username: 'username', password: 'password' } },
} as const;

/** Makes the automation id of a control on a page from the control's number and kind. */
export type GenerateAutomationId = (uniqueId: string, kind: string) => string | undefined;

/** What a control on an automated page takes; everything built on `Touchable` or `AppText` accepts it. */
export interface AutomationProps {
  uniqueId?: string;
  generateAutomationId?: GenerateAutomationId;
}

interface IdGenerator {
  (feature: string, page: string, uniqueId: string, kind: string): string;
  (feature: string, page: string, uniqueId: string): (kind: string) => string;
  (feature: string, page: string): PageIdGenerator;
  (feature: string): (page: string) => PageIdGenerator;
}

interface PageIdGenerator {
  (uniqueId: string, kind: string): string;
  (uniqueId: string): (kind: string) => string;
}

const collect =
  (given: string[]) =>
  (...more: string[]): any => {
    const all = [...given, ...more];
    return all.length < 4 ? collect(all) : all.slice(0, 4).join('-');
  };

/**
 * Joins feature, page, control number and kind into an id. They can be given over several calls; the fourth
 * value completes the id.
 */
export const automationIdGenerator: IdGenerator = collect([]);

/** `automationIdGenerator` under the name of a hook, for use inside components. */
export const useAutomationIdGenerator = automationIdGenerator;

/**
 * Test tools find a control by its id, screen readers read its label aloud. For tools that only see labels,
 * the build setting AUTOMATION_LABELS puts the id there.
 */
export function automationProps(id: string | undefined, testID?: string, accessibilityLabel?: string) {
  const isLabel = buildSettings.AUTOMATION_LABELS === 'true' && Boolean(id);
  return {
    testID: testID || id || undefined,
    accessibilityLabel: (isLabel ? id : accessibilityLabel) || undefined,
  };
}
