/** The key of each service's address in the sign-in reply → the service's name in the app. */
export const MicroServiceConfigKeys = {
  approvalWorkflowAPIUrl: 'APPROVER_WORKFLOW',
  adaptiveAssessmentsWebBaseUrl: 'ADAPTIVE_ASSESSMENT',
  analyticsMicroServiceAPIUrl: 'ANALYTICS',
  analyticsDotNet5MicroServiceAPIUrl: 'ANALYTICS_DOT_NET_5',
  coachingMicroServiceAPIUrl: 'COACHING',
  contestMicroServiceAPIUrl: 'CONTEST',
  korvalFunctionsAPIUrl: 'FUNCTIONS',
  evaluationMicroServiceAPIUrl: 'EVALUATIONS',
  faceControllerApiUrl: 'FACE_CONTROLLER',
  fileuploadMicroServiceAPIUrl: 'FILE_UPLOAD',
  frontlineenablementMicroServiceAPIUrl: 'FLE',
  journeyServiceUrl: 'CONTENT_COLLECTION',
  lxpSelfServiceWebUrl: 'LXP_SELF_SERVICE',
  lxpSkillServiceAPIUrl: 'LXP_SKILL_SERVICE',
  metricsMicroServiceAPIUrl: 'METRICS',
  modularMonolithApiUrl: 'MODULAR_MONOLITH',
  notificationsMicroServiceAPIUrl: 'NOTIFICATION',
  ojtMicroServiceApiUrl: 'OJT',
  quizMicroServiceAPIUrl: 'QUIZ',
  searchServiceUrl: 'SEARCH_SERVICE',
  skillLearningServiceAPIUrl: 'SKILL_LEARNING',
  standardJourneyWebBaseUrl: 'JOURNEY_WEB',
  videoUploadMicroServiceAPIUrl: 'VIDEO_UPLOAD',
  liveMicroServiceAPIUrl: 'LIVE_SERVICE',
  featureflagApiUrl: 'FEATURE_FLAG',
  modularQuizMicroServiceAPIUrl: 'QUIZ_REVAMP',
  EvaluationWebUrl: 'EVALUATION_WEB',
  OjtWebUrl: 'OJT_WEB',
  approvalWorkflowWebUrl: 'APPROVAL_WORKFLOW_WEB',
  selfpacedModuleApiUrl: 'SELFPACED_MODULE',
  assessmentEvaluationWebUrl: 'ASSESSMENT_EVALUATION_WEB',
  coachingWebUrl: 'COACHING_WEB',
  quorbiaWebUrl: 'QUORBIA_WEB',
  zoomReplayWebUrl: 'ZOOM_REPLAY',
  ContestWebUrl: 'CONTEST_WEB',
  ttlForApiResponseCaching: 'TTL_FOR_API_RESPONSE_CACHING',
  FleMobileWebUrl: 'FLE_MOBILE_WEB',
  TuvelleJourneyWebUrl: 'NEW_JOURNEY_WEB',
  SOPCoachWebUrl: 'SOP_COACH_WEB',
  ContentCreationDOPenkApiUrl: 'CONTENT_CREATION_DO_PENK_API',
  ReelPlayerWebUrl: 'REEL_PLAYER_WEB',
  ClientImplementationServiceAPIUrl: 'CLIENT_IMPLEMENTATION_SERVICE',
} as const;

export type MicroServiceName = (typeof MicroServiceConfigKeys)[keyof typeof MicroServiceConfigKeys];
type MicroServiceMap = Partial<Record<MicroServiceName, any>>;

const nameByKey = new Map(
  Object.entries(MicroServiceConfigKeys).map(([key, name]) => [key.toLowerCase(), name]),
);

export class MicroServiceUtil {
  static MicroServiceApis: MicroServiceMap | null = null;

  static setMicroServiceApis(msvcConfig?: Record<string, any> | null) {
    const services: MicroServiceMap = {};
    for (const [key, value] of Object.entries(msvcConfig ?? {})) {
      const name = nameByKey.get(key.toLowerCase());
      if (name) services[name] = value;
    }
    MicroServiceUtil.MicroServiceApis = services;
  }
}
