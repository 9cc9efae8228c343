interface AssignmentQuestion {
  questionId: number;
  text: string;
  /** What learners wrote before the server started. */
  answer: string;
  maxPoint: number;
  /** Criteria for grading, each with its points and its share in per cent. */
  rubrics: [definition: string, targetScore: number, weightage: number][];
}

export interface Assignment {
  assignmentId: number;
  activityId: number;
  name: string;
  moduleName: string;
  questions: AssignmentQuestion[];
}

export const assignments: Assignment[] = [
  {
    assignmentId: 910,
    activityId: 91001,
    name: 'Plan a blade inspection',
    moduleName: 'Blade repair from the ground up',
    questions: [
      {
        questionId: 9101,
        text: 'Which tools do you take up, and in which order do you check the blade?',
        answer:
          'Lamp, tap hammer, camera, tape, all on lanyards. Root first, then along the leading edge to the tip, and back along the trailing edge.',
        maxPoint: 10,
        rubrics: [
          ['Names every tool that the job needs', 5, 50],
          ['Begins at the root', 5, 50],
        ],
      },
      {
        questionId: 9102,
        text: 'The wind picks up while you are outside. What do you do?',
        answer:
          'I tell my partner and the control room, secure the tools and come down while it is still easy.',
        maxPoint: 5,
        rubrics: [['Comes down in time', 5, 100]],
      },
    ],
  },
  {
    assignmentId: 920,
    activityId: 92001,
    name: 'Hand over a shift',
    moduleName: 'Leading a crew offshore',
    questions: [
      {
        questionId: 9201,
        text: 'Write your hand-over note.',
        answer:
          'N14 is back on the grid. N02 waits for a filter, which comes with the noon boat. Nobody is on a tower.',
        maxPoint: 10,
        rubrics: [],
      },
    ],
  },
  {
    assignmentId: 930,
    activityId: 130606,
    name: 'Your own plan',
    moduleName: 'A day at the turbine',
    questions: [
      {
        questionId: 9301,
        text: 'You have one day and two colleagues. What do you do first, and why?',
        answer: 'We look at the weather together: it decides what the day can hold.',
        maxPoint: 10,
        rubrics: [
          ['Safety comes first', 5, 60],
          ['Everybody has something to do', 5, 40],
        ],
      },
      {
        questionId: 9302,
        text: 'What could go wrong?',
        answer: 'The fog comes back, and the boat has to wait.',
        maxPoint: 5,
        rubrics: [['Looks ahead', 5, 100]],
      },
    ],
  },
  {
    assignmentId: 940,
    activityId: 130607,
    name: 'Look back',
    moduleName: 'A day at the turbine',
    questions: [
      {
        questionId: 9401,
        text: 'What would you do differently next time?',
        answer: 'Ask for help an hour earlier.',
        maxPoint: 10,
        rubrics: [
          ['Names one thing', 5, 50],
          ['Says how', 5, 50],
        ],
      },
    ],
  },
];

interface SeedAnswer {
  learner: string;
  assignmentId: number;
  /** In the order of the questions; null while nobody has judged them. */
  scores: (number | null)[];
}

/** What people have handed in already. */
export const seedAnswers: SeedAnswer[] = [
  { learner: 'mila', assignmentId: 910, scores: [8, null] },
  { learner: 'kofi', assignmentId: 910, scores: [null, null] },
  { learner: 'ingrid', assignmentId: 910, scores: [9, 5] },
  { learner: 'wei', assignmentId: 920, scores: [7] },
  { learner: 'kofi', assignmentId: 940, scores: [5] },
];
