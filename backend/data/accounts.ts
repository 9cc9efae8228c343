import { seeded } from '../seeded.ts';
import { crew } from './crew.ts';
import { widget } from './dashboardTitles.ts';

/** The roles that a person can have, as the app numbers them. */
export const Context = {
  SKILLMASTER: 1,
  LEARNER: 2,
  ADMINISTRATOR: 3,
  TEACHER: 4,
  STUDENT: 5,
} as const;

export interface Account {
  userId: number;
  userName: string;
  /** Guests have none: they come in by their link only. */
  password: string | null;
  dbPointer: string;
  firstName: string;
  lastName: string;
  email: string;
  mobileNumber: string;
  jobTitle: string;
  /** The picture that the person chose. Without one, a portrait is drawn. */
  picture?: string;
  contexts: number[];
  managerId: number | null;
  /** 1 active, 4 a guest of a live session. */
  userStatus: number;
  language: string;
  /** Choices of the user-defined fields, by field id. */
  fields: Record<number, number>;
  createdOn: string;
  lastMode: number | null;
  lastSignIn?: string;
  /** Must replace a password that somebody else gave out. */
  needsFirstPassword?: boolean;
  /** Has an agreement to sign after signing in. */
  hasToSign?: boolean;
  /** Is asked for feedback on something that ended. */
  hasSurvey?: boolean;
  /** Has to type this one-time code after the password. */
  oneTimeCode?: string;
  /** Settings of the organisation that differ for this person. */
  entitlements?: Record<string, unknown>;
  /** Begins and ends on-the-job trainings without codes. */
  trainsWithoutCodes?: boolean;
  /** How often the person may put off a coaching; without it, always. */
  coachingSkips?: number;
  /** Products of the platform, if the person's differ from those of the organisation. */
  products?: string[];
  /** Settings by their numbers, if the person's differ from those of the organisation. */
  settings?: Record<number, unknown>;
}

export const PASSWORD = 'Learn-1234';

/** The widget with surveys, trainings and whatever else waits for somebody. */
const waiting = widget('Waiting for you');

/** A dashboard with both kinds of lists whose address an organisation can choose itself. */
const ownLists = {
  title: 'Your learning',
  showTitle: true,
  learningProgress: widget('My progress'),
  customModulesCount1: widget('New this season', {
    url: 'api/lists/new-this-season',
    apiCallType: 'POST',
    params: { season: 'autumn' },
  }),
  customModulesCount2: widget('Before you go offshore', {
    url: '{origin}/svc/client-implementation/lists/before-going-offshore',
    params: ['site=12'],
  }),
  peopleEvaluations: waiting,
};

/** A dashboard for people who lead a team. */
const leadersBoard = {
  title: 'Your day',
  showTitle: true,
  peopleEvaluations: waiting,
  coaching: widget('Coaching'),
  learningProgress: widget('My progress'),
  myReportees: widget('My team'),
  continueLearning: widget('Pick up where you left off'),
  todo: widget('To do'),
  // Switched off, but it can still be opened as a page of its own.
  customModulesCount1: { ...ownLists.customModulesCount1, enabled: false },
};

/** A dashboard for those who train others. */
const trainersBoard = {
  title: 'Your day',
  showTitle: true,
  peopleEvaluations: waiting,
  skills: widget('My skills'),
  continueLearning: widget('Pick up where you left off'),
  todo: widget('To do'),
};

/** A dashboard that begins with the learner's skills. */
const skillsBoard = {
  title: 'Your skills',
  showTitle: true,
  mySkills: widget('My growth', { excludeNonKorvalSkills: false }),
  continueLearning: widget('Pick up where you left off'),
  peopleEvaluations: waiting,
};

/** A dashboard with the row of learning teams. */
const teamsBoard = {
  title: 'Your learning',
  showTitle: true,
  learningProgress: widget('My progress'),
  myTeams: widget('Learning teams'),
  continueLearning: widget('Pick up where you left off'),
  todo: widget('To do'),
  peopleEvaluations: waiting,
};

/** A dashboard for people who lead a crew. */
const crewBoard = {
  title: 'Your crew',
  showTitle: true,
  learningProgress: widget('My progress'),
  myReportees: widget('My crew'),
  continueLearning: widget('Pick up where you left off'),
  peopleEvaluations: waiting,
};

type Person = Partial<Account> & { about?: string };

const { SKILLMASTER, LEARNER, ADMINISTRATOR, TEACHER, STUDENT } = Context;

