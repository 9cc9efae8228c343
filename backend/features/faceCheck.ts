import type { Account } from '../data/accounts.ts';
import { badRequest, notAllowed, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';

/** How far the check of somebody's photo for proctored quizzes has got, as the app numbers it. */
const Status = { PENDING_CAPTURE: 1, PENDING_VERIFICATION: 2, APPROVED: 3, REJECTED: 4, REQUEST_UPDATE: 5 };

interface IdentityRecord {
  userId: number;
  verificationStatus: number;
  reason: string;
  imageUrl: string;
}

/** People begin with different results of the photo check, so that each can be tried. */
function firstRecord(person: Account): IdentityRecord {
  const { userId } = person;
  const verificationStatus = [Status.PENDING_CAPTURE, Status.REJECTED, Status.APPROVED][userId % 3];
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

/** Photos by which proctored quizzes recognise learners. */
export const faceCheckRoutes = [
  memberRoute('GET', RECORD, ({ params }, me) => ownRecord(params.userId, me)),
  memberRoute('PATCH', RECORD, ({ params, body }, me) => {
    const record = ownRecord(params.userId, me);
    // Learners can only submit a photo; an administrator approves it.
    if (body.verificationStatus !== Status.PENDING_VERIFICATION) throw notAllowed();
    if (!body.imageUrl) throw badRequest('The photo is missing.');
    return Object.assign(record, {
      verificationStatus: Status.PENDING_VERIFICATION,
      imageUrl: body.imageUrl,
      reason: '',
    });
  }),
  // The app sends photos here without an access token.
  route('POST', '/svc/face/FaceValidation', ({ bytes }) => ({
    status_code: bytes.length < 1000 ? 204 : 200,
  })),
  memberRoute('GET', '/svc/file-upload/api/fileupload/getSharedAccessUrl', ({ query, origin }) => {
    const stored = query.get('url');
    if (!stored) throw badRequest('The address is missing.');
    // Some records hold only the path within the file store.
    const url = /^https?:/.test(stored) ? stored : `${origin}/assets/${stored}`;
    return `${url}${url.includes('?') ? '&' : '?'}signature=${crypto.randomUUID()}`;
  }),
];
