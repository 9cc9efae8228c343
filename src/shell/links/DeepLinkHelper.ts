import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { type HomeTarget, openHome } from '../home/openHome';
import { RouteNames } from '../RouteNames';
import { startSessionServices } from '../session/sessionServices';
import { MaxedSingleWidgetViewKeys } from '../widgets/MaxedSingleWidgetViewKeys';
import type { DeepLinkParams } from './DeepLinkParams';
import { getDeepLinkParamsFromUrl } from './getDeepLinkParamsFromUrl';

const text = CurrentLanguage.stringTemplateParser;

function getTodoListParams(): Record<string, unknown> | undefined {
  const entry = ApplicationSettingsHelper.dashboardConfig[DashboardWidgetKeys.TODO];
  if (!entry) return undefined;
  return {
    key: MaxedSingleWidgetViewKeys.TODO,
    title: text(entry.locale?.title?.[CurrentLanguage.languageKey] ?? entry.title),
    customtodo: false,
    customTodoSkills: entry.customTodoSkills,
    hasCustomTodo: false,
    canShowHeaderLeft: !PlatformHelper.isAndroid(),
  };
}

function moduleTarget(params: DeepLinkParams): HomeTarget | undefined {
  const { moduleId, moduleType, categoryId, viewSource } = params;
  const { LIVE, SELFPACED, ARTIFACT } = ModuleTypes;
  if (moduleType === LIVE || moduleType === SELFPACED) {
    return {
      screen: RouteNames.MODULE_DETAILS_VIEW,
      params: {
        moduleData: { moduleId, moduleType, moduleName: '', moocPartnerId: '' },
        isFromNotification: true,
      },
      isAfterHome: moduleType === LIVE,
    };
  }
  if (moduleType === ARTIFACT) {
    return { screen: RouteNames.ARTIFACT_VIEW, params: { artifact: { categoryId, viewSource, moduleId } } };
  }
  return undefined;
}

/** The screen for each kind of link, checked in this order: the first row whose parameter is set counts. */
const rows: [marker: keyof DeepLinkParams, target: (params: DeepLinkParams) => HomeTarget | null][] = [
  [
    'recommendedViewAll',
    (): HomeTarget => ({
      screen: RouteNames.MAXED_SINGLE_WIDGET_VIEW,
      params: {
        key: MaxedSingleWidgetViewKeys.RECOMMENDED_MODULES,
        title: text(CurrentLanguage.Language.module.recommendedModulesTitle),
        isFromNotification: true,
        showBackButton: true,
      },
    }),
  ],
  [
    'isCoaching',
    (): HomeTarget => ({ screen: RouteNames.MY_REPORTEES_VIEW, params: { showBackButton: true } }),
  ],
  ['isSkillWheel', () => null],
  [
    'canNavigateToModuleDetailsView',
    ({ categoryId, viewSource, moduleId }): HomeTarget => ({
      screen: RouteNames.MODULE_DETAILS_VIEW,
      params: { moduleData: { categoryId, viewSource, moduleId }, isFromNotification: true },
      isAfterHome: true,
    }),
  ],
  ['myPeopleAnalytics', (): HomeTarget => ({ screen: RouteNames.MY_PEOPLE_ANALYTICS_VIEW })],
  [
    'skillId',
    ({ skillId }): HomeTarget => ({
      screen: RouteNames.SKILL_SCREEN_VIEW,
      params: { skillId, isFromNotification: true },
    }),
  ],
  [
    'providerSessionId',
    ({ providerSessionId }): HomeTarget => ({
      screen: RouteNames.JOIN_SESSION_ROUTE_VIEW,
      params: { providerSessionId },
      isAfterHome: true,
    }),
  ],
  ['journeyId', ({ journeyId }): HomeTarget => ({ screen: RouteNames.JOURNEY_VIEW, params: { journeyId } })],
  [
    'buzzId',
    ({ buzzId, programId, contextId }): HomeTarget => ({
      screen: RouteNames.BUZZ_VIEW,
      params: { buzzDetails: { buzzPostId: buzzId, programId, contextId } },
    }),
  ],
  [
    'isCareerAdvancement',
    (): HomeTarget => ({
      screen: RouteNames.VIEW_FEATURE_NOT_SUPPORTED,
      params: {
        title: CurrentLanguage.Language.mySkills.viewNotSupported,
        description: CurrentLanguage.Language.mySkills.viewNotSupportedDescription,
        image: SvgAssets.notSupported,
      },
      isAfterHome: true,
    }),
  ],
  [
    'isTodoListLanding',
    (): HomeTarget => ({
      screen: RouteNames.MAXED_SINGLE_WIDGET_VIEW,
      params: getTodoListParams(),
      isAfterHome: true,
    }),
  ],
  [
    'isJourneyListLanding',
    (): HomeTarget => ({
      screen: RouteNames.JOURNEY_WIDGET_VIEW,
      params: { isJourneyListLanding: true },
      isAfterHome: true,
    }),
  ],
  [
    'isContentCollectionListLanding',
    (): HomeTarget => ({
      screen: RouteNames.MAXED_SINGLE_WIDGET_VIEW,
      params: {
        key: MaxedSingleWidgetViewKeys.CONTENT_COLLECTION,
        title: text(CurrentLanguage.Language.contentCollection.title),
      },
      isAfterHome: true,
    }),
  ],
  [
    'isContentCollection',
    ({ collectionId }): HomeTarget => ({
      screen: RouteNames.CONTENT_COLLECTION_DETAIL,
      params: { collectionId, title: text(CurrentLanguage.Language.contentCollection.title) },
      isAfterHome: true,
    }),
  ],
  [
    'isForms',
    ({ formData }): HomeTarget | null =>
      AppHelper.isExternalTrainingEnabled()
        ? {
            screen: RouteNames.FLE_WEB_EXTERNAL_PAGE_VIEW,
            params: { formData, isFromDeepLinking: true },
            isAfterHome: true,
          }
        : null,
  ],
];

