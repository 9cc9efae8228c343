import { type Account, accounts, Context, findAccount } from '../data/accounts.ts';
import { ModuleType } from '../data/module.ts';
import { organisationOf } from '../data/organisations.ts';
import { enrol, modulesOf } from '../learning.ts';
import { badRequest, type Call, Refusal, route } from '../router.ts';
import { newId } from '../seeded.ts';
import { signedInAccount } from '../sessions.ts';
import { signOnTokens } from '../signOnTokens.ts';
import { MINUTE } from '../tokens.ts';

const GUEST = 4;

/** Always somebody new: what a visitor types never opens or changes an account that is there already. */
function createGuest({ body }: Call): Account {
  const userId = newId();
  const guest: Account = {
    userId,
    userName: `guest-${userId}`,
    password: null,
    dbPointer: String(body.dbPointer),
    firstName: String(body.firstName || 'Guest'),
    lastName: '',
    email: String(body.email ?? ''),
    mobileNumber: '',
    jobTitle: 'Guest',
    contexts: [Context.LEARNER],
    managerId: null,
    userStatus: GUEST,
    language: '',
    fields: {},
    createdOn: new Date().toISOString(),
    lastMode: null,
  };
  accounts.now.push(guest);
  const session = modulesOf(guest).find(({ moduleId }) => moduleId === Number(body.moduleId));
  if (session?.moduleType === ModuleType.LIVE) enrol(guest, session, 1);
  return guest;
}

/** The person that a guest link may sign in. */
function guestFor(call: Call): Account {
  const { userName, email, dbPointer } = call.body;
  const member = [userName, email]
    .map((name) => findAccount(String(name ?? ''), String(dbPointer)))
    .find((found) => found && found.userStatus !== GUEST);
  if (!member) return createGuest(call);
  if (signedInAccount(call) === member) return member;
  throw new Refusal(409, 'MEMBER_ACCOUNT', 'This address belongs to a member. Please sign in instead.');
}

/** Visitors of a live session. */
export const guests = [
  route('POST', '/main/api/account/registerAndGetGuestUrl', (call) => {
    if (!organisationOf(String(call.body.dbPointer ?? '')))
      throw badRequest('This organisation is not known.');
    const { userId } = guestFor(call);
    const token = signOnTokens.issue({ userId, kind: 'platform' }, 5 * MINUTE);
    return { guestUrl: `{origin}/web/auth/${token}/` };
  }),
];
