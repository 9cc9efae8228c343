import { type Account, accounts } from '../data/accounts.ts';
import { fieldDefinitions } from '../data/userFields.ts';
import { badRequest, type Call } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';

const MOST_POINTS = 4200;
const now = new Date();

/** More colleagues than one can sign in as, the same ones at every start, each with a place in the ranking. */
function rankingOf(me: Account) {
  const people = accounts.now.filter(({ dbPointer }) => dbPointer === me.dbPointer);
  return Array.from({ length: people.length * 3 }, (_, index) => {
    const person = people[(index * 7) % people.length];
    const round = Math.floor(index / people.length);
    const { lastName } = people[(index * 7 + round) % people.length];
    return {
      userId: person.userId + round * 10_000,
      userFullName: `${person.firstName} ${lastName}`,
      userImage: userRecord(person).userImage,
      userRank: index + 1,
      userScore: Math.round(MOST_POINTS / (1 + index / 6)),
      fields: person.fields,
    };
  });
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
  const everybody = rankingOf(me);
  const wanted = (query.get('searchText') ?? '').toLowerCase();
  const shown = everybody.filter(
    ({ userFullName, fields }) => userFullName.toLowerCase().includes(wanted) && fitsFields(fields, query),
  );
  const own = everybody.find(({ userId }) => userId === me.userId)!;
  return {
    allUsers: shown.slice(offset, offset + count).map(({ fields, ...user }) => user),
    currentUserData: { ...own, fields: undefined, pointsAvailable: own.userScore, pointsRedeemed: 150 },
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
