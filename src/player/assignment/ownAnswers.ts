import { readNumber, readRecords } from '../../core/lib/readValues';
import { forgetOwnWrites, rememberOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import type { FileAttachment } from '../../media/FileAttachment';
import { parseBlocksToText } from './answerText';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';

type ServerRecord = Record<string, any>;
type Id = number | string;

const placeOf = (assignmentId: Id) => `assignment ${assignmentId}`;

/** The assignment from the server's record, with answers saved a moment ago that the record may lack. */
export const readAssignment = (record: ServerRecord) =>
  new LearnerAssignmentActivity(withOwnWrites(placeOf(record.assignmentId), record));

const rememberAnswers = (assignmentId: Id, change: (question: ServerRecord) => ServerRecord) =>
  rememberOwnWrite<ServerRecord>(placeOf(assignmentId), (record) => ({
    ...record,
    assignmentQuestions: readRecords(record.assignmentQuestions).map((question) => ({
      ...question,
      ...change(question),
    })),
  }));

interface SavedText {
  questionId: Id;
  responseObject: string;
  /** The texts that the server may have had before this one was saved. */
  replaced: string[];
}

export const rememberSavedTexts = (assignmentId: Id, texts: SavedText[]) =>
  rememberAnswers(assignmentId, ({ questionId, responseObject }) => {
    const saved = texts.find((one) => String(one.questionId) === String(questionId));
    return saved?.replaced.includes(parseBlocksToText(responseObject))
      ? { responseObject: saved.responseObject }
      : {};
  });

const { isHandedIn, ParticipantAssignmentQuestionStatus } = LearnerAssignmentActivity;
const { NOT_STARTED, SUBMITTED } = ParticipantAssignmentQuestionStatus;

export const rememberSubmission = (assignmentId: Id) =>
  rememberOwnWrite<ServerRecord>(placeOf(assignmentId), (record) =>
    isHandedIn(readNumber(record.assignmentStatus, NOT_STARTED))
      ? record
      : { ...record, assignmentStatus: SUBMITTED },
  );

const isFile = (attachmentId: Id) => (file: ServerRecord) =>
  String(file.attachmentId) === String(attachmentId);

export const rememberAddedFile = (assignmentId: Id, questionId: Id, added: FileAttachment) =>
  rememberAnswers(assignmentId, (question) => {
    const files = readRecords(question.responseAttachments);
    const isMissing =
      String(question.questionId) === String(questionId) && !files.some(isFile(added.attachmentId));
    return isMissing ? { responseAttachments: [...files, added] } : {};
  });

export const rememberDeletedFile = (assignmentId: Id, attachmentId: Id) =>
  rememberAnswers(assignmentId, ({ responseAttachments }) => ({
    responseAttachments: readRecords(responseAttachments).filter((file) => !isFile(attachmentId)(file)),
  }));

/**
 * Remembers that the next attempt is open. Servers may still return the last result for some seconds: a
 * learner who saw it would start yet another attempt, or rely on old texts that are no longer there.
 */
export function rememberNextAttempt({ assignmentId, remainingAttempts }: LearnerAssignmentActivity) {
  forgetOwnWrites(placeOf(assignmentId));
  rememberOwnWrite<ServerRecord>(placeOf(assignmentId), (record) => {
    const onServer = new LearnerAssignmentActivity(record);
    if (!onServer.checkIfGraded() || onServer.remainingAttempts !== remainingAttempts) return record;
    const assignmentQuestions = readRecords(record.assignmentQuestions).map((question) => ({
      ...question,
      responseObject: '',
      gradeReceived: null,
    }));
    return { ...record, assignmentQuestions, assignmentStatus: NOT_STARTED };
  });
}
