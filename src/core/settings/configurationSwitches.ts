import { buildSettings } from '../../platform/buildSettings';
import { joinMembers } from '../lib/joinMembers';
import { count, flag, gettersOf, list, product, record, text, truthy } from './switchRows';

const webApp = (path: string) => `${buildSettings.WEB_APPS_URL}/${path}/`;

const webEntitlements = gettersOf('webEntitlements', {
  toIncludeProficiecyLevelFilter: flag(false, 'nlpFilterConfig.proficiencyLevelFilter.showForLearner'),
});

const landingPage = gettersOf('landingPageWidgetConfiguration', {
  landingPageWidgets: list('learnerLandingPage.default.widgets'),
  landingPageBanners: list('learnerLandingPage.default.banners'),
});

const security = gettersOf('securitySettings', {
  disallowUserDefinedFieldsUpdate: flag(),
  disallowUserFirstClassFieldsUpdate: flag(),
});

const peopleEvaluation = gettersOf('peopleEvaluationConfiguration', {
  isStandAloneSurveysEnabled: flag(false, 'peopleEvaluationConfiguration.surveysEnabled'),
  isSkillBasedAssessmentsEnabled: flag(false, 'peopleEvaluationConfiguration.skillBasedAssessmentsEnabled'),
  getEvaluationWebUrl: text('', 'peopleEvaluationConfiguration.evaluationsWebUrl'),
  isFrontlineUsecaseEnabled: flag(false, 'peopleEvaluationConfiguration.isFrontlineUsecase'),
});

const system = gettersOf('systemConfiguration', {
  getContestWebUrl: text(() => webApp('contest'), 'contestsConfiguration.contestsWebUrl'),
  getCoachingWebUrl: text(() => webApp('coaching'), 'coachingConfiguration.coachingWebUrl'),
  isJourneyScoreCardEnabled: flag(false, 'journeyFeatureConfiguration.isJourneyScoreCardEnabled'),
  getNoOfTimesLearnerSkipCoaching: count(-1, 'kpiConfiguration.noOfTimesLearnerSkipCoaching'),
  getBuzzEmailConfiguration: record<{ learner?: boolean }>(undefined, 'buzzConfiguration.emailConfiguration'),
  isChatSupportEnabled: flag(false, 'chatSupportProviderConfiguration.enabled'),
  getApplicableContextsForChatSupport: list<number>('chatSupportProviderConfiguration.applicableContexts'),
  isLxpAssessmentsEnabled: flag(false, 'lxpConfigurations.defaults.isAssessmentsEnabled'),
  isAssessmentsEnabledForCompanyAssigned: flag(
    true,
    'lxpConfigurations.defaults.enableAdaptiveAssessmentForCompanyAssignedSkills',
  ),
  isAssessmentsEnabledForSelfAssigned: flag(
    true,
    'lxpConfigurations.defaults.enableAdaptiveAssessmentForSelfAssignedSkills',
  ),
  isRoleReadinessCardEnabled: flag(false, 'lxpConfigurations.defaults.roleReadinessConfig.isEnabled'),
  getCapturePreferredLanguage: flag(false, 'clientDefaults.capturePreferredLanguage'),
  isProctoredAssessmentEnabled: flag(false, 'clientDefaults.toEnableProctoring'),
  isHybridClassroomEnabled: flag(false, 'clientDefaults.enableHybridClassroom'),
  ShouldAllowFasterVideoPlaybackSpeedsAfterCompletion: flag(
    false,
    'clientDefaults.allowFasterVideoPlaybackSpeedsAfterCompletion',
  ),
  isPostgreSQLLeaderboardEnabled: flag(false, 'postgreSQLConfiguration.enableLeaderboard'),
  isApprovalWorkflowEnabled: flag(false, 'approvalWorkflowConfiguration.isEnabled'),
  isApprovalStatusInfoEnabled: flag(false, 'approvalWorkflowConfiguration.isApprovalStatusInfoEnabled'),
  isLxpEssentials: product('lxpessentials'),
  isLXPGrowthEnabled: product('lxpgrowth'),
  isLXPProEnabled: product('lxppro'),
  ojtConfiguration: record<Record<string, any>>(() => ({
    otpEnabled: false,
    otpValidity: 3,
    otpDigits: 4,
    isEnabled: false,
    ojtWebUrl: webApp('ojt'),
    isBeta: false,
  })),
  trainingFormsConfiguration: record<Record<string, any>>(() => ({
    formBuilder: { isFormBuilderEnabled: false, isBeta: false, fleMobileWebUrl: webApp('fle-mobile') },
    trainingWorkflows: { isExternalTrainingEnabled: false, isBeta: false, isETFSubmissionEditable: false },
    isReportMergerEnabled: false,
  })),
});

const modules = gettersOf('moduleConfiguration', {
  isArtifactModuleConfigEnable: truthy('artifactModuleConfig.enabled'),
  enableArtifactsModuleComments: flag(true, 'artifactModuleConfig.enableComments'),
  isAllSessionAttendanceTobeConsideredForCompletion: flag(
    false,
    'classroomModuleConfig.considerAllSessionAttendanceForBatchCompletion',
  ),
  getClassroomModuleApprovalRules: list('classroomModuleConfig.approvalRules'),
  isMultibatchSupportEnabled: flag(false, 'classroomModuleConfig.multiBatchSupportForLearners'),
  getYoutubePlayerThreshold: count(75, 'selfpacedModuleConfig.youtubePlayerThreshold'),
  getInteractiveTabSwitchThreshold: count(0, 'selfpacedModuleConfig.interactiveTabSwitchThresholdSec'),
});

/** Switches from all settings but the app entitlements. */
export const configurationSwitches = joinMembers(
  webEntitlements,
  landingPage,
  security,
  peopleEvaluation,
  system,
  modules,
);
