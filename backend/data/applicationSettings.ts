import { type Account, Context } from './accounts.ts';
import { widget } from './dashboardTitles.ts';
import { pointEvents } from './points.ts';
import { fieldDefinitions } from './userFields.ts';

type Json = Record<string, unknown>;

/** Numbers of the settings, as the app knows them. */
const Setting = {
  LEADERBOARD: 18,
  VIDEO_VIEWS: 19,
  PASSWORD_COMPLEXITY: 27,
  SELF_SERVICE: 30,
  ENTITLEMENTS: 33,
  LANDING_PAGE: 34,
  MODULE_CERTIFICATES: 38,
  SEARCH: 39,
  SECURITY: 41,
  SYSTEM: 42,
  MODULES: 44,
  WALLET: 46,
  SKILL_SCORES: 47,
} as const;

export const passwordPolicy = {
  regex: '^(?=.*[A-Za-z])(?=.*\\d).{8,}$',
  rules: ['At least 8 characters', 'At least one letter and one digit', 'Different from your last password'],
};

const termsText =
  'Dear %firstName%, welcome to Nordwind learning. Your progress is shared with your team lead, so that you get ' +
  'the right training in time. Course material stays inside the company. You can ask for a copy of your data ' +
  'whenever you like.';

const everything: Json = {
  isDashboardView: true,
  dashboardConfig: {
    title: 'Your learning',
    showTitle: true,
    continueLearning: widget('Pick up where you left off'),
    learningProgress: widget('My progress'),
    peopleEvaluations: widget('Waiting for you'),
    // biome-ignore-start lint/suspicious/noTemplateCurlyInString: the app fills these placeholders
    todo: widget('${terms.modules} to do'),
    skills: widget('${terms.skillsFull} in progress'),
    recommended: widget('Recommended ${terms.modules}', { defaultCategory: 1 }),
    trending: widget('Trending ${terms.modules}'),
    liveNow: widget('${terms.liveModule} now'),
    program: widget('${terms.programs}', { showProgramScore: true, sortOrder: 'name' }),
    // biome-ignore-end lint/suspicious/noTemplateCurlyInString: end
    journey: widget('My journeys'),
    mySkills: widget('My growth', { excludeNonKorvalSkills: false }),
    contentCollection: widget('Collections'),
    myReportees: widget('My team'),
    coaching: widget('Coaching'),
    standAloneSurvey: widget('Surveys'),
    myTeams: widget('Learning teams', { enabled: false }),
    learningPartners: widget('Learning partners'),
    creatorEconomy: widget('Creators'),
    myCertificates: widget('My certificates'),
  },
  isCustomDashboardButtonEnabled: true,
  customDashboardButtonConfig: {
    text: 'Safety first',
    'text-fr': 'Sécurité',
    'text-ar': 'السلامة أولاً',
    icon: '{origin}/assets/dashboard/helmet.svg',
    color: '#B4583E',
    textColor: '#FFFFFF',
    // The button floats over the home: only the trainers' home is short enough to leave room for it.
    applicableContexts: [Context.SKILLMASTER],
    searchString: 'safety',
  },
  adaptiveJourneyEnabled: true,
  leaderboardEnabled: true,
  buzzEnabled: true,
  myModulesTabEnabled: true,
  exploreEnabled: true,
  freeSkillEnabled: true,
  paidSkillEnabled: true,
  completedSkillEnabled: true,
  mySkillEnabled: true,
  myModuleEnabled: true,
  myCompletedModuleEnabled: true,
  allowOffline: true,
  nativeLiveView: true,
  isLearningTeamsEnabled: true,
  screenshotEnabled: true,
  cookieConsentDomainId: '6f1c2f0e-nordwind',
  termsAndConditionsTitle: 'Learning at Nordwind',
  termsAndConditionsButtonText: 'I agree',
  termsAndConditions: termsText,
  canNavigateToProfileAfterTermsAndCondition: false,
  otpLength: 4,
  introScreenConfig: ['{origin}/assets/pictures/intro-1.svg', '{origin}/assets/pictures/intro-2.svg'],
  isChatAvailable: true,
  isTeamsAvailable: true,
  isTrendingModulesAvailable: true,
  isLiveNowAvailable: true,
  isAllowLogout: true,
  enableMyProfile: true,
  isPrivacyControlEnabled: true,
  getShowCalender: true,
  getShowAllModules: true,
  shouldShowQrScannerInDashboard: true,
  isVersionEnabled: true,
  moduleThemesConfiguration: [{ themeId: 1, name: 'Sunrise' }],
  enableShareUrl: true,
  enableModuleAudienceFetching: true,
  enablePlaySpeedControl: true,
  canUserMarkWebLinkCompletion: true,
  getContentLanguages: ['en', 'fr', 'ar'],
  isSkillLevelEnrollmentAvailable: true,
  canShowSkillScores: true,
  isNewSkillWidgetEnable: true,
  canShowLearningPartners: true,
  hasLearningWallet: true,
  canShowUserDetails: true,
  enableOtherTeamsView: true,
  canAddCertificate: true,
  canShowCoachingModule: true,
  canShowMetrics: true,
  peerCoachingEnabled: true,
  enableExportOptionInMyPeopleAnalytics: true,
  isContestEnabled: true,
  isLeaderboardAvailable: true,
  canEnableLeaderboardRedeemWorkflow: true,
  getRecommendedCategories: {
    recentSearch: { enabled: true, id: 1 },
    topicsLiked: { enabled: true, id: 2 },
    businessUnit: { enabled: true, id: 3, udfId: 1 },
    skills: { enabled: true, id: 4 },
    newInSkills: { enabled: true, id: 5 },
    managerLikes: { enabled: true, id: 6 },
    interests: { enabled: false, id: 7 },
    skillGap: { enabled: true, id: 8 },
  },
  allowedFileTypes: { Riru: ['jpg', 'png', 'mp4', 'pdf', 'mp3'] },
  moreOptionsMenuNeeded: true,
  moreOptionsMenuValue: [
    {
      text: 'Company news',
      'text-fr': 'Actualités',
      'text-ar': 'أخبار الشركة',
      androidUrl: '{origin}/web/news/',
      iosUrl: '{origin}/web/news/',
      canOpenInWebView: true,
      optionId: 1,
      applicableContexts: [],
    },
    {
      text: 'Recorded classes',
      'text-fr': 'Cours enregistrés',
      'text-ar': 'الدروس المسجّلة',
      androidUrl: '{origin}/web/zoom-replay/',
      iosUrl: '{origin}/web/zoom-replay/',
      canOpenInWebView: true,
      optionId: 2,
      applicableContexts: [],
    },
  ],
};

