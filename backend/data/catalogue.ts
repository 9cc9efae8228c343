import { type Activity, ActivityType, doc, link, quiz, usualQuiz, video, youtube } from './activities.ts';
import { courses } from './courses.ts';
import { courseTexts } from './courseTexts.ts';
import type { Motif } from './covers.ts';
import { deckActivities } from './decks.ts';
import { filmActivities } from './films.ts';
import { type Module, ModuleType } from './module.ts';
import { practice, takeAlong } from './practice.ts';
import { turbineQuizzes } from './quizzes.ts';
import { withReading } from './readings.ts';
import { skillById } from './skills.ts';
import { themedQuizActivities } from './themedQuizzes.ts';

const module = (
  moduleId: number,
  skillId: number,
  name: string,
  description: string,
  motif: Motif,
  activities: Activity[],
  more: Partial<Module> = {},
): Module => ({
  moduleId,
  skillId,
  moduleType: ModuleType.SELFPACED,
  name,
  description,
  motif,
  activities,
  publishedDaysAgo: 30,
  ...more,
});

const climbingDay: Activity[] = [
  { ...doc(110301, 'What to bring', 'pdf', [['Pack tonight', 'Boots, gloves, breakfast.']]), mappingType: 1 },
  { ...video(110302, 'The tower from above'), mappingType: 2 },
  {
    ...quiz(110303, 'How was the way up?', [['How many points of contact?', ['Two', 'Three'], [2], 1]]),
    mappingType: 3,
  },
];

