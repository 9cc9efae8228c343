export const ActivityType = {
  DOCUMENT: 1,
  ASSIGNMENT: 2,
  QUIZ: 3,
  WEBLINK: 6,
  VIDEO: 8,
  INTERACTIVE: 9,
  YOUTUBE: 11,
  FLASHCARDS: 12,
  THEMED_QUIZ: 13,
} as const;

export type Page = [heading: string, ...lines: string[]];
/** Question, options, numbers of the right ones (from 1), and 1 easy, 2 medium, 3 difficult. */
export type Question = [
  text: string,
  options: string[],
  right: number[],
  level: number,
  more?: { section?: string; explanation?: string },
];

interface Common {
  activityId: number;
  name: string;
  /** Number of pages, questions or seconds. */
  volume: number;
  /** Seconds that a learner usually takes. */
  estimatedDuration: number;
  /** In a classroom module: 1 before, 2 in and 3 after the training. */
  mappingType?: 1 | 2 | 3;
  /** English by default. `variantOf`: for a translation, the id of the original. */
  language?: string;
  variantOf?: number;
}

export type Activity = Common &
  (
    | { activityType: typeof ActivityType.DOCUMENT; extension: string; pages: Page[] }
    | { activityType: typeof ActivityType.QUIZ; questions: Question[]; settings: Record<string, unknown> }
    | { activityType: typeof ActivityType.WEBLINK; article: string }
    | { activityType: typeof ActivityType.VIDEO }
    | { activityType: typeof ActivityType.FLASHCARDS }
    | { activityType: typeof ActivityType.YOUTUBE; videoId: string }
    | { activityType: typeof ActivityType.ASSIGNMENT }
    | { activityType: typeof ActivityType.THEMED_QUIZ; quizId: string }
    | {
        activityType: typeof ActivityType.INTERACTIVE;
        /** Format of the usage data that the package sends: a SCORM record, or flat fields. */
        sends: 'scorm' | 'flat';
        settings: Record<string, unknown>;
      }
  );

/** Settings of most quizzes; -1 allows any number of attempts. */
export const usualQuiz = { passCriteria: 60, reattemptsAllowed: -1, shouldRevelExplanation: true };

export const doc = (activityId: number, name: string, extension: string, pages: Page[]): Activity => ({
  activityId,
  name,
  activityType: ActivityType.DOCUMENT,
  volume: pages.length,
  estimatedDuration: pages.length * 60,
  extension,
  pages,
});

export const quiz = (
  activityId: number,
  name: string,
  questions: Question[],
  settings: Record<string, unknown> = usualQuiz,
): Activity => ({
  activityId,
  name,
  activityType: ActivityType.QUIZ,
  volume: questions.length,
  estimatedDuration: questions.length * 45,
  questions,
  settings,
});

export const link = (activityId: number, name: string, article: string): Activity => ({
  activityId,
  name,
  activityType: ActivityType.WEBLINK,
  volume: 1,
  estimatedDuration: 180,
  article,
});

const VIDEO_SECONDS = 20;

export const video = (activityId: number, name: string): Activity => ({
  activityId,
  name,
  activityType: ActivityType.VIDEO,
  volume: VIDEO_SECONDS,
  estimatedDuration: VIDEO_SECONDS,
});

export const youtube = (activityId: number, name: string, videoId: string, seconds: number): Activity => ({
  activityId,
  name,
  activityType: ActivityType.YOUTUBE,
  volume: seconds,
  estimatedDuration: seconds,
  videoId,
});

export const packaged = (
  activityId: number,
  name: string,
  sends: 'scorm' | 'flat',
  settings: Record<string, unknown> = {},
): Activity => ({
  activityId,
  name,
  activityType: ActivityType.INTERACTIVE,
  volume: 1,
  estimatedDuration: 120,
  sends,
  settings,
});

/** The questions are those of the assignment with the same activity id. */
export const assignment = (activityId: number, name: string, questions: number): Activity => ({
  activityId,
  name,
  activityType: ActivityType.ASSIGNMENT,
  volume: questions,
  estimatedDuration: questions * 300,
});

/** The activities without their translations into other languages. */
export const untranslated = (activities: Activity[]) =>
  activities.filter(({ variantOf }) => variantOf === undefined);
