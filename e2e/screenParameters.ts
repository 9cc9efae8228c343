import type { RouteKey } from '../src/shell/RouteNames';
import type { ParamsOf } from '../src/shell/routes';

/** Stands for a function that does nothing. */
export const nothing = '()';

/** Stands for a function that opens the home, for screens that open the next one by themselves. */
export const goHome = '(home)';

type Given<Value> = Value extends (...args: any[]) => any
  ? typeof nothing | typeof goHome
  : Value extends readonly (infer Item)[]
    ? Given<Item>[]
    : Value extends object
      ? { [Key in Exclude<keyof Value, 'toString'>]?: Given<Value[Key]> }
      : Value;

/** Parameters to open each screen with: ids and names as in the local back end, "{origin}" its address. */
export type Visits = { [Key in RouteKey]?: Given<ParamsOf<Key>> };

const selfPaced = { moduleId: 1301, moduleType: 1, moduleName: 'Reading the wind' };
const ojt = {
  id: 834,
  name: 'Rescue from the nacelle',
  evaluationId: 834,
  evaluateeId: 101,
  evaluatorId: 102,
  userName: 'Mila Andersen',
  evaluatorName: 'Jonas Berg',
  status: 'NOT_STARTED',
} as const;
const coaching = {
  coachingId: 1,
  coachUserId: 102,
  coacheeUserId: 114,
  coachUserName: 'Jonas Berg',
  coachingDate: '2026-01-12',
};

/** What a widget needs as a page of its own, beside its key. */
export const widgetParams: Record<string, object> = {
  15: { url: 'api/lists/new-this-season', apiCallType: 'POST', params: { season: 'autumn' } },
};

