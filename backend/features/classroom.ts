import { File } from 'node:buffer';
import { readFileSync } from 'node:fs';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';
import {
  Attendance,
  batchesOfTrainer,
  batchRecord,
  completeBatch,
  type FoundBatch,
  findBatch,
  findOverlap,
  findOwnBatch,
  isCompleted,
  learnersIn,
  Mode,
  markPresent,
  participationLog,
  placesIn,
  sessionsOf,
  startOf,
} from '../classroom.ts';
import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { attachmentRecord } from '../data/attachments.ts';
import { modules } from '../data/catalogue.ts';
import type { Module } from '../data/module.ts';
import { dayAt, findModule, learnerOf } from '../learning.ts';
import { moduleRecord } from '../records.ts';
import { badRequest, file, html, notAllowed, notFound, Refusal, route } from '../router.ts';
import { newId, seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';
import { escapeHtml, webPage } from '../web/webPage.ts';
import { enrolAndPay, inventedLearners } from './enrolment.ts';
import { fitsFields } from './people.ts';
import { readForm } from './uploads.ts';

const Filter = { ENROLLED: 2, OPEN: 3 } as const;
/** Why a scan doesn't mark the learner as present. */
const Refused = { NOT_IN_BATCH: 1, NO_SUCH_SESSION: 2, NOT_STARTED: 3, EXPIRED: 4, OTHER_PLACE: 5 } as const;
const NO_MANAGER = 6;

interface Proof {
  attachmentId: number;
  batchId: number;
  type: string;
  content: Buffer;
}

const store = seeded(() => ({
  /** Learners who wait for their manager's approval, as "user/batch". */
  askedFor: new Set<string>(),
  proofs: [] as Proof[],
}));

const askedKey = ({ userId }: Account, batchId: number) => `${userId}/${batchId}`;
const proofRecord = ({ attachmentId }: Proof) => ({
  attachmentId,
  fileUrl: `{origin}/assets/proofs/${attachmentId}`,
});

const isClosed = ({ batch }: FoundBatch) =>
  batch.closesIn !== undefined && Date.parse(dayAt(batch.closesIn, 18)) < Date.now();

/** Everybody in a batch: people with an account, and invented ones who only fill the seats. */
function participantsOf(found: FoundBatch, me: Account) {
  const { module, batch } = found;
  const { taken = 0, waiting = 0 } = batch;
  const others = inventedLearners(module, taken + waiting, me);
  const person = (userId: number, isWaiting: boolean, type: number, attendance: number) => ({
    userId,
    participantId: userId,
    batchId: batch.batchId,
    metaInfo: JSON.stringify({
      batchId: batch.batchId,
      enrollmentType: type,
      participantMode: isWaiting ? Mode.WAITING : Mode.CONFIRMED,
    }),
    participationLog: JSON.stringify({ batchId: batch.batchId, attendance }),
  });
  return [
    ...others.map(({ userId, userDisplayName }, index) => {
      const [userFirstName, ...rest] = userDisplayName.split(' ');
      const attendance = index % 3 === 0 ? Attendance.UNMARKED : Attendance.PRESENT;
      return {
        ...person(userId, index >= taken, 1, batch.trainer ? attendance : Attendance.UNMARKED),
        userFirstName,
        userLastName: rest.join(' '),
        userName: userDisplayName.toLowerCase().replace(' ', '.'),
        profilePic: '',
      };
    }),
    ...learnersIn(found).map(({ account, enrolment }) => ({
      ...person(
        account.userId,
        enrolment.isWaiting === true,
        enrolment.type,
        participationLog(account, found).attendance,
      ),
      userFirstName: account.firstName,
      userLastName: account.lastName,
      userName: account.userName,
      profilePic: userRecord(account).userImage,
    })),
  ];
}

const confirmedIn = (found: FoundBatch, me: Account) =>
  participantsOf(found, me).filter(({ metaInfo }) => JSON.parse(metaInfo).participantMode === Mode.CONFIRMED);

function modeOfNext(found: FoundBatch) {
  const { seats, waiting } = placesIn(found);
  return seats <= 0 && waiting > 0 ? Mode.WAITING : Mode.CONFIRMED;
}

/** The learner's own batch, as all their lists have it, or another one. */
function recordOf({ module, batch }: FoundBatch, me: Account) {
  const { batchInfo } = moduleRecord(module, me);
  return batchInfo?.batchId === batch.batchId ? batchInfo : batchRecord(module, batch);
}

const listedBatch = (found: FoundBatch, me: Account) => ({
  ...recordOf(found, me),
  availableEnrollmentMode: modeOfNext(found),
  batchParticipants: participantsOf(found, me),
  iltBatchSessions: sessionsOf(found.batch).map(({ sessionId, name, start, end, note, meeting }) => ({
    moduleSessionRecordId: sessionId,
    moduleId: found.module.moduleId,
    batchId: found.batch.batchId,
    sessionName: name,
    sessionStartDate: start,
    sessionEndDate: end,
    iltBatchSessionMeta: JSON.stringify({ additionalNote: note ?? '' }),
    liveProviderDetail: meeting
      ? { providerType: meeting.providerType, providerMeetingId: `${sessionId}` }
      : {},
    joinUrl: meeting?.url ?? '',
  })),
});

/** Gives the learner a seat or a place on the waitlist; false when both have run out. */
function join(me: Account, found: FoundBatch, type: number): boolean {
  const { module, batch } = found;
  const isAsked = batch.cost !== undefined;
  if (isCompleted(batch) || isClosed(found) || isAsked) throw badRequest('This batch is not open.');
  const { seats, waiting } = placesIn(found);
  if (seats <= 0 && waiting <= 0) return false;
  enrolAndPay(me, module, type, batch.batchId);
  learnerOf(me).enrolments.get(module.moduleId)!.isWaiting = seats <= 0 || batch.isNominationBatch === true;
  return true;
}

function conflict(me: Account, { batch }: FoundBatch, leavingBatchId?: number) {
  const other = findOverlap(me, batch, leavingBatchId);
  if (!other) return null;
  const { module, batch: held } = other;
  return { status: false, moduleName: module.name, batchName: held.name, batchStartDate: startOf(held) };
}

function markAttendance(me: Account, found: FoundBatch, sessionId: number, mustCheckPlace: boolean) {
  const { module, batch } = found;
  const enrolment = learnerOf(me).enrolments.get(module.moduleId);
  if (enrolment?.batchId !== batch.batchId || enrolment.isWaiting) return { errorCode: Refused.NOT_IN_BATCH };
  const sessions = sessionsOf(batch);
  const session = sessions.find((one) => one.sessionId === sessionId);
  if (sessions.length > 0 ? !session : sessionId !== 0) return { errorCode: Refused.NO_SUCH_SESSION };
  const start = session?.start ?? startOf(batch);
  if (!start || Date.parse(start) > Date.now()) return { errorCode: Refused.NOT_STARTED };
  if (isCompleted(batch) || (batch.startsIn ?? 0) + batch.days <= 0) return { errorCode: Refused.EXPIRED };
  // Only the app knows where the learner is: it compares the address and asks again without `checkLocation`.
  if (batch.isStrictAdherence && mustCheckPlace)
    return { errorCode: Refused.OTHER_PLACE, location: batch.address };
  markPresent(me, batch, sessionId);
  return { moduleName: module.name, batchName: batch.name, sessionName: session?.name ?? '' };
}

const wasm = readFileSync(new URL(import.meta.resolve('zxing-wasm/writer/zxing_writer.wasm')));

async function codePicture(content: object): Promise<string> {
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasm).buffer } });
  const { svg } = await writeBarcode(JSON.stringify(content), { format: 'QRCode', scale: 8 });
  return svg.slice(svg.indexOf('<svg'));
}