// userName, first name, last name, job title, and what differs from a usual account.
const people: Record<string, Array<[string, string, string, string, Person?]>> = {
  Nordwind: [
    ['mila', 'Mila', 'Andersen', 'Service technician', { about: 'learner', managerId: 102 }],
    [
      'jonas',
      'Jonas',
      'Berg',
      'Team lead, offshore',
      {
        about: 'manager with a team, with a dashboard of its trainings and an inbox of what waits for him',
        managerId: 104,
        entitlements: { ojtManagerDashboardConfig: { enabled: true }, dashboardConfig: leadersBoard },
      },
    ],
    [
      'sofia',
      'Sofia',
      'Marchetti',
      'Technical trainer',
      {
        about:
          'trainer, who needs no codes for on-the-job trainings; her feed tells kinds of posts apart, and her skills stand by program',
        contexts: [LEARNER, SKILLMASTER],
        trainsWithoutCodes: true,
        entitlements: {
          buzzEnabled: false,
          multiTypeBuzzEnabled: true,
          isProgramGroupingAvailable: true,
          dashboardConfig: trainersBoard,
        },
      },
    ],
    [
      'henrik',
      'Henrik',
      'Dahl',
      'Learning administrator',
      { about: 'administrator, no learner: refused', contexts: [ADMINISTRATOR] },
    ],
    [
      'noor',
      'Noor',
      'Haddad',
      'Apprentice',
      { about: 'has to set a first password', needsFirstPassword: true },
    ],
    ['tariq', 'Tariq', 'Aziz', 'Control room operator', { about: 'one-time code 2468', oneTimeCode: '2468' }],
    [
      'elif',
      'Elif',
      'Kaya',
      'Project engineer',
      { about: 'cookie consent pending', entitlements: { isCookieConsentEnabled: true } },
    ],
    [
      'ana',
      'Ana',
      'Ribeiro',
      'Site coordinator',
      { about: 'terms pending', entitlements: { canShowTermsAndConditions: true } },
    ],
    [
      'pavel',
      'Pavel',
      'Novak',
      'Crane operator',
      { about: 'mobile number to confirm, code 2468', entitlements: { canShowOTPView: true } },
    ],
    [
      'lukas',
      'Lukas',
      'Weber',
      'Warehouse clerk',
      { about: 'has to change the password', entitlements: { canShowPasswordChangeView: true } },
    ],
    [
      'yara',
      'Yara',
      'Costa',
      'Trainee',
      { about: 'one-time code 2468, then a first password', oneTimeCode: '2468', needsFirstPassword: true },
    ],
    [
      'kofi',
      'Kofi',
      'Mensah',
      'Service technician',
      {
        about:
          'has learning teams on the dashboard, and the menu entry that leads to an outside helmet check',
        managerId: 102,
        entitlements: { isHelmetAdherenceEnabled: true, dashboardConfig: teamsBoard },
      },
    ],
    [
      'ingrid',
      'Ingrid',
      'Solheim',
      'Service technician',
      {
        about: 'several notices at once: an agreement, the first choice of a language, a move to another app',
        managerId: 102,
        language: '',
        hasToSign: true,
        entitlements: { getAppSwitchDate: new Date(Date.now() + 6 * 86_400_000).toISOString() },
      },
    ],
    [
      'wei',
      'Wei',
      'Chen',
      'Blade specialist',
      {
        about:
          'agreement to sign, then two new contests; module lists of the organisation’s own on the dashboard',
        managerId: 102,
        hasToSign: true,
        entitlements: { dashboardConfig: ownLists },
      },
    ],
    [
      'lars',
      'Lars',
      'Nygaard',
      'Vessel coordinator',
      {
        about: 'has lists in tabs in place of a dashboard, and opens web links in a browser',
        managerId: 102,
        entitlements: {
          openWebLinksInTabs: true,
          isDashboardView: false,
          PaidSkillTabItem: { tabName: 'Premium', apiUrl: 'api/skill/getPaidSkillsForLearner/0' },
          CompletedSkillTabItem: { tabName: 'Mastered', apiUrl: 'api/skill/getCompletedSkillsForLearner/0' },
        },
      },
    ],
    [
      'rosa',
      'Rosa',
      'Lindholm',
      'Planner',
      {
        about: 'searches modules and content items apart, with filters and sorts',
        settings: { 39: { defaultSortType: 'popularity' } },
      },
    ],
    [
      'timo',
      'Timo',
      'Virtanen',
      'Electrician',
      {
        about: 'has the plain search, all matches at once, and skills that can be assessed from their cards',
        settings: { 39: '' },
        products: ['lxpgrowth'],
        entitlements: { dashboardConfig: skillsBoard },
      },
    ],
    [
      'nadia',
      'Nadia',
      'Rahman',
      'Service technician',
      {
        about: 'new colleague: her first steps come before the home',
        managerId: 102,
        fields: { 1: 1, 2: 1, 3: 1, 4: 2 },
        createdOn: new Date(Date.now() - 14 * 86_400_000).toISOString(),
      },
    ],
    [
      'olga',
      'Olga',
      'Petrova',
      'Meteorologist',
      { about: 'is asked for feedback as the home opens', hasSurvey: true },
    ],
    [
      'freya',
      'Freya',
      'Holm',
      'Site engineer',
      {
        about: 'sees skills by proficiency, with assessments that adapt to her',
        managerId: 102,
        products: ['lxpessentials'],
        entitlements: { dashboardConfig: skillsBoard },
      },
    ],
  ],
  Fjordpost: [
    ['astrid', 'Astrid', 'Lund', 'Parcel carrier', { about: 'learner, nearly everything switched off' }],
  ],
  AuroraHotels: [
    [
      'camille',
      'Camille',
      'Laurent',
      'Front desk',
      { about: 'learner of an edition of its own', managerId: 302 },
    ],
    ['diego', 'Diego', 'Fuentes', 'Hotel manager', { about: 'manager of that edition' }],
    [
      'noemi',
      'Noemi',
      'Keller',
      'Trainee',
      {
        about: 'new colleague: role, skills and avatar come before the home',
        managerId: 302,
        fields: { 1: 1, 2: 1, 3: 1, 4: 2 },
      },
    ],
  ],
  Lindenhof: [
    ['emma', 'Emma', 'Fischer', 'Class 8b', { about: 'student of a school', contexts: [STUDENT] }],
    ['samuel', 'Samuel', 'Okafor', 'Teacher', { about: 'teacher, no student: refused', contexts: [TEACHER] }],
  ],
};