function logAdoption({ identifier, viewSource, entityId, region, redirectUrl }: DeepLinkParams) {
  const { userId, dbPointer } = AppHelper.getAppUser() ?? {};
  const event = { identifier, viewSource, nudgeId: entityId, region, redirectUrl, userId, dbPointer };
  void import('../notifications/PushNotificationsHelper').then(({ PushNotificationsHelper }) => {
    if (PlatformHelper.isiOS()) PushNotificationsHelper.logAdoptionLogger(event, 'click');
    PushNotificationsHelper.logAdoptionLogger(event, 'login');
  });
}

/** An adoption link counts that it was used, and then leads to another address of the platform. */
function afterAdoption({ redirectUrl = '' }: DeepLinkParams): DeepLinkParams {
  const next = redirectUrl.includes('/landingpage') ? {} : getDeepLinkParamsFromUrl(redirectUrl);
  // Adoption links could lead to each other forever: the second one only opens the home.
  return next.isAdoptionLogger ? {} : next;
}

function targetOf(request: DeepLinkParams): HomeTarget | null {
  const params = request.isAdoptionLogger ? afterAdoption(request) : request;
  return moduleTarget(params) ?? rows.find(([marker]) => params[marker])?.[1](params) ?? null;
}

/**
 * Whether the app can show what a link asks for. All other links lead to the home, or to a page that says
 * that the app can't show it.
 */
export function canShow(request: DeepLinkParams): boolean {
  const target = targetOf(request);
  return target !== null && target.screen !== RouteNames.VIEW_FEATURE_NOT_SUPPORTED;
}

let remembered: { userId: number; target: HomeTarget | null } | null = null;

/**
 * Remembers the link's screen while other steps of the sign-in come before the home: a code, terms,
 * onboarding. A new password leads to a second sign-in without a link, which keeps the first one's screen.
 */
export function holdLink(request: DeepLinkParams, userId: number) {
  if (request.isAdoptionLogger) logAdoption(request);
  const target = targetOf(request);
  if (target || remembered?.userId !== userId) remembered = { userId, target };
}

/** The screen that the link asked for. It is returned only once. */
export function takeHeldLink(): HomeTarget | null {
  const target = remembered?.target ?? null;
  remembered = null;
  return target;
}

/** Opens the signed-in home with the screen that the link asked for. No login screen stays below. */
export function doDeepLinking(navigation: Navigation) {
  startSessionServices();
  openHome(navigation, takeHeldLink());
}
