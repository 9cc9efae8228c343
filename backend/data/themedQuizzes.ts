import { type Activity, ActivityType } from './activities.ts';

/** Question, options, numbers of the right ones (from 1), explanation, picture. */
type ThemedQuestion = [
  text: string,
  options: string[],
  right: number[],
  explanation?: string,
  picture?: string,
];

interface Content {
  /** The author's own words on the page before the quiz. */
  instruction: string | null;
  sections: [title: string, questions: ThemedQuestion[]][];
}

export interface ThemedQuiz {
  quizId: string;
  attemptsAllowed: number;
  /** As the platform names them. */
  settings: {
    markCompletionOnPassing?: boolean;
    timeLimitMinutes?: number;
    allQuestionsMandatory?: boolean;
    revealAnswersForCorrect?: boolean;
    revealAnswersForAll?: boolean;
    /** When right answers are shown: 0 never, 1 after each question, 2 in the end. */
    revealQuestionType?: number;
    hideSection?: boolean;
    doNotPublishResults?: boolean;
    passCriteria: number;
  };
  /** By language key. */
  content: Record<string, Content>;
}

/** Text as it is pasted from word processors: each piece has its own colour and font. */
const pasted = (html: string) =>
  `<span style="color: rgb(0, 0, 0); font-family: Calibri, sans-serif; font-size: 11pt;">${html}</span>`;

const weather: ThemedQuestion[] = [
  [
    `<p>${pasted('A wall of dark clouds is <b>ten kilometres</b> away. What now?')}</p>`,
    ['Finish the job first', 'Go down and wait', 'Climb higher to see better'].map(pasted),
    [2],
    `<p>${pasted('Lightning strikes up to <b>15 kilometres</b> ahead of the rain.')}</p>`,
  ],
  [
    'Which of these tell you that the wind picks up?',
    ['Whitecaps on the waves', 'Smoke that rises straight up', 'Flags that stand out', 'Dew on the grass'],
    [1, 3],
    'Whitecaps form at about 20 km/h. Flags stand out a little later.',
  ],
  [
    'What do you see here?',
    ['A turbine that stands in the wind', 'A turbine that is being built'],
    [1],
    'All three blades are there, and they turn.',
    '{origin}/assets/covers/turbine-1.svg',
  ],
];

const crew: ThemedQuestion[] = [
  [
    'Who may stop the work when something feels wrong?',
    ['The team lead', 'The control room', 'Everybody'],
    [3],
  ],
  ['How often do you check in by radio?', ['Every half hour', 'At noon', 'When there is news'], [1]],
];

const english = (...sections: Content['sections']): Record<string, Content> => ({
  en: { instruction: null, sections },
});
const oneSection = english(['Weather', weather]);

const titles: [activityId: number, name: string, quiz: ThemedQuiz][] = [
  [
    130801,
    'Sky and crew',
    {
      quizId: 'sky-and-crew',
      attemptsAllowed: 5,
      settings: { revealAnswersForAll: true, allQuestionsMandatory: true, passCriteria: 60 },
      content: {
        en: {
          instruction: `<p>${pasted('Take it together:')}</p><ul><li>${pasted('Read each question aloud.')}</li><li>${pasted('<b>Talk</b> before you answer.')}</li><li>${pasted('Look up afterwards what surprised you.')}</li></ul>`,
          sections: [
            ['Weather', weather],
            ['Crew', crew],
          ],
        },
      },
    },
  ],
  [
    130802,
    'Right or wrong?',
    {
      quizId: 'right-or-wrong',
      attemptsAllowed: 5,
      settings: { revealAnswersForCorrect: true, passCriteria: 60 },
      content: oneSection,
    },
  ],
  [
    130803,
    'Tell me why',
    {
      quizId: 'tell-me-why',
      attemptsAllowed: 5,
      settings: { revealQuestionType: 1, passCriteria: 60 },
      content: oneSection,
    },
  ],
  [
    130804,
    'Step by step',
    {
      quizId: 'step-by-step',
      attemptsAllowed: 5,
      settings: { revealQuestionType: 1, revealAnswersForCorrect: true, passCriteria: 60 },
      content: oneSection,
    },
  ],
  [
    130805,
    'Before the storm',
    {
      quizId: 'before-the-storm',
      attemptsAllowed: 3,
      settings: { timeLimitMinutes: 2, markCompletionOnPassing: true, passCriteria: 60 },
      content: oneSection,
    },
  ],
  [
    130806,
    'In your language',
    {
      quizId: 'in-your-language',
      attemptsAllowed: 5,
      settings: { passCriteria: 50 },
      content: {
        en: { instruction: null, sections: [['Crew', crew]] },
        fr: {
          instruction: null,
          sections: [
            [
              'Équipe',
              [
                [
                  'Qui peut arrêter le travail ?',
                  ['Le chef d’équipe', 'La salle de contrôle', 'Tout le monde'],
                  [3],
                ],
                ['Quand faut-il appeler par radio ?', ['Toutes les demi-heures', 'À midi'], [1]],
              ],
            ],
          ],
        },
      },
    },
  ],
];

export const themedQuizzes = titles.map(([, , quiz]) => quiz);

/** One quiz for each way to reveal answers, one against the clock and one in two languages. */
export const themedQuizActivities: Activity[] = titles.map(([activityId, name, { quizId, content }]) => {
  const volume = content.en.sections.flatMap(([, questions]) => questions).length;
  return {
    activityId,
    name,
    activityType: ActivityType.THEMED_QUIZ,
    volume,
    estimatedDuration: volume * 45,
    quizId,
  };
});
