import { type Account, accounts } from '../data/accounts.ts';
import { fieldDefinitions } from '../data/userFields.ts';
import { badRequest, type Call } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';

const MOST_POINTS = 4200;
/** Ids of people whom one cannot sign in as are those of others and a multiple of this. */
export const INVENTED = 10_000;
const PEOPLE = 5000;
const now = new Date();

/** Looks random and is the same at every start: from 0 to 1. */
function chance(text: string): number {
  let mixed = 7;
  for (const letter of text) mixed = Math.imul(mixed ^ letter.charCodeAt(0), 0x9e3779b1) ^ (mixed >>> 15);
  return ((mixed >>> 8) % 10_000) / 10_000;
}

/** A whole company; each period and each skill has other people at the top. */
function rankingOf(me: Account, question: string) {
  const people = accounts.now.filter(({ dbPointer }) => dbPointer === me.dbPointer);
  return Array.from({ length: PEOPLE }, (_, index) => {
    const person = people[index % people.length];
    const round = Math.floor(index / people.length);
    const { lastName } = people[(index + round) % people.length];
    const userId = person.userId + round * INVENTED;
    // Those whom one can sign in as have done well.
    const luck = chance(`${userId}/${question}`) ** 4;
    return {
      userId,
      userFullName: `${person.firstName} ${lastName}`,
      userImage: userRecord(person).userImage,
      userScore: Math.round(MOST_POINTS * (round === 0 ? 0.85 + luck / 8 : luck)),
      fields: person.fields,
    };
  }).sort((first, second) => second.userScore - first.userScore);
}

/** The values of each field come as one text, "1, 2". */
function fitsFields(fields: Account['fields'], query: URLSearchParams) {
  const values = query.getAll('fieldValue');
  return query.getAll('fieldId').every((id, index) => {
    if (!fieldDefinitions.some(({ fieldId }) => fieldId === Number(id)))
      throw badRequest('There is no such field.');
    return (values[index] ?? '').split(',').some((value) => Number(value) === fields[Number(id)]);
  });
}

function ranks({ query }: Call, me: Account) {
  const [offset, count] = [Number(query.get('offset') ?? 0), Number(query.get('fetchCount') ?? 20)];
  if (!(offset >= 0 && count > 0 && count <= 100))
    throw badRequest('This part of the ranking cannot be shown.');
  const [from, to] = ['from', 'to'].map((end) => `${query.get(`${end}Year`)}-${query.get(`${end}Month`)}`);
  const everybody = rankingOf(me, [from, to, ...query.getAll('skillIds')].join())
    .filter(({ fields, userId }) => fitsFields(fields, query) || userId === me.userId)
    .map(({ fields, ...user }, index) => ({ ...user, userRank: index + 1 }));
  const wanted = (query.get('searchText') ?? '').toLowerCase();
  const shown = everybody.filter(({ userFullName }) => userFullName.toLowerCase().includes(wanted));
  const own = everybody.find(({ userId }) => userId === me.userId)!;
  return {
    allUsers: shown.slice(offset, offset + count),
    currentUserData: { ...own, pointsAvailable: own.userScore, pointsRedeemed: 150 },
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