const specialCrew: Record<string, Person> = {
  'aino.aalto': {
    about: 'crew lead under jonas, who coaches by the second generation of KPIs',
    entitlements: { isKpiMetricV2: true, dashboardConfig: crewBoard },
  },
  'edda.castro': { about: 'has to go through a coaching before anything else', coachingSkips: 0 },
};
/**
 * The id of the first crew member. Don't change it: results and photos depend on the crew's ids. People who
 * are added to the end of Nordwind's list get later ones.
 */
const firstOfCrew = 121;
people.Nordwind.splice(
  firstOfCrew - 101,
  0,
  ...crew.map(({ userName, firstName, lastName, jobTitle, lead }): (typeof people.Nordwind)[number] => [
    userName,
    firstName,
    lastName,
    jobTitle,
    { managerId: lead === null ? 102 : firstOfCrew + lead, ...specialCrew[userName] },
  ]),
);

const mailHosts: Record<string, string> = {
  Nordwind: 'nordwind.example',
  Fjordpost: 'fjordpost.example',
  AuroraHotels: 'aurora.example',
  Lindenhof: 'lindenhof.example',
};

const yearsAgo = (years: number) => new Date(Date.now() - years * 365 * 86_400_000).toISOString();

function createAccounts(): Account[] {
  return Object.entries(people).flatMap(([dbPointer, members], organisation) =>
    members.map(([userName, firstName, lastName, jobTitle, { about, ...special } = {}], index) => ({
      userId: (organisation + 1) * 100 + index + 1,
      userName,
      password: PASSWORD,
      dbPointer,
      firstName,
      lastName,
      email: `${userName}@${mailHosts[dbPointer]}`,
      mobileNumber: `4915550${(organisation + 1) * 10_000 + index + 101}`,
      jobTitle,
      contexts: [LEARNER],
      managerId: null,
      userStatus: 1,
      language: 'en',
      fields: { 1: (index % 4) + 1, 2: (index % 3) + 1, 3: 1, 4: 1 },
      createdOn: yearsAgo(1 + (index % 5)),
      lastMode: null,
      ...structuredClone(special),
    })),
  );
}

const firstLook = ['mila', 'jonas', 'sofia', 'nadia', 'camille'];

/** The accounts that the server names at its start, for a first look, each with its role. */
export const accountsToTry = Object.values(people)
  .flat()
  .filter(([userName]) => firstLook.includes(userName))
  .map(([userName, , , , person]) => ({ userName, role: person?.about?.split(/[,:]/)[0] ?? '' }));

export const accounts = seeded(createAccounts);

export const accountById = (userId: number) => accounts.now.find((one) => one.userId === userId);

/** Finds an account by user name or e-mail address, within one organisation if `dbPointer` names it. */
export function findAccount(nameOrEmail: string, dbPointer = ''): Account | undefined {
  const wanted = nameOrEmail.trim().toLowerCase();
  if (!wanted) return undefined;
  return accounts.now.find(
    (one) =>
      (one.userName.toLowerCase() === wanted || one.email.toLowerCase() === wanted) &&
      (!dbPointer || one.dbPointer.toLowerCase() === dbPointer.toLowerCase()),
  );
}

export const reporteesOf = (userId: number) => accounts.now.filter((one) => one.managerId === userId);
