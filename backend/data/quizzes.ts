import { type Activity, type Question, quiz } from './activities.ts';

const WIND = 'Wind and rotor';
const POWER = 'Power and grid';

const questions: Question[] = [
  [
    'What makes a rotor turn?',
    ['The wind that flows past its blades', 'A motor in the hub', 'The weight of the blades'],
    [1],
    1,
    {
      section: WIND,
      explanation:
        '<p>The air flows faster over one side of a blade. That <b>lifts</b> it, as it lifts a wing.</p>',
    },
  ],
  [
    'The wind is twice as strong. How much more power is in it?',
    ['Twice as much', 'Four times as much', 'Eight times as much'],
    [3],
    2,
    { section: WIND, explanation: 'Power grows with the cube of the wind’s speed: 2 × 2 × 2.' },
  ],
  [
    '<p>Look at the picture. What should you <b>never</b> do under these blades?</p>' +
      '<p><img src="{origin}/assets/covers/turbine-1.svg" alt="A turbine in the field"></p>',
    ['Stand there in frost', 'Take a photo', 'Call the control room'],
    [1],
    2,
    {
      section: WIND,
      explanation: JSON.stringify({
        entityMap: {},
        blocks: [
          { text: 'Ice comes off without a warning.', type: 'unstyled', inlineStyleRanges: [] },
          { text: 'Keep 200 metres away.', type: 'unordered-list-item' },
          { text: 'Wait until the turbine was inspected.', type: 'unordered-list-item' },
        ],
      }),
    },
  ],
  [
    'Which parts are in the nacelle? Choose all of them.',
    ['The gearbox', 'The generator', 'The foundation', 'The brake'],
    [1, 2, 4],
    3,
    { section: POWER },
  ],
  [
    'Why does a turbine stand still in a storm, although there is so much wind that it could fill every socket in ' +
      'the village below with power for a whole day, and although everybody who drives past asks the same question?',
    [
      'To protect itself: the forces on blades, bearings and tower would grow faster than the power that is won',
      'Because the people in the control room have gone home',
      'Because the grid is switched off in every storm',
    ],
    [1],
    1,
    { section: POWER },
  ],
];

const frenchQuestions: Question[] = [
  ['Qu’est-ce qui fait tourner un rotor ?', ['Le vent sur les pales', 'Un moteur dans le moyeu'], [1], 1],
  [
    'Le vent est deux fois plus fort. Combien de fois plus de puissance ?',
    ['Deux fois', 'Quatre fois', 'Huit fois'],
    [3],
    2,
  ],
];

const settings = { passCriteria: 60, reattemptsAllowed: -1, shouldRevelExplanation: true };

/** A quiz for each kind of settings. */
export const turbineQuizzes: Activity[] = [
  quiz(130501, 'Warm up', questions, settings),
  {
    ...quiz(130551, 'Échauffement', frenchQuestions, settings),
    language: 'fr',
    variantOf: 130501,
  },
  quiz(130502, 'Against the clock', questions, {
    ...settings,
    allowedDuration: 2,
    allowPartialSubmission: false,
  }),
  quiz(130503, 'Learn as you answer', questions, { ...settings, shouldRevealExplanationByQuestion: true }),
  quiz(130504, 'No way back', questions, {
    ...settings,
    allowOnlyForwardNavigation: true,
    allowedDuration: 5,
  }),
  quiz(130505, 'The exam', questions, {
    ...settings,
    passCriteria: 80,
    isPassNeeded: true,
    reattemptsAllowed: 2,
    isReattemptToBeatScore: true,
    markingScheme: ['Easy', 'Medium', 'Difficult'].map((difficultyLevelName, index) => ({
      difficultyLevelId: index + 1,
      difficultyLevelName,
      positivePoints: index + 1,
      negativePoints: -1,
    })),
  }),
  quiz(130506, 'With your camera on', questions.slice(0, 3), {
    ...settings,
    isProctoredQuiz: true,
    allowedDuration: 3,
  }),
];
