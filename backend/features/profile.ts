import { type Account, accountById, Context, findAccount, reporteesOf } from '../data/accounts.ts';
import { fieldDefinitions, metaInformationOf, userFieldsOf } from '../data/userFields.ts';
import { badRequest, type Call, notAllowed, notFound } from '../router.ts';
import { endSession, memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';
import { isManagedBy } from '../team.ts';

function updateSession(call: Call, me: Account) {
  const { isLoggedOut, lastLoggedInMode, lastLoggedinMode } = call.body;
  const mode = Number(lastLoggedInMode ?? lastLoggedinMode);
  if (!me.contexts.includes(mode)) throw notAllowed();
  me.lastMode = mode;
  if (isLoggedOut) endSession(call);
  return true;
}

const isAdministrator = ({ contexts }: Account) => contexts.includes(Context.ADMINISTRATOR);

export function colleagueOf(me: Account, userId: number): Account {
  const person = accountById(userId);
  if (person?.dbPointer !== me.dbPointer) throw notFound('This person');
  return person;
}

/** Somebody whose record `me` may read: their own, that of their team, for administrators anybody's. */
export function readablePerson(userId: number, me: Account): Account {
  const person = colleagueOf(me, userId);
  if (person !== me && !isManagedBy(person, me.userId) && !isAdministrator(me)) throw notAllowed();
  return person;
}

export const profile = [
  memberRoute('POST', '/main/api/account/updateUserSession', updateSession),
  memberRoute('POST', '/main/api/system/updateUserSession', updateSession),

  memberRoute('POST', '/main/api/user/updateUserLanguage', ({ body }, me) => {
    if (!/^[a-z]+(-[a-z]+)?$/.test(String(body.language))) throw badRequest('This is not a language.');
    me.language = body.language;
    return { status: true };
  }),

  memberRoute('GET', '/main/api/user/getUserInfo/:userId', ({ params }, me) => {
    const person = readablePerson(Number(params.userId), me);
    return {
      ...userRecord(person),
      profilePic: userRecord(person).userImage,
      hasReportees: reporteesOf(person.userId).length > 0,
      metaInformation: metaInformationOf(person),
      organizationalMetaDataFields: userFieldsOf(person),
    };
  }),

  memberRoute('POST', '/main/api/user/saveBasicUserDetails', ({ body }, me) => {
    if (Number(body.userId) !== me.userId) throw notAllowed();
    const holder = findAccount(String(body.email ?? ''));
    if (holder && holder !== me) throw badRequest('This e-mail address belongs to somebody else.');
    for (const field of ['firstName', 'lastName', 'email', 'mobileNumber'] as const) {
      if (typeof body[field] === 'string') me[field] = body[field];
    }
    return { status: true };
  }),

  memberRoute('POST', '/main/api/admin/getUserDefinedFieldsbyIds', ({ body }) =>
    fieldDefinitions.filter(({ fieldId }) => Array.isArray(body) && body.map(Number).includes(fieldId)),
  ),
];
