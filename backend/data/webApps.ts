import { idOf } from './coachings.ts';
import { onePagePdf } from './onePagePdf.ts';

interface Message {
  type: string;
  [field: string]: unknown;
}

interface Field {
  kind: 'choice' | 'text' | 'points' | 'tick' | 'note';
  label: string;
  options?: string[];
  /** What somebody else has written, above the field. */
  quote?: string;
  /** The most points that can be given. */
  most?: number;
  /** Name under which the value is sent. */
  name?: string;
  value?: number | boolean;
  isOptional?: boolean;
}

/** What people see of a web app. */
export interface View {
  title?: string;
  intro?: string;
  film?: string;
  fields?: Field[];
  /** The submit button: its text, the types of the messages that it sends to the app, and a thank-you. */
  send?: { text: string; says: string[]; thanks?: string };
  /** Further buttons, each with the message that it sends to the app. */
  actions?: [text: string, message: Message][];
}

interface WebApp {
  title: string;
  view: View;
  /** Type of the message that the page sends when it has loaded, and to ask who is signed in. */
  ready: string;
  /** All other messages that the page may send to the app. */
  messages: Message[];
  /** Window events with which the app speaks to the page. */
  events?: string[];
  /** What the page replies at once, by the type of the app's message; mostly that it may be left. */
  replies?: Record<string, string>;
  /** What the page shows once the app has sent it something, by the type of that message. */
  notes?: Record<string, string>;
}

const picture = { fileUrl: '{origin}/assets/media/turbines.jpg', fileExtension: 'jpg' };
const document = '{origin}/assets/documents/7001/site-inspection.pdf';

const evaluationUpload = {
  type: 'evaluation-proof-upload',
  message: { question: { questionId: 4 }, questionResponses: [{ questionId: 4, response: 'Yes' }] },
};
const formUpload = {
  type: 'FORM_FILE_UPLOAD_REQUEST',
  message: {
    fileElementPayload: { elementId: 7 },
    maxFileSize: 2,
    supportedFileFormats: ['.PDF', '.png', '.jpg'],
  },
};
const trainingUpload = { type: 'OJT_PROOF_UPLOAD', message: { checkPoint: { checkPointId: 2 } } };
const ATTACHED = 'Your file is attached.';

const milaToCoach = {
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
};
const marenToCoach = {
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
};
const earlierTalks = { type: 'korval_showCoachingHistory', userId: 101 };

const scorecard = {
  type: 'save-score-card',
  msg: { learnerScoreCard: btoa(onePagePdf('Scorecard', 'Well done!')) },
};
const safetyContest = {
  type: 'Contest-Custom-Page-Url-Request',
  urlToLoad: 'details/31',
  title: 'Safety first',
};
const readinessChart = { type: 'view-chart', data: document };
const slides = { type: 'DOWNLOADABLE_FILE_PATH', message: { filePath: document } };

