import { buildSettings } from '../../platform/buildSettings';
import { editionSetting } from '../editions/editionConfiguration';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { session } from '../session/session';
import { count, flag, gettersOf, likeTab, list, neededText, record, text, truthy } from './switchRows';

const webApp = (path: string) => () => `${buildSettings.WEB_APPS_URL}/${path}/`;
const asset = (path: string) => () => `${buildSettings.ASSET_STORE_URL}/${path}`;

/** Switches from the organisation's app entitlements. */
export const entitlementSwitches = gettersOf('appEntitlements', {
  // Sign-in and start-up
  forceRelogin: flag(),
  canShowOTPView: flag(),
  otpLength: count(4),
  canShowPasswordChangeView: flag(),
  canShowTermsAndConditions: flag(),
  canShowTermsAndConditionsAlways: flag(),
  getTermsAndConditions: text('', 'termsAndConditions'),
  getTermsAndConditionsTitle: neededText(
    () => CurrentLanguage.Language.termsAndConditions.title,
    'termsAndConditionsTitle',
  ),
  getTermsAndConditionsButtonText: neededText(
    () => CurrentLanguage.Language.termsAndConditions.accept,
    'termsAndConditionsButtonText',
  ),
  canNavigateToProfileAfterTermsAndCondition: flag(true),
  canShowIntroScreen: flag(),
  canShowIntroScreenAfterEveryTimeLogin: flag(),
  introScreenShowCountAfterLogin: count(0),
  introScreenConfig: list<string>(),
  isCrashlyticsEnabled: flag(true),
  isChatAvailable: likeTab(),
  isLiveNowAvailable: likeTab(),
  isGeoFencingEnabled: flag(),
  geoFencingConfigurations: list<{ latitude: number; longitude: number; distanceToCover?: number }>(),
  getAppSwitchDate: text(),
  useJsOfflineDownloaderAndroid: flag(true),
  statusBarTheme: neededText('light-content'),
  isScreenshotEnabled: flag(() => editionSetting('SCREENSHOTENABLED') === 'true', 'screenshotEnabled'),

  // Home, drawer and dashboard
  isDashboardView: flag(true),
  isCustomDashboardButtonEnabled: flag(),
  customDashboardButtonConfig: record(),
  isAllowLogout: flag(true),
  enableMyProfile: flag(true),
  moreOptionsMenuNeeded: flag(),
  moreOptionsMenuValue: list<Record<string, any>>(),
  canShowFullSearchBar: flag(),
  getShowCalender: flag(true),
  getShowAllModules: flag(),
  shouldShowQrScannerInDashboard: flag(),
  canShowTopHeaderImage: flag(),
  canShowSkillScores: flag(),
  getLearningProgressWidgetConfig: record(
    () => ({
      orderOfItems: [
        ['skillsEnrolled', 'completedModules'],
        ['hoursOfLearning', 'missedModules'],
      ],
    }),
    'learningProgressWidgetConfig',
  ),
  getLearningDashboardSummaryConfig: list('learningDashboardSummaryConfig'),
  isCustomOjtManagerDashboardEnabled: truthy('ojtManagerDashboardConfig.enabled'),

  // My learning and journeys
  isExploreAvailable: likeTab('exploreEnabled'),
  isFreeSkillEnabled: likeTab('freeSkillEnabled'),
  isPaidSkillEnabled: likeTab('paidSkillEnabled'),
  isCompletedSkillEnabled: likeTab('completedSkillEnabled'),
  isAdaptiveJourneyEnabled: flag(false, 'adaptiveJourneyEnabled'),

  // Modules and activities
  getThemeBaseUrl: text(asset('module-themes'), 'moduleThemeBaseUrl'),
  getWaterMarkImageUrl: text(asset('watermark.png'), 'waterMarkImageUrl'),
  isVersionEnabled: flag(),
  enableModuleAudienceFetching: flag(true),
  defaultBatchFilterOption: count(1),
  enableShareUrl: flag(true),
  moduleBeforeEnrolEvent: text(),
  canOpenMOOCModuleExternally: flag(),
  lockMoocModulesToLandscape: flag(),
  getContentLanguages: list<string>(),
  enableAutoStartActivity: flag(true),
  moduleThemesConfiguration: list(),
  openWebLinksInTabs: flag(),
  canUserMarkWebLinkCompletion: flag(),
  enablePlaySpeedControl: flag(true),
  enableBackgroundPlayOfNativeVideoActivity: flag(),
  isMultiSelectQuizEnabled: flag(true),
  openSurveyInCustomTab: flag(),
  canShowParallaxScaleAnimationForFlashcardImages: flag(true, 'canShowScaleAnimationForFlashcard'),
  canEnableDocumentActivityPortraitRatio: flag(),
  /** Metres around the venue within which attendance counts. */
  classroomCompletionLocationRadius: count(250),
  locationFetchIntervalDuringNetwork: count(5),
  getAssessmentEvaluationWebUrl: text(webApp('assessment-evaluation'), 'assessmentEvaluationWebUrl'),
  getCreatorEconomyUrl: neededText(
    () => session.getApiUrl('modular/v1/api/creator-economy/'),
    'creatorEconomyApiUrl',
  ),
  getEsignApiUrl: neededText(
    () => session.getMicroServiceUrl(session.MicroServiceTypes.SELFPACED_MODULE, 'v1/e-signatures'),
    'eSignatureApiUrl',
  ),

  // Skills and recommendations
  isDisableSkillAssessments: flag(),
  isShowRoleTileInMySkills: flag(true),
  isTrainerSkillsViewV2Enabled: flag(),
  isNewSkillWidgetEnable: flag(true),
  isProgramGroupingAvailable: flag(),
  isSkillLevelEnrollmentAvailable: flag(),
  shouldExcludeKorvalSkills: flag(),
  skillWidgetFilterConfig: record<Record<string, boolean>>(),
  getRecommendedCategories: record<Record<string, { enabled: boolean; id: number; udfId?: number }>>(),
  canShowLearningPartners: flag(),
  hasLearningWallet: flag(),

  // To-do list, people and leaderboard
  getDefaultMyTodoSortBy: neededText('dueDate'),
  getDefaultMyTodoSortOrder: neededText('asc'),
  maximumCountForBuzzPostUserSelection: count(35_000),
  getDefaultHighlightedChatConversations: record<{ teamIds: any[]; userIds: any[] }>(
    () => ({ teamIds: [], userIds: [] }),
    'highlightedChatConversations',
  ),
  canShowUserDetails: flag(true),
  disablePrivateChat: flag(),
  disableTeamsChat: flag(),
  disableTeamCreation: flag(),
  enableOtherTeamsView: flag(),
  allowedFileTypes: record<Record<string, string[] | undefined>>(),
  isPictureOnlyEditable: flag(),
  canEditOnlyPassword: flag(),
  isPrivacyControlEnabled: flag(),
  canAddCertificate: flag(),
  canShowCoachingModule: flag(),
  canShowCoachingOnlyWhenKpiExists: flag(),
  canShowStrengthAndOpportunitiesInCoaching: flag(true),
  canShowMetrics: flag(),
  peerCoachingEnabled: flag(),
  enableExportOptionInMyPeopleAnalytics: flag(),
  isContestEnabled: flag(),
  defaultViewForLeaderboard: text(),
  canEnableLeaderboardRedeemWorkflow: flag(),
  getLeaderBoardRedeemWorkflowEnabledUdf: list('leaderBoardRedeemWorkflowEnabledUdf'),
});
