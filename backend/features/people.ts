import { type Account, accounts } from '../data/accounts.ts';
import { fieldDefinitions } from '../data/userFields.ts';
import { badRequest } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';

const ACTIVE = 1;

interface FieldFilter {
  fieldId: number;
  listItemIds: number[];
}

/** Whether the person has one of the chosen values in every filtered field. */
export const fitsFields = (person: Account | undefined, filters: FieldFilter[] = []) =>
  filters.every(({ fieldId, listItemIds }) => listItemIds.includes(person?.fields[fieldId] ?? 0));

function findPeople(body: Record<string, any>, me: Account): Account[] {
  const text = String(body.searchString ?? '').toLowerCase();
  const excluded: unknown[] = body.userIdsToExclude ?? [];
  return accounts.now.filter(
    (one) =>
      one.dbPointer === me.dbPointer &&
      one.userStatus === ACTIVE &&
      !excluded.includes(one.userId) &&
      (!body.restrictToMyUsers || one.managerId === me.userId) &&
      `${one.firstName} ${one.lastName} ${one.userName}`.toLowerCase().includes(text) &&
      fitsFields(one, body.userFieldFilters),
  );
}

/** Searches among the people of one's own organisation. */
export const peopleRoutes = [
  memberRoute('POST', '/main/api/user/searchUsers', ({ body }, me) => {
    const { pageNumber, pageSize } = body.pagingInfo ?? {};
    if (!(pageNumber >= 1 && pageSize >= 1)) throw badRequest('Which page?');
    const found = findPeople(body, me);
    return {
      userDetails: found.slice((pageNumber - 1) * pageSize, pageNumber * pageSize).map((one) => ({
        userId: one.userId,
        userName: one.userName,
        userFirstName: one.firstName,
        userLastName: one.lastName,
        userFullName: `${one.firstName} ${one.lastName}`,
        profilePic: userRecord(one).userImage,
        status: String(one.userStatus),
      })),
      totalUserCount: found.length,
    };
  }),
  memberRoute('POST', '/main/api/user/searchAllUsers', ({ body }, me) =>
    findPeople(body, me).map(({ userId }) => userId),
  ),
  memberRoute('GET', '/main/api/admin/getLimitedUserDefinedFieldsSummary', () =>
    fieldDefinitions.map(({ fieldId, fieldName, allowedValues }) => ({ fieldId, fieldName, allowedValues })),
  ),
];
