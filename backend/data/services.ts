const api = (name: string) => `{origin}/svc/${name}/`;
const page = (name: string) => `{origin}/web/${name}/`;

/** The addresses that a sign-in answer names, by the platform's own keys. */
export const services: Record<string, string | number> = {
  approvalWorkflowAPIUrl: api('approval-workflow'),
  adaptiveAssessmentsWebBaseUrl: page('adaptive-assessment'),
  analyticsMicroServiceAPIUrl: api('analytics'),
  analyticsDotNet5MicroServiceAPIUrl: api('analytics-widgets'),
  coachingMicroServiceAPIUrl: api('coaching'),
  contestMicroServiceAPIUrl: api('contest'),
  korvalFunctionsAPIUrl: api('functions'),
  evaluationMicroServiceAPIUrl: api('evaluation'),
  faceControllerApiUrl: api('face'),
  fileuploadMicroServiceAPIUrl: api('file-upload'),
  frontlineenablementMicroServiceAPIUrl: api('frontline'),
  journeyServiceUrl: api('content-collection'),
  lxpSelfServiceWebUrl: page('self-service'),
  lxpSkillServiceAPIUrl: api('lxp-skill'),
  metricsMicroServiceAPIUrl: api('metrics'),
  modularMonolithApiUrl: '{origin}/main/modular/',
  notificationsMicroServiceAPIUrl: api('notification'),
  ojtMicroServiceApiUrl: api('ojt'),
  quizMicroServiceAPIUrl: api('quiz'),
  // The platform writes this one in capitals.
  SEARCHSERVICEURL: api('search'),
  skillLearningServiceAPIUrl: api('skill-learning'),
  standardJourneyWebBaseUrl: page('journey'),
  videoUploadMicroServiceAPIUrl: api('video-upload'),
  liveMicroServiceAPIUrl: api('live'),
  featureflagApiUrl: '{origin}/svc/feature-flag/modular-apis',
  modularQuizMicroServiceAPIUrl: api('quiz-revamp'),
  EvaluationWebUrl: page('evaluation'),
  OjtWebUrl: page('ojt'),
  approvalWorkflowWebUrl: page('approval-workflow'),
  selfpacedModuleApiUrl: api('selfpaced-module'),
  assessmentEvaluationWebUrl: page('assessment-evaluation'),
  coachingWebUrl: page('coaching'),
  quorbiaWebUrl: page('quorbia'),
  zoomReplayWebUrl: page('zoom-replay'),
  ContestWebUrl: page('contest'),
  ttlForApiResponseCaching: 300,
  FleMobileWebUrl: page('fle-mobile'),
  TuvelleJourneyWebUrl: page('new-journey'),
  SOPCoachWebUrl: page('sop-coach'),
  ContentCreationDOPenkApiUrl: api('content-creation'),
  ReelPlayerWebUrl: page('reel-player'),
  ClientImplementationServiceAPIUrl: api('client-implementation'),
};

/** The hotels have no web app for first steps: new colleagues take them in the app itself. */
export const servicesOf = (dbPointer: string) =>
  dbPointer === 'AuroraHotels' ? { ...services, TuvelleJourneyWebUrl: undefined } : services;

/** Paths of the main API that have moved to the modular back end. */
export const modularApis = [
  'api/module/getSharableLinkForModule/',
  'api/module/getPointsEarnedForModule',
  'api/activity/getActivitiesUnderModuleForLearner/{moduleId}',
];