/** Modules written by hand, which tests and notifications refer to. */
const chosen: Module[] = [
  module(
    1101,
    11,
    'Before you climb',
    '<p style="text-align: justify;">The checks that <strong>every</strong> climb starts with: weather, harness, partner, way down.</p>',
    'turbine',
    [
      doc(110101, 'The five checks', 'pdf', [
        [
          'Weather first',
          'Above 15 m/s nobody climbs.',
          'Lightning within 30 km: stay down.',
          'Ask again before you go up.',
        ],
        [
          'Your harness',
          'Look at every seam and buckle.',
          'Pull each strap hard, once.',
          'A harness that caught a fall is done.',
        ],
        [
          'Your partner',
          'You check them, they check you.',
          'Say what you see out loud.',
          'Nobody climbs alone.',
        ],
        [
          'The way down',
          'Know the rescue kit and where it hangs.',
          'Know who calls the control room.',
          'Then go.',
        ],
      ]),
      video(110102, 'How wind becomes power'),
      quiz(110103, 'Ready to climb?', [
        ['At which wind speed does nobody climb any more?', ['10 m/s', '15 m/s', '25 m/s'], [2], 1],
        [
          'What do you check together with your partner?',
          ['Both harnesses', 'The coffee', 'The way down'],
          [1, 3],
          2,
        ],
        [
          'Your harness caught a fall last week. What now?',
          ['Use it carefully', 'Replace it', 'Wash it'],
          [2],
          2,
        ],
      ]),
    ],
    { dueInDays: 5, isSequence: true, publishedDaysAgo: 20 },
  ),
  module(
    1102,
    11,
    'Rescue from the nacelle',
    'Bring a colleague down in under fifteen minutes, step by step.',
    'heart',
    [
      doc(110201, 'Rescue in seven steps', 'pdf', [
        ['Stay calm', 'Secure yourself first.', 'Talk to the person all the time.'],
        ['Call', 'Control room, channel 12.', 'Who, where, how many.'],
        ['Evacuate', 'Anchor, descender, edge protection.', 'Down at walking speed.'],
      ]),
      youtube(110202, 'Breathe out: a short film', 'aqz-KE-bpKQ', 635),
    ],
    { dueInDays: 12, prerequisites: [1101], publishedDaysAgo: 12 },
  ),
  module(1103, 11, 'Climbing day in Esbjerg', 'A full day on the training tower.', 'turbine', climbingDay, {
    moduleType: ModuleType.CLASSROOM,
    batches: [
      {
        batchId: 51,
        name: 'Crew A, climbing day in Esbjerg',
        startsIn: 9,
        days: 1,
        place: 'Training tower, Esbjerg',
      },
      {
        batchId: 52,
        name: 'Crew B, climbing day in Esbjerg',
        startsIn: 23,
        days: 1,
        place: 'Training tower, Esbjerg',
      },
    ],
  }),
  module(
    1104,
    11,
    'Night climbs',
    'Lights, radio and the rules for the hours after sunset.',
    'turbine',
    [doc(110401, 'When the sun is gone', 'pdf', [['Light first', 'One lamp on, one in the pocket.']])],
    { isLockedInJourney: true },
  ),
  module(
    1201,
    12,
    'First aid refresher',
    'Bleeding, burns, breathing: what to do until help arrives.',
    'heart',
    [
      doc(120101, 'Three things that save lives', 'pdf', [
        ['Stop the bleeding', 'Press hard. Keep pressing.', 'Lift the arm or leg.'],
        ['Free the airway', 'Tilt the head back.', 'Look, listen, feel for ten seconds.'],
        ['Press and breathe', '30 times pressing, 2 breaths.', '100 to 120 a minute.'],
      ]),
      link(120102, 'Where the kits hang', 'first-aid-kits'),
    ],
    { dueInDays: -2, publishedDaysAgo: 60 },
  ),
  module(1202, 12, 'Ask the offshore doctor', 'An hour for every question about health at sea.', 'talk', [], {
    moduleType: ModuleType.LIVE,
    session: { startsIn: 3, minutes: 60 },
  }),
  module(
    1301,
    13,
    'From a breeze to the grid',
    'What happens between the first gust and the socket at home.',
    'turbine',
    [
      video(130101, 'A turbine in two minutes'),
      doc(130102, 'Inside the nacelle', 'pptx', [
        ['Rotor and hub', 'Three blades, up to 80 metres each.', 'Pitch motors turn them into the wind.'],
        ['Gearbox and generator', 'From 12 to 1500 turns a minute.', 'Here the power is made.'],
      ]),
    ],
    { publishedDaysAgo: 90, version: 3 },
  ),
  ...[2, 1].map((version) =>
    module(
      1304 - version,
      13,
      'From a breeze to the grid',
      'What happens between the first gust and the socket at home.',
      'turbine',
      [doc(130_400 - version, 'Inside the nacelle', 'pptx', [['Rotor and hub', 'Three blades, one hub.']])],
      { publishedDaysAgo: 900 - version * 200, version, versionOf: 1301 },
    ),
  ),
  module(
    1305,
    13,
    'Do you know your turbine?',
    'Six quizzes: for a start, against the clock, and one that counts.',
    'turbine',
    turbineQuizzes,
    { publishedDaysAgo: 8, isSampler: true },
  ),
  module(
    1306,
    13,
    'A day at the turbine',
    'A page, a film, two exercises and a plan of your own.',
    'turbine',
    practice,
    { publishedDaysAgo: 7, isSampler: true },
  ),
  module(
    1307,
    13,
    'When the weather turns',
    'Take it along: it works where there is no connection.',
    'wave',
    takeAlong,
    { publishedDaysAgo: 6, isSampler: true },
  ),
  module(
    1308,
    13,
    'Ready for the weather?',
    'Six bright quizzes about sky and crew, one question at a time.',
    'wave',
    themedQuizActivities,
    { publishedDaysAgo: 5, isSampler: true },
  ),
  module(
    1319,
    13,
    'Watch, listen, climb',
    'Short films about safe ways up, and a sound worth knowing.',
    'turbine',
    filmActivities,
    { publishedDaysAgo: 4 },
  ),
  module(
    1320,
    13,
    'Small cards, big wind',
    '<p style="text-align: justify;"><em>Five minutes</em> with a deck in your hand: swipe, look, answer.</p>',
    'turbine',
    deckActivities,
    { publishedDaysAgo: 3 },
  ),
  module(
    1401,
    14,
    'Blade repair from the ground up',
    'Spot erosion, cracks and lightning marks before they grow.',
    'tools',
    [
      doc(140101, 'Damage atlas', 'pdf', [
        ['Leading edge erosion', 'Rain is sandpaper at 300 km/h.', 'Class 1 to 5: photograph and report.'],
        ['Lightning marks', 'Small hole outside, large hole inside.', 'Always open an inspection.'],
      ]),
    ],
    { price: 40, publishedDaysAgo: 4, authorId: 103 },
  ),
  module(
    1402,
    14,
    'Licence for rotor inspections',
    '<p>For people who <b>sign off</b> repairs:</p><ul><li>what the law asks for</li><li>how to measure and record</li><li>when to stop a turbine</li></ul><p>Ends with an exam.</p>',
    'tools',
    [
      doc(140201, 'What you sign', 'pdf', [
        ['Your name counts', 'You say that it is safe.', 'Take the time that it takes.'],
      ]),
    ],
    { price: 480, publishedDaysAgo: 6 },
  ),
  module(
    1501,
    15,
    'Good one-to-one talks',
    'Half an hour that your people look forward to.',
    'people',
    [
      doc(150101, 'A simple plan', 'docx', [
        ['Ask first', 'How are you, really?', 'What went well since last time?'],
        ['Agree on one thing', 'One step, one date, one name.'],
      ]),
      link(150102, 'Questions worth asking', 'questions'),
    ],
    { dueInDays: 20 },
  ),
  module(
    1502,
    15,
    'Leading a crew offshore',
    'Two weeks on board, twelve people, one of them you.',
    'wave',
    [doc(150201, 'Your first evening', 'docx', [['Eat together', 'Names before rules.', 'Then the rules.']])],
    { needsApproval: true },
  ),
  module(1503, 15, 'Welcome, new colleague', 'The first week decides whether people stay.', 'people', [
    doc(150301, 'The first week', 'pdf', [['Monday', 'A desk, a badge, a lunch date.']]),
    {
      ...doc(150302, 'La première semaine', 'pdf', [['Lundi', 'Un bureau, un badge, un déjeuner.']]),
      language: 'fr',
      variantOf: 150301,
    },
    {
      ...doc(150303, 'الأسبوع الأول', 'pdf', [['الاثنين', 'مكتب وبطاقة وموعد غداء.']]),
      language: 'ar',
      variantOf: 150301,
    },
  ]),
  module(1601, 16, 'Writing that gets read', 'An open online course on clear writing.', 'talk', [], {
    moduleType: ModuleType.MOOC,
    provider: { partnerId: 8, name: 'edX', url: 'https://www.edx.org/' },
  }),
  module(
    1701,
    17,
    'Data protection in ten minutes',
    'Names, numbers, pictures: what you may share and with whom.',
    'shield',
    [
      doc(170101, 'The short version', 'pdf', [
        ['Is it about a person?', 'Then it is protected.', 'A photo counts, too.'],
        ['Do I need it?', 'No: delete it.', 'Yes: lock it and say why.'],
      ]),
      quiz(
        170102,
        'Share or not?',
        [
          [
            'A colleague asks for the home address of another one.',
            ['Send it', 'Ask the person first'],
            [2],
            1,
          ],
        ],
        { ...usualQuiz, isPassNeeded: true },
      ),
    ],
    { dueInDays: 1, publishedDaysAgo: 14 },
  ),
  module(
    1801,
    18,
    'Charts that tell the truth',
    'Pick the right chart and read it without being fooled.',
    'chart',
    [link(180101, 'Five honest charts', 'charts')],
  ),
  module(
    2101,
    21,
    'Safe on icy streets',
    'Shoes, pace and the trick with the penguin.',
    'route',
    [
      doc(210101, 'Walk like a penguin', 'pdf', [
        ['Short steps', 'Weight over the front foot.', 'Hands free.'],
      ]),
    ],
    { dueInDays: 7 },
  ),
  module(
    3101,
    31,
    'The first minute',
    'Eye contact, a name, a glass of water.',
    'talk',
    [
      doc(310101, 'Arrivals', 'pdf', [
        ['Look up', 'Within three steps.', 'Smile before you speak.'],
        ['Use the name', 'Once at the desk, once at the lift.'],
      ]),
    ],
    { dueInDays: 3 },
  ),
  module(3201, 32, 'Cold chain', 'Keep it below seven degrees, all the way.', 'shield', [
    link(320101, 'Temperatures at a glance', 'temperatures'),
  ]),
];

