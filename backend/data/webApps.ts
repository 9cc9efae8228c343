import { idOf } from './coachings.ts';
import { onePagePdf } from './onePagePdf.ts';

interface Message {
  type: string;
  [field: string]: unknown;
}

interface WebApp {
  title: string;
  /** What the page says once it is there, and each time that it wants to know who is signed in. */
  ready: string;
  /** Everything else that it may say to the app. */
  messages: Message[];
  /** Events of its window by which the app speaks to it. */
  events?: string[];
}

const picture = { fileUrl: '{origin}/assets/media/turbines.jpg', fileExtension: 'jpg' };
const document = '{origin}/assets/documents/7001/site-inspection.pdf';

/** The web apps of the platform, by their place under /web/, with all that each can say. */
export const webApps: Record<string, WebApp> = {
  evaluation: {
    title: 'Survey',
    ready: 'evaluation-data-request',
    messages: [
      { type: 'standalone-survey-completed' },
      { type: 'evaluation-audience-completed', evaluationData: { currentCompetencyLevel: 3 } },
      {
        type: 'evaluation-proof-upload',
        message: { question: { questionId: 4 }, questionResponses: [{ questionId: 4, response: 'Yes' }] },
      },
      { type: 'evaluation-proof-download', message: { file: { url: document } } },
      { type: 'close-iframe' },
    ],
  },
  'fle-mobile': {
    title: 'Forms',
    ready: 'FLE_WEB_LOADED',
    messages: [
      {
        type: 'FORM_FILE_UPLOAD_REQUEST',
        message: {
          fileElementPayload: { elementId: 7 },
          maxFileSize: 2,
          supportedFileFormats: ['.PDF', '.png', '.jpg'],
        },
      },
      { type: 'FORM_FILE_DOWNLOAD_REQUEST', message: picture },
      { type: 'CLOSE_IFRAME' },
    ],
  },
  ojt: {
    title: 'On-the-job training',
    ready: 'OJT_WEB_LOADED',
    messages: [
      { type: 'CUSTOM_MANAGER_DASHBOARD_LOADED' },
      { type: 'CUSTOM_MANAGER_DASHBOARD_UNLOADED' },
      { type: 'OJT_PROOF_UPLOAD', message: { checkPoint: { checkPointId: 2 } } },
      { type: 'OJT_CONSOLIDATED_FEEDBACK_PROOF_UPLOAD' },
      {
        type: 'VIEW_PROOF',
        message: {
          proofs: [{ id: 7003, url: picture.fileUrl }],
          fileUrlKey: 'url',
          sharedFileUrlKey: 'sharedUrl',
          index: 0,
        },
      },
      { type: 'OJT_COMPLETED' },
      { type: 'CLOSE_IFRAME' },
    ],
    events: ['customManagerDashboardMobileFilterChange', 'customManagerDashboardMobileSortChange'],
  },
  'assessment-evaluation': {
    title: 'Assessment',
    ready: 'assessment_web_loaded',
    messages: [
      { type: 'open_rubrics_grading', message: { questionId: 9101, rubricsGrade: [] } },
      { type: 'can_open_score_sheet' },
      { type: 'reload_app' },
      { type: 'assessment-proof-download', message: { attachment: { url: document } } },
    ],
  },
  'adaptive-assessment': {
    title: 'Skill assessment',
    ready: 'reportview-data-request',
    messages: [
      {
        type: 'adaptive-assessment-data-response',
        data: { assessmentScores: [{ korvalSkillId: 41, skillScore: 72 }] },
        isErrorOccurred: false,
      },
      { type: 'close-iframe' },
    ],
  },
  'self-service': {
    title: 'Career',
    ready: 'growth-onboarding-data-request',
    messages: [
      { type: 'upskilling-iframe' },
      { type: 'upgradeSkill-iframe' },
      { type: 'upskilling-request' },
      { type: 'view-chart', data: document },
      { type: 'lxpskillsservice-iframe-close' },
    ],
  },
  'new-journey': {
    title: 'Welcome',
    ready: 'TUVESSA_WEB_LOADED',
    messages: [
      { type: 'native-speech-check' },
      { type: 'native-speech-start', locale: 'en-GB' },
      { type: 'native-speech-stop' },
      { type: 'native-speech-abort' },
      // For its own service: the app knows nothing of it.
      { type: 'ONBOARDING_COMPLETED' },
      { type: 'CLOSE_IFRAME' },
    ],
  },
  coaching: {
    title: 'Coaching',
    ready: 'reportview-data-request',
    messages: [
      {
        type: 'show_coaching_view',
        reporteeInfo: {
          userId: 101,
          name: 'Mila Andersen',
          kpi: 6.2,
          mappingId: 12,
          primaryMetricName: 'Turbines back on the grid in time',
          metricType: [
            { metricId: 1, metricName: 'Turbines back on the grid in time' },
            { metricId: 2, metricName: 'Reports handed in the same day' },
          ],
        },
      },
      {
        type: 'show_coaching_view',
        reporteeInfo: {
          userId: idOf('maren.grimm'),
          name: 'Maren Grimm',
          kpi: 5.8,
          mappingId: 12,
          primaryMetricName: 'Near misses told',
          metricType: [{ metricId: 3, metricName: 'Near misses told' }],
          coachingId: 4,
          userDetail: { coachingId: 4 },
        },
      },
      { type: 'korval_showCoachingHistory', userId: 101 },
      { type: 'korval_goBack' },
      { type: 'close-iframe' },
    ],
  },
  journey: {
    title: 'Scorecard',
    ready: 'journey-data-request',
    messages: [
      { type: 'save-score-card', msg: { learnerScoreCard: btoa(onePagePdf('Scorecard', 'Well done!')) } },
      { type: 'close-iframe' },
    ],
  },
  contest: {
    title: 'Contests',
    ready: 'Contest-Listing-Request',
    messages: [{ type: 'Contest-Custom-Page-Url-Request', urlToLoad: 'details/31', title: 'Safety first' }],
  },
  quorbia: {
    title: 'Live event',
    ready: 'quorbia_joinsession',
    messages: [
      { type: 'quorbia_minimize', message: { isTranslationEnabled: true } },
      { type: 'quorbia_maximize' },
      { type: 'quorbia_notify' },
      { type: 'mic_status', message: { micStatus: false } },
      { type: 'trainer_turnon_av', message: { isTranslationEnabled: true } },
      { type: 'trainer_turnoff_av' },
      {
        type: 'speechTranslation',
        message: {
          conversation: [
            { displayName: 'Sofia Marchetti', isInstructor: true, content: 'Welcome, everybody!' },
          ],
        },
      },
      { type: 'ACTIVITYLAUNCH', message: { moduleId: 1101 } },
      { type: 'lock_orientation_landscape' },
      { type: 'lock_orientation_portrait' },
      { type: 'quorbia_exitsession' },
    ],
  },
  'zoom-replay': {
    title: 'Recording',
    ready: 'initialize-zoom-video-player',
    messages: [
      { type: 'korval_navigateview', route: 'NotificationView', params: {} },
      { type: 'korval_fireEvent', params: { providerSessionId: 12 } },
      { type: 'DOWNLOADABLE_FILE_PATH', message: { filePath: document } },
      { type: 'download_CPD_report', message: { url: '{origin}/assets/media/turbines.jpg' } },
    ],
  },
};
