import { parseJson } from '../../core/lib/parseJson';
import { isRecord, readNumber, readRecords } from '../../core/lib/readValues';
import { FileAttachment } from '../../media/FileAttachment';

export interface RubricGrade {
  rubricId?: number;
  score?: number | string | null;
}

/** What one evaluator made of an answer. */
export interface Evaluation {
  grade: number | null;
  comment: string | null;
  gradedByUserId?: number;
  usersRubricGrades: RubricGrade[];
}

export interface GradeReceived extends Partial<Evaluation> {
  /** Over all evaluators. */
  averageGrade?: number | null;
  additionalEvaluations?: Partial<Evaluation>[];
}

function readGrade(text: unknown): GradeReceived | null {
  const grade = parseJson(text);
  return isRecord(grade)
    ? { ...grade, additionalEvaluations: readRecords(grade.additionalEvaluations) }
    : null;
}

export const readAttachments = (list: unknown) =>
  readRecords(list).map((record) => new FileAttachment(record));

/** A question of an assignment, with what the learner has answered and what the evaluators made of it. */
export class AssignmentQuestionResponse {
  readonly questionId: number;
  /** JSON text of a block document, as is the answer. */
  readonly questionRawText: string;
  readonly responseRawText: string;
  readonly questionAttachments: FileAttachment[];
  readonly responseAttachments: FileAttachment[];
  readonly feedbackAttachments: FileAttachment[];
  readonly gradeReceived: GradeReceived | null;

  constructor(record: Record<string, any>) {
    this.questionId = record.questionId || 0;
    this.questionRawText = record.questionObject || '{}';
    this.responseRawText = record.responseObject || '';
    this.questionAttachments = readAttachments(record.questionAttachments);
    this.responseAttachments = readAttachments(record.responseAttachments);
    this.feedbackAttachments = readAttachments(record.feedbackAttachments);
    this.gradeReceived = readGrade(record.gradeReceived);
  }

  hasThisQuestionGradedByEvaluators(): boolean {
    const { gradedByUserId, additionalEvaluations = [] } = this.gradeReceived ?? {};
    return readNumber(gradedByUserId, 0) > 0 || additionalEvaluations.length > 0;
  }

  /** The main one first, also while there is none. A field that the evaluation leaves out is not null. */
  getAllEvaluationsForQuestion(): Partial<Evaluation>[] {
    const main = this.gradeReceived ?? { grade: null, comment: null };
    return [main, ...(this.gradeReceived?.additionalEvaluations ?? [])];
  }
}