const nearlyNothing: Json = {
  isDashboardView: false,
  mySkillEnabled: false,
  myModuleEnabled: true,
  myCompletedModuleEnabled: true,
  isAllowLogout: true,
  enableMyProfile: true,
  screenshotEnabled: false,
};

const hotel: Json = {
  isDashboardView: true,
  dashboardConfig: {
    title: 'Aurora Academy',
    showTitle: true,
    learningProgress: widget('Your stay so far'),
    // biome-ignore lint/suspicious/noTemplateCurlyInString: the app fills this placeholder
    todo: widget('${terms.modules} to finish'),
    skills: widget('My competencies'),
    program: widget('', { showProgramScore: true, sortOrder: 'score' }),
    myReportees: widget('My team'),
  },
  buzzEnabled: true,
  leaderboardEnabled: true,
  canShowSkillScores: true,
  allowOffline: false,
  isAllowLogout: true,
  enableMyProfile: true,
  exploreEnabled: true,
  isLeaderboardAvailable: true,
  enableShareUrl: true,
};

const entitlements: Record<string, Json> = {
  Nordwind: everything,
  Fjordpost: nearlyNothing,
  AuroraHotels: hotel,
  Lindenhof: { isLiveNowAvailable: true, buzzEnabled: true, isAllowLogout: true, enableMyProfile: true },
};

