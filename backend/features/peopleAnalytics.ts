import { type Account, reporteesOf } from '../data/accounts.ts';
import { fieldDefinitions, userFieldsOf } from '../data/userFields.ts';
import { learnerOf } from '../learning.ts';
import { figuresOf, ownFigures, sumOf } from '../moduleFigures.ts';
import { badRequest, type Call, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { everybodyUnder } from '../team.ts';
import { followedJourneys } from './journeys.ts';
import { readablePerson } from './profile.ts';
import { managerTypes } from './reportees.ts';

const API = '/main/api/organisationalanalytics';
const DIRECT = 1;
const DAY = 86_400_000;
/** Which date has to be within the period. */
const DateOf = { ENROLMENT: 1, COMPLETION: 2 } as const;

/** The people whom a manager asks about: their own, or those of a manager below them. */
function peopleIn({ body }: Call, me: Account): Account[] {
  const managerId = Number(body.managerId);
  if (managerId !== me.userId) readablePerson(managerId, me);
  if (!managerTypes.some(({ managerTypeId }) => managerTypeId === body.managerTypeId)) {
    throw badRequest('What kind of manager?');
  }
  return body.reporteeType === DIRECT ? reporteesOf(managerId) : everybodyUnder(managerId);
}

const share = (part: number, whole: number) => (whole ? (part * 100) / whole : 0);

function shares(people: Account[]) {
  const sum = sumOf(people.flatMap(ownFigures));
  return {
    ...sum,
    participationPercentage: share(sum.participationCount, sum.moduleCount),
    completionPercentage: share(sum.completionCount, sum.moduleCount),
    passPercentage: share(sum.passCount, sum.assesmentCount),
  };
}

function isWithin(date: string | null, { fromTimePeriod, toTimePeriod }: Record<string, string>): boolean {
  if (!fromTimePeriod && !toTimePeriod) return true;
  return date !== null && date >= (fromTimePeriod ?? '') && (!toTimePeriod || date <= toTimePeriod);
}

const personRecord = (person: Account) => ({
  userId: person.userId,
  user_Id: person.userId,
  userName: person.userName,
  userFullName: `${person.firstName} ${person.lastName}`,
  hasReportees: reporteesOf(person.userId).length > 0,
  ...Object.fromEntries(userFieldsOf(person).map(({ fieldId, listItemValue }) => [fieldId, listItemValue])),
});

function reportByUser(call: Call, me: Account) {
  const { managerTypeId, timePeriodType } = call.body;
  return peopleIn(call, me).map((person) => {
    const figures = ownFigures(person).filter(({ enrolledOn, completedOn }) => {
      const dates = timePeriodType === DateOf.ENROLMENT ? [enrolledOn] : [completedOn];
      if (timePeriodType === 0) dates.push(enrolledOn);
      return timePeriodType === undefined || dates.some((date) => isWithin(date, call.body));
    });
    return { ...personRecord(person), managerTypeId, ...sumOf(figures) };
  });
}

function reportByField(call: Call, me: Account) {
  const field = fieldDefinitions.find(({ fieldId }) => fieldId === call.body.fieldId);
  if (!field) throw badRequest('Which field?');
  const people = peopleIn(call, me);
  return field.allowedValues
    .map(({ listItemId, listItemValue }) => {
      const own = people.filter(({ fields }) => fields[field.fieldId] === listItemId);
      return {
        listId: listItemId,
        fieldValue: listItemValue,
        fieldName: field.fieldName,
        userCount: own.length,
        ...shares(own),
      };
    })
    .filter(({ userCount }) => userCount > 0);
}

/** One record for each person and module. */
function reportOfFieldValue(call: Call, me: Account) {
  const { fieldId, fieldValue } = call.body;
  return peopleIn(call, me)
    .filter(({ fields }) => fields[fieldId] === Number(fieldValue))
    .flatMap((person) =>
      ownFigures(person).map(({ module, completionLevel }) => ({
        ...personRecord(person),
        moduleId: module.moduleId,
        moduleName: module.name,
        completionPercentage: completionLevel,
      })),
    );
}

/** Everybody below a manager who follows a journey, with what they have reached in it. */
function journeyFollowers(me: Account) {
  return everybodyUnder(me.userId).flatMap((person) =>
    followedJourneys(person).map(({ journey, modules }) => ({
      person,
      journey,
      figures: modules.map((module) => figuresOf(person, module)),
    })),
  );
}

const averageOf = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / (values.length || 1);

function reportByJourney(_: Call, me: Account) {
  const followers = journeyFollowers(me);
  return [...new Set(followers.map(({ journey }) => journey))].map((journey) => {
    const own = followers.filter((one) => one.journey === journey);
    const figures = own.flatMap((one) => one.figures);
    const sum = sumOf(figures);
    return {
      journeyId: journey.journeyId,
      journeyName: journey.name,
      journeyDescription: journey.description,
      userCount: own.length,
      journeyModuleCount: own[0].figures.length,
      assessmentCount: sumOf(own[0].figures).assesmentCount,
      averageScore: sum.averageScore,
      avgParticipationPercentage: share(sum.participationCount, sum.moduleCount),
      avgCompletionPercentage: averageOf(figures.map(({ completionLevel }) => completionLevel)),
    };
  });
}

function reportOfJourney({ query }: Call, me: Account) {
  if (Number(query.get('managerId')) !== me.userId) throw notAllowed();
  return journeyFollowers(me)
    .filter(({ journey }) => journey.journeyId === Number(query.get('journeyId')))
    .map(({ person, figures }) => ({
      userId: person.userId,
      userName: `${person.firstName} ${person.lastName}`,
      ...sumOf(figures),
      avgCompletionPercentage: averageOf(figures.map(({ completionLevel }) => completionLevel)),
    }));
}

/** Somebody's last sign-in or, before the first one, their last use of an activity; null without any. */
export function lastLoginOf(person: Account): string | null {
  const dates = [...learnerOf(person).progress.values()].map(({ lastAccessedDate }) => lastAccessedDate);
  return (
    [person.lastSignIn, ...dates]
      .filter((date) => typeof date === 'string')
      .sort()
      .at(-1) ?? null
  );
}

/** How a manager's people learn, counted in several ways. */
export const peopleAnalyticsRoutes = [
  memberRoute('GET', `${API}/getManagerTypeDefinitions`, (_, me) =>
    reporteesOf(me.userId).length > 0 ? managerTypes : [],
  ),
  memberRoute('GET', `${API}/getUserDefinedFieldList`, () => fieldDefinitions),
  memberRoute('POST', `${API}/getOrganisationReportByUser`, reportByUser),
  memberRoute('POST', `${API}/getOrganisationReportByUDF`, reportByField),
  memberRoute('POST', `${API}/GetOrganisationReportByUserForUDF`, reportOfFieldValue),
  memberRoute('POST', `${API}/getOrganisationReportAggregateCounts`, (call, me) => {
    const { completionPercentage, passPercentage } = shares(peopleIn(call, me));
    return { moduleCompletionPercentage: completionPercentage, assesmentPassPercentage: passPercentage };
  }),
  memberRoute('GET', '/svc/analytics/api/manager/analytics/journeys', reportByJourney),
  memberRoute('GET', '/svc/analytics/api/analytics/getLearnerAnalytics', reportOfJourney),
  memberRoute('GET', '/svc/analytics/api/analytics/getReporteesPartcipationDetails', ({ query }, me) => {
    if (Number(query.get('managerId')) !== me.userId) throw notAllowed();
    const logins = everybodyUnder(me.userId).map(lastLoginOf);
    const active = logins.filter((date) => date && Date.parse(date) > Date.now() - 30 * DAY).length;
    return [
      {
        registeredUserCount: logins.length,
        activeInLast30DaysUserCount: active,
        neverLoggedInUserCount: logins.filter((date) => date === null).length,
        averageParticipationPercentage: share(active, logins.length),
      },
    ];
  }),
];
