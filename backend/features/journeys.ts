import type { Account } from '../data/accounts.ts';
import { type JourneyData, journeys } from '../data/journeys.ts';
import { ModuleType } from '../data/module.ts';
import { skillById } from '../data/skills.ts';
import {
  completedOn,
  dayAt,
  enrol,
  findModule,
  itemsOf,
  learnerOf,
  mix,
  modulesOf,
  percentageOf,
} from '../learning.ts';
import { itemRecord, moduleRecord, skillRecord } from '../records.ts';
import { badRequest, html, notAllowed, notFound, Refusal, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { scoreOf } from '../skillStates.ts';
import { webPage } from '../web/webPage.ts';
import { assignTraining, hasCompletedTraining } from './ojt.ts';

const SERVICE = '/svc/skill-learning/api';
const DB_POINTER = 'Nordwind';
const Kind = { MODULE: 1, ARTIFACTS: 2, EVALUATION: 4, OJT: 5 } as const;
const Enrolment = { NONE: 0, PUSH: 1, SELF: 2 } as const;
const Flow = { free: 1, inOrder: 2, byDay: 3 } as const;
const Approval = { DRAFT: 1, APPROVED: 3 } as const;
const ADAPTIVE = 2;
const LEARNERS_OWN_ANSWER = 1;

/** Journeys that learners have joined, by user id. The two sets below hold evaluations, as "user/run". */
const joined = seeded(() => new Map([[101, new Set([830])]]));
const begun = seeded(() => new Set<string>());
const answered = seeded(() => new Set<string>());

const joinedBy = ({ userId }: Account) => joined.now.get(userId) ?? new Set<number>();
const runOf = (evaluationId: number) => evaluationId * 10;
const keyOf = ({ userId }: Account, evaluationId: number) => `${userId}/${runOf(evaluationId)}`;

/** Takes the answer to an evaluation of a journey; false for any other. */
export function answerInJourney(evaluationRunId: number, me: Account): boolean {
  const isKnown = journeys.some(
    ({ endSurvey, elements }) =>
      (typeof endSurvey === 'number' && runOf(endSurvey) === evaluationRunId) ||
      elements.some((one) => one.kind === 'evaluation' && runOf(one.evaluationId) === evaluationRunId),
  );
  const key = `${me.userId}/${evaluationRunId}`;
  if (isKnown && answered.now.has(key)) throw badRequest('This has been answered already.');
  if (isKnown) answered.now.add(key);
  return isKnown;
}

function findJourney(journeyId: unknown, me: Account): JourneyData {
  const found = journeys.find((one) => one.journeyId === Number(journeyId));
  if (!found || me.dbPointer !== DB_POINTER) throw notFound('This journey');
  return found;
}

const enrolmentIn = ({ journeyId, isSelfEnrollable }: JourneyData, me: Account) =>
  isSelfEnrollable ? (joinedBy(me).has(journeyId) ? Enrolment.SELF : Enrolment.NONE) : Enrolment.PUSH;

const elementsOf = ({ elements }: JourneyData, me: Account): JourneyData['elements'] =>
  elements.length
    ? elements
    : modulesOf(me)
        .slice(0, 100)
        .map(({ moduleId: id }) => ({ kind: 'module', id }));

function journeyModule(moduleId: number, me: Account) {
  const module = findModule(moduleId, me);
  const record = moduleRecord(module, me);
  const batch = record.batchInfo;
  const isEnrolled = record.isEnrolledAlready;
  return {
    ...record,
    id: moduleId,
    imageUrl: record.moduleImageUrl,
    isAssigned: isEnrolled,
    isEnrolled,
    dueDate: record.completionDueDate || null,
    currUserCompletion: record.completionPercentage,
    learningItemType: Kind.MODULE,
    learningHoursCompleted: (record.estimatedTime / 60) * (record.completionPercentage / 100),
    ...(batch && {
      batchMeta: '{"isNominationBatch":false}',
      batchStartDate: batch.batchStartDate,
      batchEndDate: batch.batchEndDate,
      batchStatus: batch.batchStatus,
      participantBatchStatus: record.completionPercentage === 100 ? 0 : 1,
    }),
  };
}

function journeyItem(id: string, me: Account) {
  const item = itemsOf(me).find((one) => one.id === id);
  if (!item) throw notFound('This content item');
  const record = itemRecord(item, me);
  return {
    ...record,
    percentageCompletion: record.completionPercentage,
    completedOn: record.isCompleted ? dayAt(-2, 15) : null,
    enrolledOn: record.isEnrolled ? dayAt(-6) : null,
    learningHoursCompleted: record.timeSpent / 3600,
  };
}

const countsOf = (evaluationId: number, type: number, me: Account): string | undefined => {
  const key = keyOf(me, evaluationId);
  if (!begun.now.has(key) && !answered.now.has(key)) return undefined;
  const selfCompletedCount = answered.now.has(key) ? 1 : 0;
  const others = type === 2 && { peerCount: 2, peerCompletedCount: 1 };
  return JSON.stringify({ selfCount: 1, selfCompletedCount, ...others });
};

function elementRecord(element: JourneyData['elements'][number], { journeyId }: JourneyData, me: Account) {
  const launchDay = element.day ?? 0;
  switch (element.kind) {
    case 'module':
      return { ...journeyModule(element.id, me), launchDay };
    case 'item':
      return { ...journeyItem(element.id, me), launchDay };
    case 'training':
      return {
        id: element.ojtId,
        ojtId: element.ojtId,
        ojtName: element.name,
        mentorId: element.mentorId,
        isEnrolled: begun.now.has(keyOf(me, element.ojtId)),
        isCompleted: hasCompletedTraining(element.ojtId, me),
        evaluationId: element.ojtId,
        evaluationRunId: 0,
        launchDay,
      };
    default: {
      const { evaluationId, type, name, dueInDays } = element;
      const userCompletion = countsOf(evaluationId, type, me);
      return {
        evaluationId,
        evaluationName: name,
        evaluationType: type,
        evaluationCategory: LEARNERS_OWN_ANSWER,
        evaluationRunId: userCompletion ? runOf(evaluationId) : 0,
        evaluationDueDate: dueInDays === undefined ? null : dayAt(dueInDays, 18),
        userCompletion,
        learningItemType: Kind.EVALUATION,
        mandatoryId: 0,
        journeyId,
        launchDay,
      };
    }
  }
}

function isDone(element: JourneyData['elements'][number], me: Account): boolean {
  if (element.kind === 'module') return percentageOf(findModule(element.id, me), me) === 100;
  if (element.kind === 'item') return learnerOf(me).items.get(element.id) === 100;
  if (element.kind === 'training') return hasCompletedTraining(element.ojtId, me);
  return answered.now.has(keyOf(me, element.evaluationId));
}

function summary(journey: JourneyData, me: Account) {
  const { journeyId, name, description, flow, endSurvey, skillHours, hasScorecard } = journey;
  const elements = elementsOf(journey, me);
  const doneCount = elements.filter((element) => isDone(element, me)).length;
  const completedPercentage = Math.floor((doneCount / elements.length) * 100);
  const isAnswered = answered.now.has(`${me.userId}/page/${journeyId}`);
  const evaluationId = typeof endSurvey === 'number' ? endSurvey : 0;
  const isEvaluationOpen = evaluationId > 0 && !answered.now.has(keyOf(me, evaluationId));
  return {
    journeyId,
    journeyName: name,
    journeyDescription: description,
    status: journey.isDraft ? Approval.DRAFT : Approval.APPROVED,
    journeyType: skillHours ? ADAPTIVE : 1,
    durationDays: Math.max(0, ...elements.map(({ day = 0 }) => day)) || elements.length,
    enrollmentType: enrolmentIn(journey, me),
    moduleCount: elements.length,
    completedPercentage,
    currentUserCompletion: completedPercentage,
    publishedOn: dayAt(-journey.publishedDaysAgo),
    points: journey.points ?? 0,
    scorecardId: hasScorecard ? journeyId : 0,
    scorecardMetaData: '{"isMobileViewEnabled":true}',
    evaluationId: isEvaluationOpen ? evaluationId : 0,
    evaluationRunId: isEvaluationOpen ? runOf(evaluationId) : 0,
    userSurveyUrl: endSurvey === 'page' ? `{origin}/web/journey-surveys/${me.userId}/${journeyId}` : '',
    journeyUserMeta: JSON.stringify({ webhookResponse: isAnswered ? 'answered' : '' }),
    journeyMetaData: JSON.stringify({
      isPublished: !journey.isDraft,
      assignmentType: flow ? 2 : 1,
      assignmentFlow: flow ? Flow[flow] : 0,
      isCertificateAvailable: !skillHours,
      ...(endSurvey === 'page' && { surveyId: 9 }),
    }),
  };
}

const hoursOf = (skillId: number, target: number, me: Account) => {
  const own = modulesOf(me).filter((module) => module.skillId === skillId);
  const share = own.reduce((sum, module) => sum + percentageOf(module, me), 0) / (own.length * 100 || 1);
  return Math.round(target * share * 10) / 10;
};

const skillRows = ({ skillHours = {} }: JourneyData, me: Account) =>
  Object.entries(skillHours).map(([id, targetLearningHours]) => {
    const skillId = Number(id);
    const completedLearningHours = hoursOf(skillId, targetLearningHours, me);
    const currentSkillScore = scoreOf(me, skillId);
    const gained = Math.round((completedLearningHours / targetLearningHours) * 20);
    return {
      skillId,
      skillName: skillById(skillId).name,
      skillImageUrl: `{origin}/assets/covers/${skillById(skillId).motif}-${skillId}.svg`,
      targetLearningHours,
      completedLearningHours,
      initialSkillScore: Math.max(0, currentSkillScore - gained),
      currentSkillScore,
    };
  });

function learningItems(journey: JourneyData, me: Account) {
  const elements = elementsOf(journey, me);
  const listed = (kind: string) =>
    elements.filter((one) => one.kind === kind).map((one) => elementRecord(one, journey, me));
  const skills = skillRows(journey, me);
  const sum = (key: 'targetLearningHours' | 'completedLearningHours') =>
    skills.reduce((total, skill) => total + skill[key], 0);
  return {
    ...summary(journey, me),
    learningItems: elements.map((one) => ({
      learningItemType: {
        module: Kind.MODULE,
        item: Kind.ARTIFACTS,
        evaluation: Kind.EVALUATION,
        training: Kind.OJT,
      }[one.kind],
      id: one.kind === 'evaluation' ? one.evaluationId : one.kind === 'training' ? one.ojtId : one.id,
      launchDay: one.day ?? 0,
      ...(one.kind === 'evaluation' && { mandatoryId: 0 }),
    })),
    modules: listed('module'),
    artifacts: listed('item'),
    evaluations: listed('evaluation'),
    ojts: listed('training'),
    ...(journey.skillHours && {
      targetLearningHours: sum('targetLearningHours'),
      completedLearningHours: sum('completedLearningHours'),
    }),
  };
}

const DURATIONS = [
  [0, 10],
  [10, 30],
  [30, Number.POSITIVE_INFINITY],
];

function offer(journey: JourneyData, me: Account) {
  const { journeyId, name, description } = journey;
  const elements = journey.elements.flatMap((one) => (one.kind === 'module' ? findModule(one.id, me) : []));
  const skillIds = [...new Set(elements.map(({ skillId }) => skillId))];
  return {
    journeyId,
    journeyName: name,
    journeyDescription: description,
    journeyImageUrlList: elements.map(
      ({ motif, moduleId }) => `{origin}/assets/covers/${motif}-${moduleId}.svg`,
    ),
    durationDays: journeyId % 5 === 0 ? 1 : elements.length * 8,
    elementsCount: elements.length,
    skillCount: skillIds.length,
    skillIds,
    learnersCount: 1 + mix(journeyId),
    isEnrolled: joinedBy(me).has(journeyId),
    publishedDate: dayAt(-journey.publishedDaysAgo),
  };
}

type Offer = ReturnType<typeof offer>;

const sorts: Record<string, (one: Offer) => string | number> = {
  publishedDate: ({ publishedDate }) => publishedDate,
  duration: ({ durationDays }) => durationDays,
  popularity: ({ learnersCount }) => learnersCount,
  name: ({ journeyName }) => journeyName,
};

const tagOf = ({ journeyId }: Offer) => 1 + (journeyId % 2);

function isWanted(one: Offer, body: Record<string, any>, text: string): boolean {
  const { skillFilterValue: skills = [], durationFilterValue: times = [], tagFilterValue: tags = [] } = body;
  const isLong = (code: number) => {
    const [from, to] = DURATIONS[code - 1];
    return one.durationDays > from && one.durationDays <= to;
  };
  return (
    one.journeyName.toLowerCase().includes(text.toLowerCase()) &&
    (!skills.length || one.skillIds.some((id) => skills.includes(id))) &&
    (!times.length || times.some(isLong)) &&
    (!tags.length || tags.includes(tagOf(one)))
  );
}

const offersFor = (me: Account) =>
  me.dbPointer === DB_POINTER ? journeys.filter(({ isSelfEnrollable }) => isSelfEnrollable) : [];

const survey = `<form id="survey">
  <label>How was your journey? <input name="answer" required></label>
  <button>Submit</button>
</form>`;
/** The journeys that somebody follows, each with its modules. */
export const followedJourneys = (person: Account) =>
  (person.dbPointer === DB_POINTER ? journeys : [])
    .filter((one) => !one.isDraft && enrolmentIn(one, person) !== Enrolment.NONE)
    .map((journey) => ({
      journey,
      modules: elementsOf(journey, person).flatMap((one) =>
        one.kind === 'module' ? findModule(one.id, person) : [],
      ),
    }));

/** The journeys that somebody has completed; `on` is the day of their last module. */
export const completedJourneys = (person: Account) =>
  followedJourneys(person)
    .filter(({ journey }) => elementsOf(journey, person).every((element) => isDone(element, person)))
    .map(({ journey: { name, points }, modules }) => {
      const dates = modules.map((module) => completedOn(module, person) ?? '');
      return { name, points, on: dates.sort().at(-1) || dayAt(-1) };
    });

const surveyScript = `
document.getElementById('survey').onsubmit = async (event) => {
  event.preventDefault();
  await fetch(location.pathname, { method: 'POST' });
  tellApp({ event: 'form-submit' });
};`;

/** Learning paths that the organisation gives out, that adapt to the learner, or that learners join. */
export const journeyRoutes = [
  memberRoute('GET', `${SERVICE}/journeys`, (_, me) =>
    me.dbPointer === DB_POINTER
      ? journeys.filter((one) => enrolmentIn(one, me) !== Enrolment.NONE).map((one) => summary(one, me))
      : [],
  ),
  memberRoute('GET', `${SERVICE}/journeys/:journeyId/learningItems`, ({ params }, me) =>
    learningItems(findJourney(params.journeyId, me), me),
  ),
  memberRoute('GET', `${SERVICE}/journeys/:journeyId/nextSkills`, ({ params }, me) =>
    skillRows(findJourney(params.journeyId, me), me).slice(0, 3),
  ),
  memberRoute('GET', `${SERVICE}/journeys/:journeyId/allskills`, ({ params }, me) =>
    skillRows(findJourney(params.journeyId, me), me).map((row) => {
      const { name, imageUrl, programCategoryId, programCategoryName } = skillRecord(
        skillById(row.skillId),
        me,
      );
      return { ...row, name, imageUrl, programCategoryId, programCategoryName };
    }),
  ),
  memberRoute('GET', `${SERVICE}/journeys/:journeyId/nextLearning`, ({ query }, me) => {
    const skillId = Number(query.get('skillId'));
    const modules = modulesOf(me).filter(
      (one) => one.skillId === skillId && one.moduleType === ModuleType.SELFPACED,
    );
    const items = itemsOf(me).filter(({ skillIds }) => skillIds.includes(skillId));
    return {
      mandatoryLearning: modules.slice(0, 3).map(({ moduleId }) => ({ id: String(moduleId) })),
      recommendations: [
        ...items.slice(0, 3).map(({ id }) => ({ id })),
        ...modules.slice(3, 6).map(({ moduleId }) => ({ id: String(moduleId) })),
      ],
      modules: modules.map((one) => moduleRecord(one, me)),
      artifacts: items.map((one) => itemRecord(one, me)),
    };
  }),
  memberRoute('GET', `${SERVICE}/journeys/:journeyId/skillprogress`, ({ params, query }, me) => {
    const skill = skillRows(findJourney(params.journeyId, me), me).find(
      ({ skillId }) => skillId === Number(query.get('skillId')),
    );
    if (!skill) throw notFound('This skill');
    const completionPercentage = (skill.completedLearningHours / skill.targetLearningHours) * 100;
    return { ...skill, completionPercentage };
  }),

  memberRoute('GET', `${SERVICE}/journeys/standard/:journeyId/sequence`, ({ params }, me) => {
    const {
      learningItems: listed,
      modules,
      artifacts,
      ojts,
    } = learningItems(findJourney(params.journeyId, me), me);
    return {
      learningItems: listed.map(({ id }, index) => ({ learningItemId: id, orderNo: index + 1 })),
      modules,
      artifacts,
      ojts,
    };
  }),
  memberRoute('POST', `${SERVICE}/journey/search`, ({ query, body }, me) => {
    const offset = Number(query.get('offset'));
    const sortKey = sorts[query.get('sortBy') ?? ''];
    if (!sortKey) throw badRequest('Journeys are not sorted by that.');
    const turn = query.get('order') === 'desc' ? -1 : 1;
    const all = offersFor(me).map((one) => offer(one, me));
    const found = all
      .filter((one) => isWanted(one, body, query.get('searchString') ?? ''))
      .sort((first, second) => (sortKey(first) < sortKey(second) ? -turn : turn));
    const skillIds = [...new Set(all.flatMap((one) => one.skillIds))];
    return {
      searchResults: found.slice(offset, offset + Number(query.get('limit') ?? 10)),
      totalCount: found.length,
      filterfacet: {
        skillFilters: skillIds.map((skillId) => ({ skillId, skillName: skillById(skillId).name })),
        tagFilters: [
          { tagId: 1, tagName: 'For beginners' },
          { tagId: 2, tagName: 'For old hands' },
        ],
      },
    };
  }),
  memberRoute(
    'GET',
    '/main/api/journey/isSelfEnrollableJourneyAvailabe',
    (_, me) => offersFor(me).length > 0,
  ),
  memberRoute('POST', '/main/api/myJourney/assignJourneyToUsers', ({ body }, me) => {
    const journey = findJourney(body.journeyId, me);
    if (!journey.isSelfEnrollable || body.userIds?.[0] !== String(me.userId)) throw notAllowed();
    joined.now.set(me.userId, new Set([...joinedBy(me), journey.journeyId]));
    return true;
  }),
  memberRoute('POST', '/main/api/myJourney/unAssignJourneyToUser', ({ body }, me) => {
    const { journeyId } = findJourney(body.journeyId, me);
    if (body.userIdsToRemove?.[0] !== me.userId || !joinedBy(me).has(journeyId)) throw notAllowed();
    return joinedBy(me).delete(journeyId);
  }),
  memberRoute(
    'GET',
    '/main/api/myJourney/getSharableLinkForJourney/:journeyId',
    ({ params }, me) => `{origin}/journey/${findJourney(params.journeyId, me).journeyId}`,
  ),

  memberRoute('POST', '/main/api/module/pushModulesToLearner', ({ body }, me) => {
    if (body.userIds?.length !== 1 || body.userIds[0] !== me.userId || !body.isJourneyMode)
      throw notAllowed();
    enrol(me, findModule(body.moduleId, me), Enrolment.PUSH);
    return true;
  }),
  memberRoute('POST', `${SERVICE}/journey/pushEvaluationsToLearners`, ({ body }, me) => {
    const id = Number(body.ojtId ?? body.evaluationId);
    const { elements } = findJourney(body.journeyId, me);
    const trainings = elements.filter((one) => one.kind === 'training');
    const training = trainings.find(({ ojtId }) => ojtId === id);
    if (training) assignTraining(id, training.mentorId, me);
    begun.now.add(keyOf(me, id));
    return { evaluationRunId: runOf(id), userCompletion: countsOf(id, Number(body.evaluationType), me) };
  }),
  route('GET', '/web/journey-surveys/:userId/:journeyId', () =>
    html(webPage('Your journey', survey, { script: surveyScript })),
  ),
  route('POST', '/web/journey-surveys/:userId/:journeyId', ({ params }) => {
    answered.now.add(`${params.userId}/page/${params.journeyId}`);
    return true;
  }),
];

/** The text on a journey's certificate; refused until the journey is completed. */
export function certifiedJourney(journeyId: unknown, me: Account): string {
  const journey = findJourney(journeyId, me);
  if (summary(journey, me).completedPercentage < 100) {
    throw new Refusal(409, 'NOT_COMPLETED', 'Complete the journey first.');
  }
  return journey.name;
}
