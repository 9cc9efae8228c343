import { readNumber, readRecords } from '../../core/lib/readValues';
import { forgetOwnWrites, noteOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import type { FileAttachment } from '../../media/FileAttachment';
import { parseBlocksToText } from './answerText';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';

type ServerRecord = Record<string, any>;
type Id = number | string;

const placeOf = (assignmentId: Id) => `assignment ${assignmentId}`;

/** What the server says of an assignment, with what was saved here a moment ago. */
export const readAssignment = (record: ServerRecord) =>
  new LearnerAssignmentActivity(withOwnWrites(placeOf(record.assignmentId), record));

const noteAnswers = (assignmentId: Id, change: (question: ServerRecord) => ServerRecord) =>
  noteOwnWrite<ServerRecord>(placeOf(assignmentId), (record) => ({
    ...record,
    assignmentQuestions: readRecords(record.assignmentQuestions).map((question) => ({
      ...question,
      ...change(question),
    })),
  }));

export interface SavedText {
  questionId: Id;
  responseObject: string;
  /** What the server may have held before. */
  replaced: string[];
}

export const noteSavedTexts = (assignmentId: Id, texts: SavedText[]) =>
  noteAnswers(assignmentId, ({ questionId, responseObject }) => {
    const saved = texts.find((one) => String(one.questionId) === String(questionId));
    return saved?.replaced.includes(parseBlocksToText(responseObject))
      ? { responseObject: saved.responseObject }
      : {};
  });

const { isHandedIn, ParticipantAssignmentQuestionStatus } = LearnerAssignmentActivity;
const { NOT_STARTED, SUBMITTED } = ParticipantAssignmentQuestionStatus;

export const noteHandIn = (assignmentId: Id) =>
  noteOwnWrite<ServerRecord>(placeOf(assignmentId), (record) =>
    isHandedIn(readNumber(record.assignmentStatus, NOT_STARTED))
      ? record
      : { ...record, assignmentStatus: SUBMITTED },
  );

const isFile = (attachmentId: Id) => (file: ServerRecord) =>
  String(file.attachmentId) === String(attachmentId);

export const noteAddedFile = (assignmentId: Id, questionId: Id, added: FileAttachment) =>
  noteAnswers(assignmentId, (question) => {
    const files = readRecords(question.responseAttachments);
    const isMissing =
      String(question.questionId) === String(questionId) && !files.some(isFile(added.attachmentId));
    return isMissing ? { responseAttachments: [...files, added] } : {};
  });

export const noteDeletedFile = (assignmentId: Id, attachmentId: Id) =>
  noteAnswers(assignmentId, ({ responseAttachments }) => ({
    responseAttachments: readRecords(responseAttachments).filter((file) => !isFile(attachmentId)(file)),
  }));

/** Another attempt is open. Whoever saw the last one's result again would open one more, and each costs. */
export function noteNextAttempt({ assignmentId, remainingAttempts }: LearnerAssignmentActivity) {
  forgetOwnWrites(placeOf(assignmentId));
  noteOwnWrite<ServerRecord>(placeOf(assignmentId), (record) => {
    const held = new LearnerAssignmentActivity(record);
    if (!held.checkIfGraded() || held.remainingAttempts !== remainingAttempts) return record;
    const assignmentQuestions = readRecords(record.assignmentQuestions).map((question) => ({
      ...question,
      gradeReceived: null,
    }));
    return { ...record, assignmentQuestions, assignmentStatus: NOT_STARTED };
  });
}