/** QR codes to hang up at the door: one for each session, or for the whole batch. */
async function codesOf(module: Module): Promise<string[]> {
  const { moduleId } = module;
  const batches = (module.batches ?? []).map(({ batchId }) => findBatch(module, batchId).batch);
  const codes = batches
    .filter((batch) => batch.trainer && !isCompleted(batch))
    .flatMap((batch) => {
      const { batchId, name, sessions = [] } = batch;
      const ofSessions = sessions.map((one) => ({
        title: `${name}: ${one.name}`,
        code: { moduleId, batchId, sessionId: one.sessionId },
      }));
      return ofSessions.length ? ofSessions : [{ title: name, code: { moduleId, batchId } }];
    });
  return Promise.all(
    codes.map(async ({ title, code }) => {
      return `<article><p><b>${escapeHtml(title)}</b></p>${await codePicture(code)}</article>`;
    }),
  );
}

/** Classroom modules: their batches, who is in them, who was there, and when they are over. */
export const classroomRoutes = [
  memberRoute('GET', '/main/api/module/getModuleBatchesAndDetail', ({ query }, me) => {
    const module = findModule(query.get('moduleId'), me);
    const [text, only] = [(query.get('searchText') ?? '').toLowerCase(), Number(query.get('batchIds'))];
    const own = learnerOf(me).enrolments.get(module.moduleId)?.batchId;
    const isWanted = (found: FoundBatch) => {
      const { batchId, name, place } = found.batch;
      if (only) return batchId === only;
      if (isCompleted(found.batch) && query.get('includeCompletedBatch') !== 'true' && batchId !== own)
        return false;
      if (!`${name} ${place}`.toLowerCase().includes(text)) return false;
      const { seats, waiting } = placesIn(found);
      const isOpen = !isClosed(found) && (seats > 0 || waiting > 0);
      const filter = Number(query.get('filter'));
      return filter === Filter.ENROLLED
        ? batchId === own
        : filter !== Filter.OPEN || (isOpen && batchId !== own);
    };
    const found = (module.batches ?? []).map(({ batchId }) => findBatch(module, batchId)).filter(isWanted);
    const direction = query.get('sortOrder') === 'asc' ? 1 : -1;
    found.sort((one, other) => direction * ((one.batch.startsIn ?? 9999) - (other.batch.startsIn ?? 9999)));
    const offset = Number(query.get('offset'));
    const page = found.slice(offset, offset + Number(query.get('fetchCount')));
    return {
      moduleBatch: page.map((one) => listedBatch(one, me)),
      approvalPendingsList: page
        .filter(({ batch }) => store.now.askedFor.has(askedKey(me, batch.batchId)))
        .map(({ batch }) => ({ batchId: batch.batchId, isApprovalPending: true })),
      totalBatchCount: found.length,
    };
  }),

  memberRoute(
    'GET',
    '/main/api/module/enrolltoClassroomModule/:moduleId/:batchId/:userId/:type',
    ({ params, query }, me) => {
      if (Number(params.userId) !== me.userId) throw notAllowed();
      const found = findBatch(findModule(params.moduleId, me), params.batchId);
      const overlap = query.get('checkOverlaps') === 'true' ? conflict(me, found) : null;
      return overlap ?? { status: join(me, found, Number(params.type)) };
    },
  ),

  memberRoute('POST', '/main/api/module/selfChangeBatch', ({ body, query }, me) => {
    const module = findModule(body.moduleId, me);
    const found = findBatch(module, body.batchId);
    if ((learnerOf(me).enrolments.get(module.moduleId)?.batchId ?? 0) !== body.currentBatchId) {
      throw badRequest('You are in another batch.');
    }
    const overlap = query.get('checkOverlaps') === 'true' ? conflict(me, found, body.currentBatchId) : null;
    if (overlap) return overlap;
    if (!join(me, found, 2)) throw new Refusal(409, 'BATCH_FULL', 'This batch is full.');
    return { status: true };
  }),

  memberRoute(
    'GET',
    '/main/api/module/requestEnrollmentApproval/:moduleId/:batchId/:userId/2',
    ({ params }, me) => {
      if (Number(params.userId) !== me.userId) throw notAllowed();
      const { batch } = findBatch(findModule(params.moduleId, me), params.batchId);
      if (me.managerId === null || !accountById(me.managerId)?.email) return { errorCode: NO_MANAGER };
      store.now.askedFor.add(askedKey(me, batch.batchId));
      return { status: true };
    },
  ),

  memberRoute('GET', '/main/api/module/updateInviteeStatus/:moduleId', ({ params, query }, me) => {
    const { moduleId } = findModule(params.moduleId, me);
    const { enrolments } = learnerOf(me);
    if (enrolments.get(moduleId)?.batchId !== Number(query.get('batchId'))) throw notFound('This invitation');
    enrolments.delete(moduleId);
    return { status: true };
  }),

  memberRoute('GET', '/main/api/module/getClassRoomParticipantsList/:moduleId', ({ params, query }, me) => {
    const found = findBatch(findModule(params.moduleId, me), query.get('batchId'));
    const trainer = found.batch.trainer && findAccount(found.batch.trainer);
    return {
      participants: participantsOf(found, me),
      instructors: trainer
        ? [
            {
              userId: trainer.userId,
              userFullName: `${trainer.firstName} ${trainer.lastName}`,
              profilePic: userRecord(trainer).userImage,
              metadata_0: trainer.jobTitle,
            },
          ]
        : [],
    };
  }),

  memberRoute('GET', '/main/api/module/getFileAttachments', ({ query }, me) => {
    const { batch } = findBatch(findModule(query.get('learnerModuleId'), me), query.get('contextId'));
    return (batch.attachments ?? []).map(attachmentRecord);
  }),

  memberRoute(
    'POST',
    '/main/api/classrooms/:moduleId/batches/:batchId/attendance',
    ({ params, query, body }, me) => {
      const found = findBatch(findModule(params.moduleId, me), params.batchId);
      return markAttendance(me, found, Number(body.sessionId), query.get('checkLocation') === 'true');
    },
  ),

  memberRoute('GET', '/main/api/module/getBatchesToComplete', ({ query }, me) => {
    const waiting = batchesOfTrainer(me).filter(
      ({ batch }) => !isCompleted(batch) && batch.startsIn !== undefined && batch.startsIn <= 0,
    );
    const skip = Number(query.get('skipCount'));
    return {
      totalCount: waiting.length,
      batchList: waiting
        .slice(skip, skip + Number(query.get('takeCount')))
        .map(({ module, batch }) => ({ ...batchRecord(module, batch), moduleName: module.name })),
    };
  }),

  memberRoute('GET', '/main/api/module/getBatchParticipantStatusCount', ({ query }, me) => {
    const people = confirmedIn(findOwnBatch(query.get('batchId'), me), me);
    const countOf = (wanted: number) =>
      people.filter((one) => JSON.parse(one.participationLog).attendance === wanted).length;
    return {
      totalParticipants: people.length,
      presentCount: countOf(Attendance.PRESENT),
      unMarkedCount: countOf(Attendance.UNMARKED),
    };
  }),

  memberRoute('POST', '/main/api/module/getBatchParticipants', ({ body }, me) => {
    const text = String(body.searchString ?? '').toLowerCase();
    const found = confirmedIn(findOwnBatch(body.batchId, me), me).filter(
      ({ userId, userFirstName, userLastName }) =>
        `${userFirstName} ${userLastName}`.toLowerCase().includes(text) &&
        fitsFields(accountById(userId), body.userFieldFilters),
    );
    const { pageNumber = 1, pageSize = 25 } = body.pagingInfo ?? {};
    return {
      userDetails: found.slice((pageNumber - 1) * pageSize, pageNumber * pageSize),
      totalUserCount: found.length,
    };
  }),

  memberRoute(
    'GET',
    '/main/api/module/:moduleId/module-batch/:batchId/completion-proof-attachments',
    ({ params }, me) => {
      const { batch } = findOwnBatch(params.batchId, me);
      return store.now.proofs.filter(({ batchId }) => batchId === batch.batchId).map(proofRecord);
    },
  ),
  memberRoute('POST', '/main/api/module/uploadBatchAttachment', async (call, me) => {
    const { batch } = findOwnBatch(call.headers.batchid, me);
    const photo = (await readForm(call)).get('fileStream');
    if (!(photo instanceof File) || call.headers.isproof !== 'true')
      throw badRequest('The photo is missing.');
    const proof: Proof = {
      attachmentId: newId(),
      batchId: batch.batchId,
      type: photo.type || 'image/jpeg',
      content: Buffer.from(await photo.arrayBuffer()),
    };
    store.now.proofs.push(proof);
    // The platform sends this reply as a JSON text within JSON.
    return JSON.stringify({ attachments: [proofRecord(proof)] });
  }),
  memberRoute('GET', '/main/api/module/deleteBatchAttachment/:attachmentId', ({ params }, me) => {
    const { proofs } = store.now;
    const index = proofs.findIndex(({ attachmentId }) => attachmentId === Number(params.attachmentId));
    if (index < 0) throw notFound('This photo');
    findOwnBatch(proofs[index].batchId, me);
    proofs.splice(index, 1);
    return true;
  }),
  route('GET', '/assets/proofs/:attachmentId', ({ params }) => {
    const proof = store.now.proofs.find(({ attachmentId }) => attachmentId === Number(params.attachmentId));
    if (!proof) throw notFound('This photo');
    return file(proof.type, proof.content);
  }),

  memberRoute('GET', '/main/api/module/markBatchAsCompleted/:moduleId/:batchId', ({ params }, me) => {
    const { batch } = findOwnBatch(params.batchId, me);
    const hasProof = store.now.proofs.some(({ batchId }) => batchId === batch.batchId);
    if (batch.isPhotoProofRequired && !hasProof) {
      throw new Refusal(409, 'PROOF_MISSING', 'Add a photo of the class first.');
    }
    completeBatch(batch);
    return { status: true };
  }),

  route('GET', '/web/attendance-codes', async () => {
    const codes = (await Promise.all(modules.map(codesOf))).flat().join('');
    return html(webPage('Scan to be marked as present', codes, { intro: 'For a screen at the door.' }));
  }),
];