/** Quizzes in safety skills count as completed only once they are passed. */
function withExams(module: Module): Module {
  if (skillById(module.skillId).category !== 'Safety') return module;
  const activities = module.activities.map((one) =>
    one.activityType === ActivityType.QUIZ
      ? { ...one, settings: { ...one.settings, isPassNeeded: true } }
      : one,
  );
  return { ...module, activities };
}

export const modules: Module[] = [...chosen, ...courses]
  .map(withExams)
  .map((one) =>
    one.moduleType === ModuleType.SELFPACED ? withReading(one, courseTexts[one.skillId]?.notes ?? []) : one,
  );

export const moduleById = (moduleId: number) => modules.find((one) => one.moduleId === moduleId);

/** How many activities of each module people have completed at the start, by user name. */
export const startingProgress: Record<string, Record<number, number>> = {
  mila: { 1101: 1, 1102: 0, 1103: 1, 1201: 1, 1202: 0, 1301: 2, 1701: 0 },
  jonas: { 1101: 3, 1501: 1, 1701: 2 },
  sofia: { 1101: 3, 1401: 0 },
  kofi: { 1101: 2, 1201: 2, 1305: 0, 1306: 0, 1307: 0, 1308: 0, 1319: 2, 1320: 0 },
  ingrid: { 1101: 3, 1301: 1 },
  lars: { 1306: 0 },
  astrid: { 2101: 0 },
  camille: { 3101: 0 },
  diego: { 3101: 1 },
};
