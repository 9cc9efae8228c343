import { batchesOfTrainer, batchRecord, startOf } from '../classroom.ts';
import { type Account, accountById, reporteesOf } from '../data/accounts.ts';
import type { JourneyData } from '../data/journeys.ts';
import type { Module } from '../data/module.ts';
import { ModuleType } from '../data/module.ts';
import { dayAt, learnerOf, modulesOf } from '../learning.ts';
import { moduleRecord, sessionStart } from '../records.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { followedJourneys } from './journeys.ts';

const LINE_MANAGER = 1;

/** A module's record with the date on which calendars show it. */
function calendarRecord(module: Module, account: Account) {
  const record = moduleRecord(module, account);
  const first = module.batches?.[0];
  const isDated = module.moduleType === ModuleType.CLASSROOM && first && !record.batchInfo;
  return {
    ...record,
    moduleName: record.name,
    moduleDescription: record.description,
    moduleDate: module.session
      ? sessionStart(module.session.startsIn).toISOString()
      : record.moduleDueDate || (first ? startOf(first) : ''),
    batchInfo: isDated ? batchRecord(module, first) : record.batchInfo,
    userId: account.userId,
    userFullName: `${account.firstName} ${account.lastName}`,
  };
}

type Dated = { moduleDate: string; batchInfo?: { batchStartDate: string; batchEndDate: string } | null };

function within<Item extends Dated>(items: Item[], startDate: unknown, endDate: unknown): Item[] {
  if (!Date.parse(String(startDate)) || !Date.parse(String(endDate))) throw badRequest('This is no period.');
  return items.filter(({ moduleDate, batchInfo }) => {
    const [from, to] = [batchInfo?.batchStartDate || moduleDate, batchInfo?.batchEndDate || moduleDate];
    return from && to >= String(startDate) && from <= String(endDate);
  });
}

const inCalendar = ({ moduleType }: Module) => moduleType !== ModuleType.MOOC;

function enrolledOf(account: Account) {
  const { enrolments } = learnerOf(account);
  return modulesOf(account)
    .filter((module) => inCalendar(module) && enrolments.has(module.moduleId))
    .map((module) => calendarRecord(module, account));
}

const taughtBy = (account: Account) =>
  batchesOfTrainer(account).map(({ module, batch }) => ({
    ...calendarRecord(module, account),
    batchInfo: batchRecord(module, batch),
  }));

function peopleOf(userIds: unknown, me: Account): Account[] {
  if (!Array.isArray(userIds)) throw badRequest('Nobody was named.');
  return userIds.map((userId) => {
    const account = accountById(Number(userId));
    if (!account || (account !== me && account.managerId !== me.userId)) throw notAllowed();
    return account;
  });
}

const dayOf = ({ elements }: JourneyData, moduleId: number) =>
  elements.find((one) => one.kind === 'module' && one.id === moduleId)?.day ?? 0;

/** Calendars of learners, teams and trainers. */
export const calendarRoutes = [
  memberRoute('POST', '/main/api/module/learners/calendar-modules', ({ body }, me) => ({
    moduleItems: within(peopleOf(body.userIds, me).flatMap(enrolledOf), body.startDate, body.endDate),
    managerTypeDefinitions: [{ managerTypeId: LINE_MANAGER, managerTypeName: 'Line manager' }],
  })),
  memberRoute('POST', '/main/api/module/instructors/ilt-modules', ({ body }, me) => ({
    moduleItems: within(peopleOf(body.userIds, me).flatMap(taughtBy), body.startDate, body.endDate),
  })),
  memberRoute('GET', '/main/api/module/trainers/calendar-modules', ({ query }, me) => ({
    moduleItems: within(taughtBy(me), query.get('startDate'), query.get('endDate')),
  })),
  memberRoute('GET', '/main/api/module/getUpcomingModules', (_, me) => {
    const { enrolments } = learnerOf(me);
    const open = modulesOf(me).filter((module) => inCalendar(module) && !enrolments.has(module.moduleId));
    return {
      moduleItems: open
        .map((module) => calendarRecord(module, me))
        .filter(({ moduleDate }) => moduleDate >= dayAt(0, 0)),
    };
  }),
  memberRoute('GET', '/main/api/user/getMyReportees', (_, me) =>
    reporteesOf(me.userId).map(({ userId, userName, firstName, lastName, userStatus }) => ({
      userId,
      userName,
      firstName,
      lastName,
      userStatus,
      managerTypeId: LINE_MANAGER,
    })),
  ),
  memberRoute('GET', '/svc/frontline/v1/api/trainings-workflows/get-trainings-for-calendar', () => [
    { requestId: 61, moduleName: 'Rope rescue drill', startDate: dayAt(1, 22), endDate: dayAt(2, 1) },
    { requestId: 62, moduleName: 'Toolbox talk', startDate: dayAt(0, 7), endDate: null },
  ]),
  memberRoute('GET', '/svc/skill-learning/api/journeys/standard/getDripJourneyDetails', (_, me) =>
    followedJourneys(me)
      .filter(({ journey }) => journey.flow === 'byDay')
      .map(({ journey, modules }) => ({
        journeyId: journey.journeyId,
        journeyName: journey.name,
        elementList: JSON.stringify(
          modules.map(({ moduleId, name, moduleType }) => ({
            elementId: moduleId,
            elementName: name,
            moduleType,
            launchDate: dayAt(dayOf(journey, moduleId) - journey.publishedDaysAgo, 8),
          })),
        ),
      })),
  ),
];
