import { type Account, reporteesOf } from '../data/accounts.ts';
import { fieldDefinitions, userFieldsOf } from '../data/userFields.ts';
import { actions, coachingStateOf, hasKpi, TARGET, weeksOf } from '../kpis.ts';
import { learnerOf, modulesOf, percentageOf } from '../learning.ts';
import { badRequest, type Call, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';
import { canCoach, everybodyUnder } from '../team.ts';
import { fitsFields } from './people.ts';
import { colleagueOf, readablePerson } from './profile.ts';

const API = '/svc/metrics/api/metrics';
const SECOND = '/svc/metrics/v1/api';

const numberIn = ({ query }: Call, name: string) => Number(query.get(name)) || 0;
const pageOf = (call: Call) => [numberIn(call, 'takeCount'), numberIn(call, 'skipCount')] as const;

/** The newest result of somebody as their manager sees it. */
const latestOf = (person: Account) => {
  const [latest] = weeksOf(person, 1);
  const { userId, firstName, lastName, managerId } = person;
  return {
    userId,
    managerId,
    firstName,
    lastName,
    metricScore: latest?.metricScore ?? null,
    metricDate: latest?.metricDate ?? null,
    metricTimeStampId: latest?.metricTimeStampId ?? 0,
    ...coachingStateOf(person),
  };
};

const peersOf = (me: Account) =>
  me.managerId === null ? [] : reporteesOf(me.managerId).filter((one) => one !== me);

const coachableBy = (me: Account, withPeers: boolean) => [
  ...reporteesOf(me.userId),
  ...(withPeers ? peersOf(me) : []),
];

const withoutAction = (people: Account[]) =>
  people.filter((one) => hasKpi(one) && !coachingStateOf(one).isActionTaken);

/** Values of somebody's profile fields. The app looks them up by names that begin with a small letter. */
const fieldValuesOf = (person: Account) =>
  Object.fromEntries(
    userFieldsOf(person).map(({ fieldName, listItemValue }) => [
      fieldName[0].toLowerCase() + fieldName.slice(1),
      listItemValue,
    ]),
  );

function summaryPage(call: Call, me: Account) {
  const { query } = call;
  const text = (query.get('searchText') ?? '').toLowerCase();
  const [least, most] = ['minMetrix', 'maxMetrix'].map((name) => {
    const bound = query.get(name);
    return bound && bound !== 'null' ? Number(bound) : null;
  });
  const wanted = JSON.parse(query.get('udfValues') || '[]') as { fieldId: number; fieldValue: string }[];
  const filters = wanted.map(({ fieldId, fieldValue }) => ({
    fieldId,
    listItemIds: fieldValue.split(',').map(Number),
  }));
  const everybody = coachableBy(me, query.get('fetchPeerMetrics') === 'true');
  const found = everybody.filter((one) => {
    const score = weeksOf(one, 1)[0]?.metricScore;
    return (
      `${one.firstName} ${one.lastName}`.toLowerCase().includes(text) &&
      fitsFields(one, filters) &&
      (least === null || (score !== undefined && score >= least)) &&
      (most === null || (score !== undefined && score <= most)) &&
      (query.get('fetchPriorityCoaching') !== 'true' || (score !== undefined && score < TARGET))
    );
  });
  const [take, skip] = pageOf(call);
  const page = found.slice(skip, skip + take);
  return {
    summaryItems: page.map(latestOf),
    count: found.length,
    userDefinedFieldValues: page.map(fieldValuesOf),
    userDefinedFieldAllowedValues:
      query.get('fetchUdfFilterValues') === 'true'
        ? fieldDefinitions.map(({ fieldId }) => ({
            field_Id: fieldId,
            filteredValues: [...new Set(everybody.map(({ fields }) => fields[fieldId]))],
          }))
        : [],
  };
}

/** Somebody whose results the signed-in user may see. */
export function measuredPerson(userId: number, me: Account): Account {
  const person = colleagueOf(me, userId);
  return canCoach(me, person) ? person : readablePerson(userId, me);
}

function takeAction({ body }: Call, me: Account) {
  measuredPerson(Number(body.userId), me);
  actions.now.set(Number(body.userId), { actionRecordId: Number(body.actionRecordId) });
}

const conditionMetaData = {
  canShowCoachingOnlyWhenTargetNotSatisfied: true,
  // 1: only people below the target
  coachingCondition: 1,
  percentage: 100,
};

/** One person's card in the row of a manager's people. */
function reporteeItem(person: Account) {
  const { enrolments, skills } = learnerOf(person);
  const own = modulesOf(person).filter(({ moduleId }) => enrolments.has(moduleId));
  return {
    userId: person.userId,
    userFullName: `${person.firstName} ${person.lastName}`,
    profilePic: userRecord(person).userImage,
    skillCount: skills.size,
    moduleCount: own.length,
    completionCount: own.filter((module) => percentageOf(module, person) === 100).length,
    kpiScore: weeksOf(person, 1)[0]?.metricScore ?? null,
    kpiQualitativeScore: null,
    kpiTarget: TARGET,
    kpiMetricName: 'KPI',
    conditionMetaData,
    conditionalCoachingEnabled: true,
    ...coachingStateOf(person),
  };
}

/** KPI results of people, week by week. */
export const metricRoutes = [
  memberRoute('GET', `${API}/getMetricsSummary`, (call, me) => {
    const managerId = numberIn(call, 'managerId');
    const [take, skip] = pageOf(call);
    const userId = numberIn(call, 'userId');
    if (userId) {
      const person = measuredPerson(userId, me);
      const { isActionTaken } = coachingStateOf(person);
      return {
        summaryItems: weeksOf(person, take, skip).map(({ values: _, ...week }) => ({
          ...week,
          userId,
          managerId,
          isActionTaken,
        })),
      };
    }
    if (managerId !== me.userId) readablePerson(managerId, me);
    // Not only direct reportees: the app also shows how many people each manager below could coach.
    return { summaryItems: everybodyUnder(managerId).map(latestOf) };
  }),
  memberRoute('GET', `${API}/getMetricValuesForUser`, (call, me) => {
    const [take, skip] = pageOf(call);
    return {
      metricValues: weeksOf(measuredPerson(numberIn(call, 'userId'), me), take, skip).flatMap(
        ({ metricDate, values }) => values.map((value) => ({ ...value, metricDate })),
      ),
    };
  }),
  memberRoute(
    'GET',
    `${API}/GetMetricsSummaryCountForUser`,
    ({ query }, me) => withoutAction(coachableBy(me, query.get('fetchPeerMetrics') === 'true')).length,
  ),
  memberRoute('GET', `${API}/GetMetricsSummaryForUser`, summaryPage),
  memberRoute('GET', `${SECOND}/kpi-scores/users/:userId`, ({ params }, me) => {
    const person = measuredPerson(Number(params.userId), me);
    return {
      summaryItems: weeksOf(person, 1).map(({ metricScore, metricDate, metricTimeStampId }) => ({
        userId: person.userId,
        kpiScore: metricScore,
        metricName: 'Turbines back on the grid in time',
        metricDate,
        metricTimestampId: metricTimeStampId,
      })),
    };
  }),
  memberRoute('GET', `${SECOND}/userReportee`, (call, me) => {
    if (numberIn(call, 'userId') !== me.userId) throw notAllowed();
    const people = call.query.get('fetchPeersOnly') === 'true' ? peersOf(me) : reporteesOf(me.userId);
    const [take, skip] = pageOf(call);
    if (!(take > 0)) throw badRequest('How many?');
    return { items: people.slice(skip, skip + take).map(reporteeItem), totalCount: people.length };
  }),
  memberRoute('POST', `${SECOND}/metrics-cohort-mappings/updateMetricAction`, takeAction),
  memberRoute('POST', `${API}/updateMetricAction`, takeAction),
];
