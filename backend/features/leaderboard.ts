import { type Account, accounts } from '../data/accounts.ts';
import { fieldDefinitions } from '../data/userFields.ts';
import { badRequest, type Call } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';
import { earningsOf } from './points.ts';

const MOST_POINTS = 4200;
/** After this many months, the leader has MOST_POINTS. */
const MONTHS = 4;
/** Invented people have the id of an account plus a multiple of this. */
export const INVENTED = 10_000;
/** Length of Nordwind's ranking, most of it invented people. Other organisations rank only their accounts. */
const PEOPLE_AT_NORDWIND = 5000;
const now = new Date();

/** A number from 0 to 1 that looks random and is the same at every start. */
function chance(text: string): number {
  let mixed = 7;
  for (const letter of text) mixed = Math.imul(mixed ^ letter.charCodeAt(0), 0x9e3779b1) ^ (mixed >>> 15);
  return ((mixed >>> 8) % 10_000) / 10_000;
}

/** Period and skills of a ranking; no skills stand for all. Months are written as "2026-03". */
interface Question {
  from: string;
  to: string;
  skillIds: number[];
}

const FOR_EVER: Question = { from: '', to: '9', skillIds: [] };

/** What somebody has earned within a period, in some skills or in all. */
function scoreOf(person: Account, { from, to, skillIds }: Question): number {
  return earningsOf(person)
    .filter(({ eventDate }) => eventDate.slice(0, 7) >= from && eventDate.slice(0, 7) <= to)
    .filter((one) => !skillIds.length || skillIds.some((id) => one.skillIds.includes(id)))
    .reduce((sum, { pointsEarned }) => sum + pointsEarned, 0);
}

const monthOf = (text: string) => Number(text.slice(0, 4)) * 12 + Number(text.slice(5));

/**
 * The part of all points, from 0 to 1, that people have typically earned in this period and these skills. Nobody
 * has earned any on the days to come.
 */
function shareOf({ from, to, skillIds }: Question): number {
  const today = new Date();
  const present = today.getFullYear() * 12 + today.getMonth() + 1 + today.getDate() / 31;
  const months = Math.max(0, Math.min(monthOf(to) + 1, present) - monthOf(from));
  const period = from ? Math.min(1, months / MONTHS) : 1;
  return period * (skillIds.length ? Math.min(1, skillIds.length / 10) : 1);
}

/** Ranks a whole organisation: accounts have the points that they earned, invented people random ones. */
function rankingOf(me: Account, question: Question) {
  const people = accounts.now.filter(({ dbPointer }) => dbPointer === me.dbPointer);
  const most = MOST_POINTS * shareOf(question);
  const length = me.dbPointer === 'Nordwind' ? PEOPLE_AT_NORDWIND : people.length;
  return Array.from({ length }, (_, index) => {
    const person = people[index % people.length];
    const round = Math.floor(index / people.length);
    const { lastName } = people[(index + round) % people.length];
    const userId = person.userId + round * INVENTED;
    const luck = chance(`${userId}/${Object.values(question).join()}`) ** 4;
    return {
      userId,
      userFullName: `${person.firstName} ${lastName}`,
      userImage: round === 0 ? userRecord(person).userImage : `{origin}/assets/people/${userId}.svg`,
      userScore: round === 0 ? scoreOf(person, question) : Math.round(most * luck),
      fields: person.fields,
    };
  }).sort((first, second) => second.userScore - first.userScore);
}

/** The quarter with which the app's leaderboard opens. */
function thisQuarter(): Question {
  const today = new Date();
  const first = today.getMonth() - (today.getMonth() % 3) + 1;
  const month = (number: number) => `${today.getFullYear()}-${String(number).padStart(2, '0')}`;
  return { from: month(first), to: month(first + 2), skillIds: [] };
}

/** Somebody's rank in the whole organisation, in this quarter. */
export const rankOf = (me: Account) =>
  rankingOf(me, thisQuarter()).findIndex(({ userId }) => userId === me.userId) + 1;

/** Each `fieldValue` lists the accepted values of one field, such as "1, 2". */
function fitsFields(fields: Account['fields'], query: URLSearchParams) {
  const values = query.getAll('fieldValue');
  return query.getAll('fieldId').every((id, index) => {
    if (!fieldDefinitions.some(({ fieldId }) => fieldId === Number(id)))
      throw badRequest('There is no such field.');
    return (values[index] ?? '').split(',').some((value) => Number(value) === fields[Number(id)]);
  });
}

/** Points left to exchange. Whoever has earned many has exchanged some before. */
function balanceOf(me: Account) {
  const earned = scoreOf(me, FOR_EVER);
  const pointsRedeemed = earned > 1000 ? 150 : 0;
  return { pointsAvailable: earned - pointsRedeemed, pointsRedeemed };
}

function ranks({ query }: Call, me: Account) {
  const [offset, count] = [Number(query.get('offset') ?? 0), Number(query.get('fetchCount') ?? 20)];
  if (!(offset >= 0 && count > 0 && count <= 100))
    throw badRequest('This part of the ranking cannot be shown.');
  const monthIn = (end: string) =>
    `${query.get(`${end}Year`)}-${(query.get(`${end}Month`) ?? '').padStart(2, '0')}`;
  const isForEver = !Number(query.get('fromYear'));
  const skillIds = query.getAll('skillIds').map(Number);
  const period = isForEver ? FOR_EVER : { from: monthIn('from'), to: monthIn('to') };
  const everybody = rankingOf(me, { ...period, skillIds })
    .filter(({ fields, userId }) => fitsFields(fields, query) || userId === me.userId)
    .map(({ fields, ...user }, index) => ({ ...user, userRank: index + 1 }));
  const wanted = (query.get('searchText') ?? '').toLowerCase();
  const shown = everybody.filter(({ userFullName }) => userFullName.toLowerCase().includes(wanted));
  const own = everybody.find(({ userId }) => userId === me.userId)!;
  return {
    allUsers: shown.slice(offset, offset + count),
    currentUserData: { ...own, ...balanceOf(me) },
    minYear: now.getFullYear() - 2,
    minMonth: 3,
  };
}

/** Who has the most points, and where they are exchanged. */
export const leaderboardRoutes = [
  memberRoute('GET', '/svc/analytics/api/analytics/getLeaderboardDetails', ranks),
  memberRoute('GET', '/main/api/leaderboard/ranks', ranks),
  memberRoute('GET', '/main/api/leaderboard/getRedemptionUrl', () => ({
    url: { redirectUrl: '{origin}/web/articles/rewards' },
  })),
];
