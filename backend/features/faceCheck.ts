import type { Account } from '../data/accounts.ts';
import { badRequest, notAllowed, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';

/** Of a photo for proctored quizzes. */
const Status = { PENDING_CAPTURE: 1, PENDING_VERIFICATION: 2, APPROVED: 3, REJECTED: 4, REQUEST_UPDATE: 5 };

interface IdentityRecord {
  userId: number;
  verificationStatus: number;
  reason: string;
  imageUrl: string;
}

/** Everybody's photo stands somewhere else. */
function firstRecord(person: Account): IdentityRecord {
  const { userId } = person;
  const verificationStatus = [Status.APPROVED, Status.REJECTED, Status.PENDING_CAPTURE][userId % 3];
  return {
    userId,
    verificationStatus,
    reason: verificationStatus === Status.REJECTED ? 'There is a shadow over your eyes.' : '',
    imageUrl: verificationStatus === Status.PENDING_CAPTURE ? '' : userRecord(person).userImage,
  };
}

const records = seeded(() => new Map<number, IdentityRecord>());

function ownRecord(userId: string, me: Account): IdentityRecord {
  if (Number(userId) !== me.userId) throw notAllowed();
  const record = records.now.get(me.userId) ?? firstRecord(me);
  records.now.set(me.userId, record);
  return record;
}

const RECORD = '/svc/quiz/proctoredquizzes/identityverifications/:userId';

/** Photos of learners, by which proctored quizzes know them. */
export const faceCheckRoutes = [
  memberRoute('GET', RECORD, ({ params }, me) => ownRecord(params.userId, me)),
  memberRoute('PATCH', RECORD, ({ params, body }, me) => {
    const record = ownRecord(params.userId, me);
    // Only an administrator approves.
    if (body.verificationStatus !== Status.PENDING_VERIFICATION) throw notAllowed();
    if (!body.imageUrl) throw badRequest('The photo is missing.');
    return Object.assign(record, {
      verificationStatus: Status.PENDING_VERIFICATION,
      imageUrl: body.imageUrl,
      reason: '',
    });
  }),
  // Photos come without a session.
  route('POST', '/svc/face/FaceValidation', ({ bytes }) => ({
    status_code: bytes.length < 1000 ? 204 : 200,
  })),
  memberRoute('GET', '/svc/file-upload/api/fileupload/getSharedAccessUrl', ({ query, origin }) => {
    const stored = query.get('url');
    if (!stored) throw badRequest('The address is missing.');
    // Some records keep only the place in the store.
    const url = /^https?:/.test(stored) ? stored : `${origin}/assets/${stored}`;
    return `${url}${url.includes('?') ? '&' : '?'}signature=${crypto.randomUUID()}`;
  }),
];
