import type { Motif } from './covers.ts';

type Element =
  | { kind: 'module'; id: number; day?: number }
  | { kind: 'item'; id: string; day?: number }
  | { kind: 'evaluation'; evaluationId: number; name: string; type: 2 | 3; day?: number; dueInDays?: number }
  | { kind: 'training'; ojtId: number; name: string; mentorId: number; day?: number };

export interface JourneyData {
  journeyId: number;
  name: string;
  description: string;
  motif: Motif;
  /** How learners go through the journey. Without it, everything is assigned at once. */
  flow?: 'free' | 'inOrder' | 'byDay';
  publishedDaysAgo: number;
  elements: Element[];
  /** Learners join the journey themselves. */
  isSelfEnrollable?: boolean;
  isDraft?: boolean;
  points?: number;
  hasScorecard?: boolean;
  /** At its end, learners are asked how it was: on a page of its own, or as an evaluation of this id. */
  endSurvey?: 'page' | number;
  /** Hours by skill, for journeys that adapt to the learner. */
  skillHours?: Record<number, number>;
}

const modules = (...ids: number[]): Element[] => ids.map((id) => ({ kind: 'module', id }));

const chosen: JourneyData[] = [
  {
    journeyId: 801,
    name: 'Ready for the night shift',
    description:
      '<p>Two short courses, and you are ready for the hours after sunset.</p><p>At the end a certificate waits for you.</p>',
    motif: 'turbine',
    flow: 'free',
    publishedDaysAgo: 3,
    elements: modules(1301, 1104),
    points: 50,
    hasScorecard: true,
    endSurvey: 811,
  },
  {
    journeyId: 802,
    name: 'Licensed to climb',
    description: '<p>Step by step up the tower: each part opens the next.</p>',
    motif: 'heart',
    flow: 'inOrder',
    publishedDaysAgo: 12,
    elements: [
      ...modules(1301, 1101),
      { kind: 'evaluation', evaluationId: 812, name: 'How do you work with others?', type: 2 },
      { kind: 'training', ojtId: 821, name: 'First climb with your mentor', mentorId: 102 },
      ...modules(1103),
      { kind: 'item', id: 'c4' },
    ],
    endSurvey: 'page',
  },
  {
    journeyId: 803,
    name: 'Your first hundred days',
    description: '',
    motif: 'people',
    flow: 'byDay',
    publishedDaysAgo: 14,
    elements: [
      { kind: 'module', id: 1701, day: 0 },
      {
        kind: 'evaluation',
        evaluationId: 813,
        name: 'How was your first week?',
        type: 3,
        day: 7,
        dueInDays: 5,
      },
      { kind: 'module', id: 1201, day: 14 },
      { kind: 'item', id: 'c2', day: 21 },
      { kind: 'training', ojtId: 822, name: 'A day on the service boat', mentorId: 0, day: 30 },
      { kind: 'module', id: 1601, day: 60 },
    ],
  },
  {
    journeyId: 804,
    name: 'Become a turbine expert',
    description: '',
    motif: 'bolt',
    publishedDaysAgo: 20,
    elements: [...modules(1301, 1305, 1306), { kind: 'item', id: 'c2' }],
    skillHours: { 13: 6, 43: 4, 44: 5, 14: 3 },
  },
  {
    journeyId: 805,
    name: 'A whole year of learning',
    description: '<p>A little every week.</p>',
    motif: 'route',
    flow: 'free',
    publishedDaysAgo: 40,
    // An empty list stands for the first hundred modules of the catalogue.
    elements: [],
  },
  {
    journeyId: 806,
    name: 'Winter at sea',
    description: '',
    motif: 'wave',
    publishedDaysAgo: 1,
    elements: modules(1102),
    isDraft: true,
  },
];

const offers: [name: string, description: string, motif: Motif, ...moduleIds: number[]][] = [
  [
    'Good with people',
    'Talks that help, a warm welcome, and texts that get read.',
    'people',
    1501,
    1503,
    1601,
  ],
  [
    'First on the scene',
    '<p style="text-align: justify;">What to do until <strong>help arrives</strong>:</p><ul><li>on the ground</li><li>up in the nacelle</li></ul>',
    'heart',
    1201,
    1102,
  ],
  [
    'From breeze to socket',
    'Follow the power from the first gust to the socket at home.',
    'turbine',
    1301,
    1305,
    1306,
    1307,
  ],
  ['Blades like new', 'Find damage while it is small, and repair it so that it lasts.', 'tools', 1401, 1301],
  ['Numbers you can trust', 'Charts that fool nobody, and data in safe hands.', 'chart', 1801, 1701],
  ['Safe with data', 'Ten minutes on what you may share, and with whom.', 'shield', 1701],
  ['Weather wise', 'Read the sky before you climb, and know when to come down.', 'wave', 1307, 1101],
  ['A crew of your own', 'For everybody who leads others for the first time.', 'people', 1501, 1503],
  ['Write, talk, listen', 'Say it clearly, on paper and face to face.', 'talk', 1601, 1501],
  [
    'Up and down the tower',
    'From the first check to a whole day on the training tower, with a rescue in between.',
    'turbine',
    1101,
    1102,
    1103,
  ],
  [
    'Calm in an emergency',
    'Practise until your hands know what to do by themselves.',
    'heart',
    1201,
    1102,
    1101,
  ],
  [
    'Turbines for everybody',
    'How wind becomes power, for people who never carry a toolbox.',
    'bolt',
    1301,
    1305,
  ],
];

export const journeys: JourneyData[] = [
  ...chosen,
  ...offers.map(
    ([name, description, motif, ...ids], index): JourneyData => ({
      journeyId: 830 + index,
      name,
      description,
      motif,
      flow: 'free',
      publishedDaysAgo: 5 + index * 6,
      elements: modules(...ids),
      isSelfEnrollable: true,
    }),
  ),
];