/** The screens to open, by the user name of the person who opens them. */
export const visits: Record<string, Visits> = {
  mila: {
    ACTIVITIES_VIEW: { selectedModule: selfPaced },
    ACTIVITY_THEMES_COMPLETION_VIEW: { canShowDoneButton: true, onNavigateToNextActivity: goHome },
    ARTIFACT_RATE_AND_COMMENT_VIEW: { moduleId: 'c4' },
    ARTIFACT_VIEW: { artifact: { moduleId: 'c4' } },
    ASSIGNMENT_FEEDBACK_VIEW: {
      gradeReceived: { grade: 7, comment: 'Well planned.', gradedByUserId: 103 },
      maxPoint: 10,
      questionId: 9101,
      allowGrading: true,
    },
    ATTACHMENT_VIEW: {
      attachmentDetails: {
        attachments: [{ fileExtension: 'jpg', fileUrl: '{origin}/assets/media/turbines.jpg' }],
      },
    },
    BUZZ_VIEW: { buzzDetails: { buzzPostId: 1004 } },
    CALENDAR_VIEW: {},
    CAREER_ADVANCEMENT_WEB_VIEW: { careerRequestData: {} },
    CAREER_UPSKILLING_REQUEST: { targetRoleName: 'Team lead', managerComments: 'Go for it.', skills: [] },
    CHANGE_BATCH_VIEW: { moduleData: { moduleId: 1316, moduleType: 4 } },
    CHAT_ATTACHMENT_VIEW: {
      messageItem: { type: 'image', imageUrl: '{origin}/assets/covers/turbine.svg' },
      userDetails: { name: 'Kofi Mensah', userId: 112 },
    },
    CHAT_WINDOW: {
      conversation: { itemId: 112, isTeam: false, name: 'Kofi Mensah' },
      isPushNotification: true,
    },
    CLASSROOM_MODULE_VIEW: { selectedModule: { moduleId: 1316, moduleType: 4 } },
    CONTENT_COLLECTION_DETAIL: { collectionId: 51, headerTitle: 'Collection' },
    CONTEST_VIEW: { url: '{origin}/web/contest' },
    CREATE_BUZZ_VIEW: {},
    CREATE_CERTIFICATE_VIEW: {},
    CREATOR_SPOTLIGHT: {},
    CUSTOM_WEB_URL_WITH_PARAMS_VIEW: { url: '{origin}/web/articles/news', title: 'Recording' },
    DETAILED_SKILL_VIEW: { skillId: 13 },
    ESignature: {},
    FULLSCREEN_VIDEO_VIEW: { url: '{origin}/assets/media/turbine.mp4', title: 'Film' },
    /** Opens each tab in turn. */
    HOME_VIEW: {},
    LEADERBOARD_RULE_BOOK: {},
    LEADERBOARD_USERS_PROFILE_VIEW: { userId: 112, userFullName: 'Kofi Mensah' },
    LEADERBOARD_USER_LOGS: {},
    LEARNING_QUOTIENT_VIEW: {},
    LIVE_MODULE_VIEW: { selectedModule: { moduleId: 1215, moduleCourseType: 50_000 } },
    MODULE_CERTIFICATE_VIEW: { moduleData: { moduleId: 1301 } },
    MODULE_DETAILS_VIEW: { moduleData: selfPaced },
    MOOC_MODULE_VIEW: { selectedModule: { moduleId: 1317 } },
    MY_CERTIFICATE_VIEW: {
      title: 'First aid',
      certificate: {
        userCertificateId: 1,
        courseAccreditationName: 'First aid',
        issuingAuthority: 'Red Cross',
        certificateImageUrl: '{origin}/assets/covers/heart.svg',
      },
    },
    MY_PROFILE_INFO_WEB_VIEW: { profileData: { userName: 'mila', firstName: 'Mila', lastName: 'Andersen' } },
    MY_PROFILE_VIEW: {},
    MY_WALLET_VIEW: {},
    NOTIFICATION_VIEW: {},
    OFFLINE_VIEW: {},
    PAYMENT_GATEWAY_SCREEN: { url: '{origin}/web/terms', amount: 20 },
    PDF_VIEWER: { url: '{origin}/assets/documents/7001/site-inspection.pdf', title: 'File' },
    PEOPLE_EVALUATION_WEB_VIEW: {
      postMessageType: 'survey-learner-response',
      evaluationId: 51,
      evaluationRunId: 51,
    },
    REVAMP_ACTIVITY_VIEW: {
      moduleId: 4112,
      activity: { activityId: 411201, activityType: 1, name: 'Two ways out' },
    },
    SEARCH_VIEW: { searchText: 'blade', triggerAutomaticSearch: true },
    STANDALONE_SURVEY_LIST_VIEW: {},
    SURVEY_VIEW: { uri: '{origin}/web/surveys/1111' },
    USER_SELECTION_LIST: { onUserSelection: nothing },
    VIEW_FEATURE_NOT_SUPPORTED: {},
  },
  kofi: {
    ADAPTIVE_JOURNEY_MORE_SKILLS_INFO_VIEW: { journeyId: 804 },
    ADAPTIVE_SKILL_JOURNEY_FULLSCREEN_VIEW: { skill: { skillId: 13, skillName: 'Wind' }, journeyId: 804 },
    ADD_TEAM_MEMBERS_SCREEN: { onSuccess: nothing },
    ADD_TEAM_VIEW: {},
    COACHING_HISTORY_VIEW: { isUserView: true },
    COACHING_LIST_VIEW: { coachingData: [coaching] },
    FLE_WEB_EXTERNAL_PAGE_VIEW: {},
    GUEST_USER_LIVE_MODULE_VIEW: { ssoUrl: '' },
    JOIN_SESSION_ROUTE_VIEW: { providerId: 50002 },
    JOURNEY_DETAILS_VIEW: {
      headerTitle: 'Ready for the night shift',
      journey: { journeyId: 801, journeyType: 1, name: 'Ready for the night shift', canShowSurvey: nothing },
    },
    JOURNEY_SCORECARD_WEBVIEW: { journeyData: { journeyId: 801 }, scorecardId: 1 },
    JOURNEY_TAB_VIEW: {},
    JOURNEY_VIEW: { journeyId: 801 },
    JOURNEY_WIDGET_VIEW: {},
    LXP_ONBOARDING_AVATAR_SELECTION: { selectedSkillIds: [13] },
    LXP_ONBOARDING_ROLE_SELECTION: {},
    LXP_ONBOARDING_SKILL_SELECTION: { roleId: 1 },
    MY_SKILLS_DETAIL_VIEW: { skillId: 13 },
    MY_SKILLS_EXPLORE_VIEW: { skillId: 13 },
    MY_SKILLS_LEARNING_CONTENT: {
      title: 'Top picks',
      activeModuleId: 1301,
      recommendedModules: [
        { id: 1301, title: 'Reading the wind', learningContentType: 'self-paced', durationInSeconds: 600 },
      ],
    },
    ONBOARDING_WEB_VIEW: {},
    PENDING_SKILL_ASSESSMENT: {},
    SELF_ENROLABLE_JOURNEYS_LIST_VIEW: {},
    SELF_ENROLABLE_JOURNEY_ELEMENTS: {
      journey: { item: { journeyId: 806, journeyName: 'Journey', elementsCount: 2 } },
    },
    SKILL_DETAILED_VIEW: { skill: { skillId: 13 } },
    SKILL_EXPLORE_VIEW: {},
    SKILL_RATING_LIST_VIEW: { headerTitle: 'Rate your skills' },
    SKILL_SCREEN_VIEW: { skillId: 13 },
    TEAM_VIEW: { title: 'Offshore crew North', teamId: 1, isFromNotification: true },
  },
  freya: {
    ADAPTIVE_ASSESMENT_WEB_VIEW: { korvalSkillId: 13, showHeader: true },
    ADAPTIVE_ASSESSMENT_VIEW: {
      skillData: { skillId: 13, korvalSkillId: 13, skillName: 'Wind' },
      completeSkillAssessment: nothing,
      navigateToMySkillDetail: nothing,
    },
    MY_SKILLS_DETAIL_VIEW_V2: { skillId: 13, createSkillAssesment: nothing },
    MY_SKILLS_ENROLLMENTS_VIEW: { skillId: 13 },
    MY_SKILL_ADD_LIST: {},
    MY_SKILL_ADD_LIST_V2: {},
  },
  sofia: {
    CLASSROOM_COMPLETION_TODO_LIST_VIEW: {},
    CLASSROOM_COMPLETION_VIEW: {
      title: 'Complete',
      batch: {
        batchId: 131601,
        moduleId: 1316,
        moduleName: 'Nacelle tour',
        batchName: 'Today’s group',
        batchStartDate: '2026-01-12T08:00:00',
        batchEndDate: '2026-01-12T16:00:00',
        batchMetaData: '{"isPhotoProofRequired":true}',
      },
    },
  },
  jonas: {
    APPROVAL_MODULE_LIST: {},
    ASSESSMENT_EVALUATION_TABVIEW: { assessment: { assessmentId: 910 }, title: 'Plan a blade inspection' },
    ASSESSMENT_FEEDBACK_WEBVIEW: { assessmentId: 910 },
    ASSESSMENT_SCORESHEET: { assessmentId: 910 },
    COACHING_CREATION_VIEW: { reporteeItem: { userId: 101, userName: 'Mila Andersen' } },
    COACHING_DETAILS_VIEW: { coachingData: coaching, isFromCoachingHistory: true },
    COACHING_HISTORY_DETAILED_VIEW: { coachingData: coaching },
    CUSTOM_VORNHALE_DASHBOARD: {},
    ENROLL_REPORTEES_TO_MODULE: { moduleData: selfPaced },
    FEEDBACK_VIEW: {
      evaluation: { key: 'peerFeedback', count: 1, evaluationType: 2, evaluationCategory: 2 },
      evaluationGroups: [{ key: 'peerFeedback', count: 1, evaluationType: 2, evaluationCategory: 2 }],
    },
    JOURNEY_ANALYTICS_LEARNER_PROGRESS_VIEW: { title: 'Journey', journeyId: 801 },
    LAPSE_HISTORY: {},
    METRICS_VIEW: { reporteeItem: { userId: 101, userName: 'Mila Andersen' } },
    /** Opens each widget in turn. */
    MAXED_SINGLE_WIDGET_VIEW: {},
    MODULE_SELECTION_SCREEN: {},
    MY_PEOPLE_ANALYTICS_VIEW: {},
    MY_REPORTEES_VIEW: {},
    MY_REPORTEE_WEB_VIEW: {
      postMessageType: 'coaching',
      pageToLoad: 'coaching',
      kpiConfiguration: {},
      headerTitle: 'Coaching',
    },
    OJT_HISTORY: { isHistory: true },
    OJT_MENTOR_COMPLETED_VIEW: { ojt },
    OJT_OTP_VIEW: { ojt, verificationCodeType: 'START' },
    OJT_TAB_VIEW: {},
    OJT_WEB_VIEW: { ojt, postMessageType: 'OJT_CHECK_LIST' },
    OTP_VERIFICATION_SUCCESS_VIEW: { onAnimationComplete: goHome },
    PENDING_ASSESSMENT_FEEDBACKS: {},
    PREVIEW_OR_ADD_SELECTED_MODULES_VIEW: {
      modules: [],
      canEdit: true,
      canAdd: true,
    },
    REPORTEE_ANALYITCS_VIEW: {
      key: '121',
      title: 'Aino Aalto',
      userId: 121,
      managerTypeId: 1,
      peerManagers: [],
    },
    REPORTEE_AVERAGE_COMPLETION_VIEW: { managerTypeId: 1 },
    REPORTEE_MODULE_DETAILS_VIEW: { userId: 101, reporteeName: 'Mila Andersen', managerTypeId: 1 },
    REPORTEE_MODULE_LEARNERS_VIEW: { moduleId: 1301, managerTypeId: 1, title: 'Reading the wind' },
    REPORTEE_PARTICIPATION_VIEW: { managerTypeId: 1 },
    SKILL_ASSESSMENT_REQUEST_VIEW: {},
  },
};
