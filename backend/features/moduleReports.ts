import { type Account, reporteesOf } from '../data/accounts.ts';
import type { ContentItem } from '../data/contentItems.ts';
import { findModule, findSkill, itemsOf, learnerOf, modulesOf, skillsOf } from '../learning.ts';
import { figuresOf, ownFigures, sumOf } from '../moduleFigures.ts';
import { moduleRecord } from '../records.ts';
import { badRequest, type Call, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { everybodyUnder } from '../team.ts';
import { learnersOf } from './enrolment.ts';
import { lastLoginOf } from './peopleAnalytics.ts';
import { moduleEarnings } from './points.ts';
import { readablePerson } from './profile.ts';

type Figures = ReturnType<typeof figuresOf>;

const DIRECT = 1;
const DAY = 86_400_000;
const ItemState = { COMPLETED: 1, NOT_STARTED: 2 } as const;

const nameOf = ({ firstName, lastName }: Account) => `${firstName} ${lastName}`;

function pageOf<Row>({ query }: Call, rows: Row[]): Row[] {
  const [offset, count] = [Number(query.get('offset')), Number(query.get('fetchCount'))];
  if (!(offset >= 0 && count > 0)) throw badRequest('This part of the list cannot be shown.');
  return rows.slice(offset, offset + count);
}

const isBetween = (date: string | null, from: string, to: string) =>
  date !== null && date >= from && (!to || date <= to);

const isWithin = ({ enrolledOn, completedOn }: Figures, from = '', to = '') =>
  (!from && !to) || isBetween(enrolledOn, from, to) || isBetween(completedOn, from, to);

/** The results of all assessments in one text: "Fail", "1 Pass", "2 Pass and 1 Fail". */
function resultOf({ assessmentDetails }: Figures): string | null {
  const countOf = (wanted: string) => assessmentDetails.filter(({ result }) => result === wanted).length;
  const [passed, failed] = [countOf('Pass'), countOf('Fail')];
  if (failed === 1 && !passed) return 'Fail';
  return [passed && `${passed} Pass`, failed && `${failed} Fail`].filter(Boolean).join(' and ') || null;
}

function reportRecord(figures: Figures) {
  const { module, skillName, completionLevel, enrolledOn, completedOn } = figures;
  return {
    moduleId: module.moduleId,
    moduleName: module.name,
    moduleType: module.moduleType,
    moocCourseProviderName: module.provider?.name ?? null,
    skillName,
    completionLevel,
    enrolledOn,
    completedOn,
  };
}

/** A learner's own report, which also has each assessment, all skills and the points. */
const ownRecord = (me: Account) => (figures: Figures) => ({
  ...reportRecord(figures),
  skillNames: [figures.module.skillId, ...(figures.module.otherSkills ?? [])]
    .map((skillId) => findSkill(skillId, me).name)
    .join(','),
  assessmentDetails: figures.assessmentDetails,
  leaderBoardPoint:
    moduleEarnings(figures.module, me).reduce((sum, { pointsEarned }) => sum + pointsEarned, 0) || null,
});

const completionsOf = (call: Call<'userId'>, me: Account) =>
  pageOf(
    call,
    ownFigures(readablePerson(Number(call.params.userId), me))
      .filter((one) =>
        isWithin(one, call.query.get('fromTimePeriod') ?? '', call.query.get('toTimePeriod') ?? ''),
      )
      .map((one) => {
        const { assesmentCount, averageScore } = sumOf([one]);
        const isScored = one.assessmentDetails.some(({ result }) => result);
        return {
          ...reportRecord(one),
          assessmentCount: assesmentCount,
          result: resultOf(one),
          assessmentScore: isScored ? Math.round(averageScore) : null,
        };
      }),
  );

const kindOf = ({ type }: ContentItem) => type.charAt(0).toUpperCase() + type.slice(1);

const itemRecord = (person: Account, item: ContentItem, index: number) => {
  const done = learnerOf(person).items.get(item.id);
  return {
    artifactName: item.title,
    artifactProvider: item.source,
    artifactType: kindOf(item),
    skills: item.skillIds
      .filter((id) => skillsOf(person).some(({ skillId }) => skillId === id))
      .map((id) => findSkill(id, person).name)
      .join(','),
    estimatedDuration: item.minutes,
    timeSpent: Math.round((item.minutes * (done ?? 0)) / 100),
    rating: item.rating,
    enrolledOn: new Date(Date.now() - (index + 2) * DAY).toISOString(),
    completedStatus: done === 100 ? 'Completed' : done ? 'In progress' : 'Not started',
  };
};

function itemsReport(call: Call, me: Account) {
  const { query } = call;
  const person = readablePerson(Number(query.get('userId')), me);
  const listed = (name: string) => query.get(name)?.split(',');
  const [providers, types] = [listed('artifactProvider'), listed('artifactType')];
  const skillIds: number[] = JSON.parse(query.get('skills') ?? '[]');
  const state = Number(query.get('completedStatus'));
  const items = itemsOf(person).filter((item) => {
    const { id, source, skillIds: own } = item;
    const done = learnerOf(person).items.get(id);
    return (
      (!providers || providers.includes(source)) &&
      (!types || types.includes(kindOf(item))) &&
      (skillIds.length === 0 || own.some((skillId) => skillIds.includes(skillId))) &&
      (state !== ItemState.COMPLETED || done === 100) &&
      (state !== ItemState.NOT_STARTED || !done)
    );
  });
  return {
    items: pageOf(
      call,
      items.map((item, index) => itemRecord(person, item, index)),
    ),
  };
}

function reportByModule({ body }: Call, me: Account) {
  if (body.managerId !== me.userId) throw notAllowed();
  if (!body.startDate || !body.endDate) throw badRequest('Which days?');
  const people = body.reporteeType === DIRECT ? reporteesOf(me.userId) : everybodyUnder(me.userId);
  const figures = people.flatMap(ownFigures).filter((one) => isWithin(one, body.startDate, body.endDate));
  return [...new Set(figures.map(({ module }) => module))].map((module) => {
    const own = figures.filter((one) => one.module === module);
    const { completionCount, averageScore, passCount, assesmentCount } = sumOf(own);
    return {
      moduleId: module.moduleId,
      moduleName: module.name,
      moduleImage: moduleRecord(module, me).moduleImageUrl,
      skillName: own[0].skillName,
      moduleType: module.moduleType,
      userCount: own.length,
      completionCount,
      averageScore: Math.round(averageScore),
      passPercentage: assesmentCount ? Math.round((passCount * 100) / assesmentCount) : 0,
    };
  });
}

/** A manager's people whose names contain the search text. */
function searchedPeople({ query }: Call, me: Account, isNested = true): Account[] {
  if (Number(query.get('managerId')) !== me.userId) throw notAllowed();
  const text = (query.get('searchText') ?? '').toLowerCase();
  return (isNested ? everybodyUnder(me.userId) : reporteesOf(me.userId)).filter((person) =>
    `${nameOf(person)} ${person.userName}`.toLowerCase().includes(text),
  );
}

/** A manager gets figures of their own people, everybody else the names of all who learn with them. */
function learnersOfModule(call: Call, me: Account) {
  const module = findModule(call.query.get('moduleId'), me);
  if (!call.query.has('managerId')) {
    return pageOf(call, learnersOf(module, moduleRecord(module, me).completedLearnersCount, me));
  }
  const learners = searchedPeople(call, me, call.query.get('fetchNestedReportees') === 'true')
    .filter((person) => learnerOf(person).enrolments.has(module.moduleId))
    .sort((first, second) => nameOf(first).localeCompare(nameOf(second)));
  return pageOf(call, learners).map((person) => {
    const figures = figuresOf(person, module);
    const { passCount, averageScore } = sumOf([figures]);
    const assesmentResult = resultOf(figures);
    return {
      userId: person.userId,
      userName: person.userName,
      userDisplayName: nameOf(person),
      averageScore: assesmentResult ? Math.round(averageScore) : null,
      passCount,
      assesmentResult,
      publishedOn: figures.enrolledOn,
      completedOn: figures.completedOn,
      isComplete: figures.completionLevel === 100,
      completionPercentage: figures.completionLevel,
    };
  });
}

function loginsOfPeople(call: Call, me: Account) {
  const [start, end] = [call.query.get('startTime') ?? '', call.query.get('endTime') ?? ''];
  if (!start || !end) throw badRequest('Which days?');
  const days = Math.max(0, (Date.parse(end) - Date.parse(start)) / DAY);
  const people = searchedPeople(call, me)
    .map((person) => ({ person, lastLoginTime: lastLoginOf(person) }))
    .sort((first, second) => (second.lastLoginTime ?? '').localeCompare(first.lastLoginTime ?? ''));
  return pageOf(call, people).map(({ person, lastLoginTime }) => {
    const { userId, userName } = person;
    const visits = isBetween(lastLoginTime, start, '') ? Math.ceil((days * (1 + (userId % 5))) / 7) : 0;
    const appcount = visits - Math.floor(visits / 3);
    return {
      userId,
      userName,
      userFullName: nameOf(person),
      lastLoginTime,
      appcount,
      webcount: visits - appcount,
      timeSpent: visits * (6 + (userId % 20)),
    };
  });
}

/** Modules that the learner should have completed by now. */
const missedModules = ({ query }: Call, me: Account) =>
  modulesOf(me)
    .filter(({ moduleId, dueInDays = 0 }) => dueInDays < 0 && learnerOf(me).enrolments.has(moduleId))
    .map((module) => moduleRecord(module, me))
    .filter(({ isComplete }) => !isComplete)
    .map((record) => ({ ...record, missedOn: record.moduleDueDate }))
    .filter(({ missedOn }) =>
      isBetween(missedOn, query.get('fromTimePeriod') ?? '', query.get('toTimePeriod') ?? ''),
    );

/** Who has reached what in which module, for managers and for learners themselves. */
export const moduleReportRoutes = [
  memberRoute('GET', '/main/api/analytics/getModuleAnalyticsForLearnerLanding/:userId', ({ params }, me) => {
    if (Number(params.userId) !== me.userId) throw notAllowed();
    return ownFigures(me).map(ownRecord(me));
  }),
  memberRoute('GET', '/main/api/module/getMissedModulesDetail', missedModules),
  memberRoute('GET', '/svc/analytics-widgets/completions/:userId/report', completionsOf),
  memberRoute('GET', '/svc/analytics-widgets/artifactByUsers/summary', itemsReport),
  memberRoute('GET', '/svc/analytics-widgets/artifact/config', (_, me) => ({
    skills: skillsOf(me).map(({ skillId, name }) => ({ optionId: skillId, label: name })),
  })),
  memberRoute('POST', '/main/api/organisationalanalytics/getOrganisationReportByModules', reportByModule),
  memberRoute('GET', '/svc/analytics/api/analytics/getLearnerModuleAnalytics', learnersOfModule),
  memberRoute('GET', '/svc/analytics/api/analytics/getLoginAnalyticsByUser', loginsOfPeople),
];