export const ojtConfiguration = {
  isEnabled: true,
  otpEnabled: true,
  /** Minutes. */
  otpValidity: 3,
  otpDigits: 4,
  ojtWebUrl: '{origin}/web/ojt/',
  isBeta: false,
};

const systemConfiguration: Json = {
  peopleEvaluationConfiguration: {
    surveysEnabled: true,
    skillBasedAssessmentsEnabled: true,
    evaluationsWebUrl: '{origin}/web/evaluation/',
    isFrontlineUsecase: false,
  },
  contestsConfiguration: { contestsWebUrl: '{origin}/web/contest/' },
  coachingConfiguration: { coachingWebUrl: '{origin}/web/coaching/' },
  journeyFeatureConfiguration: { isJourneyScoreCardEnabled: true },
  kpiConfiguration: { noOfTimesLearnerSkipCoaching: -1 },
  buzzConfiguration: { emailConfiguration: { learner: true } },
  lxpConfigurations: {
    defaults: {
      skillFrameworkCode: '',
      isAssessmentsEnabled: true,
      enableAdaptiveAssessmentForCompanyAssignedSkills: true,
      enableAdaptiveAssessmentForSelfAssignedSkills: true,
      roleReadinessConfig: { isEnabled: true },
    },
  },
  clientDefaults: {
    capturePreferredLanguage: true,
    toEnableProctoring: true,
    enableHybridClassroom: true,
    allowFasterVideoPlaybackSpeedsAfterCompletion: true,
  },
  clientProducts: ['lxpgrowth', 'lxppro'],
  ojtConfiguration,
  trainingFormsConfiguration: {
    formBuilder: { isFormBuilderEnabled: true, isBeta: false, fleMobileWebUrl: '{origin}/web/fle-mobile/' },
    trainingWorkflows: { isExternalTrainingEnabled: true, isBeta: false, isETFSubmissionEditable: true },
    isReportMergerEnabled: true,
  },
  userCertificateConfiguration: { defaultIssuingAuthority: 'Nordwind Academy' },
  apiResponseCachingConfiguration: { isEnabled: true },
  approvalWorkflowConfiguration: { isEnabled: true, isApprovalStatusInfoEnabled: true },
};

const banner = (id: number, title: string, actionConfig: Json) => ({
  bannerId: id,
  bannerOrder: id,
  title,
  text: title,
  imageUrl: `{origin}/assets/pictures/banner-${id}.svg`,
  actionUrl: '{origin}/web/news/',
  actionConfig,
});

/** The figures of the learner's progress. */
const progressIndicator = {
  componentId: 'learningProgressIndicator',
  isCurrentUserRankEnabled: true,
  isSkillAnalyticsEnabled: true,
  isCertificateEarnedEnabled: true,
  isModuleAnalyticsEnabled: true,
};

const landingPage: Json = {
  learnerLandingPage: {
    default: {
      widgets: [progressIndicator],
      banners: [
        banner(1, 'Safety week starts on Monday', { url: '{origin}/web/news/' }),
        banner(2, 'New: blade repair from the ground up', { moduleId: 1401 }),
        banner(3, 'Everything about life at sea', { searchString: 'sea' }),
        banner(4, 'Working at height: where do you stand?', { skillId: 11 }),
      ],
    },
  },
};

const onlyProgress = (indicator: Json): Json => ({
  learnerLandingPage: { default: { widgets: [indicator] } },
});

const pointsTable = Object.fromEntries(pointEvents.map(({ eventName, points }) => [eventName, points]));