/** The platform's web apps by their place under /web/, with all messages that each can send. */
export const webApps: Record<string, WebApp> = {
  evaluation: {
    title: 'Survey',
    view: {
      intro: 'It takes a minute.',
      fields: [
        {
          kind: 'choice',
          label: 'How do you see it today?',
          options: ['Very good', 'Good enough', 'It could be better'],
        },
        { kind: 'text', label: 'What would help most?', isOptional: true },
      ],
      send: {
        text: 'Send',
        says: ['evaluation-audience-completed'],
        thanks: 'Thank you! Your answer is in.',
      },
      actions: [
        ['Add a file', evaluationUpload],
        ['Close', { type: 'close-iframe' }],
      ],
    },
    notes: { 'captured-file-question': ATTACHED },
    ready: 'evaluation-data-request',
    messages: [
      { type: 'standalone-survey-completed' },
      { type: 'evaluation-audience-completed', evaluationData: { currentCompetencyLevel: 3 } },
      evaluationUpload,
      { type: 'evaluation-proof-download', message: { file: { url: document } } },
      { type: 'close-iframe' },
    ],
  },
  'fle-mobile': {
    title: 'Forms',
    view: {
      title: 'Training elsewhere',
      intro: 'Have you learned something outside the company? Tell us, and it counts here, too.',
      fields: [
        { kind: 'text', label: 'What was it about?' },
        { kind: 'choice', label: 'How long did it take?', options: ['A few hours', 'A day', 'Longer'] },
      ],
      send: {
        text: 'Send',
        says: [],
        thanks: 'Thank you! We’ll have a look and add it to your training record.',
      },
      actions: [
        ['Add a certificate', formUpload],
        ['Close', { type: 'CLOSE_IFRAME' }],
      ],
    },
    notes: { CAPTURE_FORM_FILE_UPLOAD: ATTACHED },
    ready: 'FLE_WEB_LOADED',
    messages: [
      formUpload,
      { type: 'FORM_FILE_DOWNLOAD_REQUEST', message: picture },
      { type: 'CLOSE_IFRAME' },
    ],
  },
  ojt: {
    title: 'On-the-job training',
    view: {
      fields: [
        { kind: 'tick', label: 'We talked through the plan and the risks.' },
        { kind: 'tick', label: 'We checked each other’s protective gear.' },
        { kind: 'tick', label: 'It was done as described.' },
        { kind: 'tick', label: 'The place is clean and safe again.' },
      ],
      send: { text: 'Finish', says: ['OJT_COMPLETED'] },
      actions: [['Add a photo', trainingUpload]],
    },
    replies: { TRIGGER_BACK_NAVIGATION: 'CLOSE_IFRAME' },
    notes: { CAPTURED_FILE_CHECKPOINT: ATTACHED, CAPTURED_FILE_CONSOLIDATE_FEEDBACK: ATTACHED },
    ready: 'OJT_WEB_LOADED',
    messages: [
      { type: 'CUSTOM_MANAGER_DASHBOARD_LOADED' },
      { type: 'CUSTOM_MANAGER_DASHBOARD_UNLOADED' },
      trainingUpload,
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
    view: {
      send: { text: 'Send', says: ['reload_app'], thanks: 'Thank you! Your points are in the score sheet.' },
      actions: [['See the score sheet', { type: 'can_open_score_sheet' }]],
    },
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
    view: {
      intro: 'Two questions, no clock.',
      fields: [
        {
          kind: 'choice',
          label: 'A task is new to you. What do you do first?',
          options: ['I begin and see', 'I ask somebody who has done it', 'I look it up, then plan'],
        },
        {
          kind: 'choice',
          label: 'Could you show it to a new colleague?',
          options: ['Not yet', 'With some notes', 'At any time'],
        },
      ],
      send: { text: 'Send', says: ['adaptive-assessment-data-response'] },
      actions: [['Close', { type: 'close-iframe' }]],
    },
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
    view: {
      title: 'Lead technician',
      intro: 'This could be your next role. You bring most of what it needs.',
      actions: [
        ['See how ready you are', { type: 'upskilling-iframe' }],
        ['Show the chart', readinessChart],
        ['Ask for this role', { type: 'upskilling-request' }],
        ['Done', { type: 'lxpskillsservice-iframe-close' }],
      ],
    },
    ready: 'growth-onboarding-data-request',
    messages: [
      { type: 'upskilling-iframe' },
      { type: 'upgradeSkill-iframe' },
      { type: 'upskilling-request' },
      readinessChart,
      { type: 'lxpskillsservice-iframe-close' },
    ],
  },
  'new-journey': {
    title: 'Welcome',
    view: {
      intro: 'Good to have you here! One question, and “Your first hundred days” can begin.',
      fields: [
        {
          kind: 'choice',
          label: 'What are you looking forward to most?',
          options: ['The people', 'The work', 'The view from the top'],
        },
      ],
      send: { text: 'Let’s go', says: ['ONBOARDING_COMPLETED', 'CLOSE_IFRAME'] },
      actions: [['Not now', { type: 'CLOSE_IFRAME' }]],
    },
    ready: 'TUVESSA_WEB_LOADED',
    messages: [
      { type: 'native-speech-check' },
      { type: 'native-speech-start', locale: 'en-GB' },
      { type: 'native-speech-stop' },
      { type: 'native-speech-abort' },
      // Only for the web app's own service: the app ignores it.
      { type: 'ONBOARDING_COMPLETED' },
      { type: 'CLOSE_IFRAME' },
    ],
  },
  coaching: {
    title: 'Coaching',
    view: {
      intro: 'Who would you like to sit down with?',
      actions: [
        ['Mila Andersen', milaToCoach],
        ['Maren Grimm', marenToCoach],
        ['Earlier talks with Mila', earlierTalks],
      ],
    },
    replies: { korval_goBack: 'korval_goBack' },
    ready: 'reportview-data-request',
    messages: [milaToCoach, marenToCoach, earlierTalks, { type: 'korval_goBack' }, { type: 'close-iframe' }],
  },
  journey: {
    title: 'Scorecard',
    view: {
      intro: 'Well done! This is what you have reached on this journey.',
      fields: [
        { kind: 'note', label: 'Working at height: 82' },
        { kind: 'note', label: 'First aid: 74' },
        { kind: 'note', label: 'Teamwork: 91' },
      ],
      actions: [['Save as PDF', scorecard]],
    },
    ready: 'journey-data-request',
    messages: [scorecard, { type: 'close-iframe' }],
  },
  contest: {
    title: 'Contests',
    view: {
      intro: 'Three rounds, one winner. Everybody can join.',
      actions: [['Safety first', safetyContest]],
    },
    ready: 'Contest-Listing-Request',
    messages: [safetyContest],
  },
  quorbia: {
    title: 'Live event',
    view: {
      intro: 'You’re in. Sofia Marchetti will begin in a moment.',
      actions: [
        ['Make it small', { type: 'quorbia_minimize', message: { isTranslationEnabled: true } }],
        ['Leave', { type: 'quorbia_exitsession' }],
      ],
    },
    replies: { quorbia_backpress: 'quorbia_exitsession' },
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
    view: { film: '{origin}/assets/media/turbine.mp4', actions: [['Get the slides', slides]] },
    ready: 'initialize-zoom-video-player',
    messages: [
      { type: 'korval_navigateview', route: 'NotificationView', params: {} },
      { type: 'korval_fireEvent', params: { providerSessionId: 12 } },
      slides,
      { type: 'download_CPD_report', message: { url: '{origin}/assets/media/turbines.jpg' } },
    ],
  },
};