function settingsOfOrganisation(dbPointer: string): Record<number, unknown> {
  const common = {
    [Setting.PASSWORD_COMPLEXITY]: passwordPolicy.regex,
    [Setting.SECURITY]: { isPasswordSalted: true },
  };
  if (dbPointer === 'AuroraHotels') {
    return {
      ...common,
      [Setting.LEADERBOARD]: { toDisableLeaderboardView: false, pointsTable },
      [Setting.LANDING_PAGE]: onlyProgress(progressIndicator),
    };
  }
  if (dbPointer === 'Lindenhof') {
    // Lindenhof is a school without a leaderboard: its home shows no rank.
    const indicator = { ...progressIndicator, isCurrentUserRankEnabled: false };
    return { ...common, [Setting.LANDING_PAGE]: onlyProgress(indicator) };
  }
  if (dbPointer !== 'Nordwind') return common;
  return {
    ...common,
    [Setting.SELF_SERVICE]: 'True',
    [Setting.LEADERBOARD]: {
      toDisableLeaderboardView: false,
      redemptionConfig: { conversionFactor: 0.5 },
      pointsTable,
      leaderboardFields: fieldDefinitions
        .filter(({ isOnLeaderboard }) => isOnLeaderboard)
        .map(({ fieldId, fieldName }) => ({ fieldId, fieldName, displayed: true })),
    },
    [Setting.VIDEO_VIEWS]: {},
    [Setting.LANDING_PAGE]: landingPage,
    [Setting.MODULE_CERTIFICATES]: [1, 4].map((moduleType) => ({
      moduleType,
      preferredCertificateDesignIds: [1],
    })),
    [Setting.SEARCH]: { searchConfiguration: { provider: 'lumetta' }, defaultSortType: 'relevance' },
    [Setting.SYSTEM]: systemConfiguration,
    [Setting.MODULES]: {
      artifactModuleConfig: { enabled: true, enableComments: true },
      classroomModuleConfig: {
        approvalRules: [{ minThreshold: 500, maxThreshold: 5000, approvalManagerTypes: [1] }],
        multiBatchSupportForLearners: false,
      },
      selfpacedModuleConfig: { youtubePlayerThreshold: 75 },
    },
    [Setting.WALLET]: {
      selfRechargeAllowed: true,
      currencyConfiguration: { currencyName: 'Coins', currencyImage: '{origin}/assets/pictures/coin.svg' },
    },
    [Setting.SKILL_SCORES]: {
      // The same ids as in skill records
      skillCategoryIds: { safety: 1, technology: 2, leadership: 3, digital: 4, health: 5, operations: 6 },
      managerAssesmentConfiguration: { isEnabled: true },
    },
  };
}

/** The settings list of a sign-in answer: what the organisation says, then what differs for this person. */
export function applicationSettingsOf(account: Account) {
  const {
    dbPointer,
    entitlements: own,
    settings: others,
    products,
    coachingSkips,
    trainsWithoutCodes,
  } = account;
  const settings = {
    ...settingsOfOrganisation(dbPointer),
    ...((products || coachingSkips !== undefined || trainsWithoutCodes) && {
      [Setting.SYSTEM]: {
        ...systemConfiguration,
        ...(products && { clientProducts: products }),
        ...(trainsWithoutCodes && { ojtConfiguration: { ...ojtConfiguration, otpEnabled: false } }),
        kpiConfiguration: { noOfTimesLearnerSkipCoaching: coachingSkips ?? -1 },
      },
    }),
    ...others,
    [Setting.ENTITLEMENTS]: {
      appEntitlements: { ...entitlements[dbPointer], ...own },
      webEntitlements: {
        enableJourney: dbPointer === 'Nordwind',
        nlpFilterConfig: { proficiencyLevelFilter: { showForLearner: true } },
      },
    },
  };
  return Object.entries(settings).map(([id, value]) => ({
    settingId: Number(id),
    settingValue: typeof value === 'string' ? value : JSON.stringify(value),
  }));
}
