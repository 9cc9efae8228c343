import { parseJson } from '../../core/lib/parseJson';
import { isRecord, readNumber, readRecords } from '../../core/lib/readValues';
import { FileAttachment } from '../../media/FileAttachment';

export interface RubricGrade {
  rubricId?: number;
  score?: number | string | null;
}

/** One evaluator's grade and comment for an answer. */
export interface Evaluation {
  grade: number | null;
  comment: string | null;
  gradedByUserId?: number;
  usersRubricGrades: RubricGrade[];
}

export interface GradeReceived extends Partial<Evaluation> {
  /** The average of all evaluators' grades. */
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

/** A question of an assignment, with the learner's answer and its evaluations. */
export class AssignmentQuestionResponse {
  readonly questionId: number;
  /** JSON text of a block document; `responseRawText` is one, too. */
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

  /**
   * The main evaluation first, even if it doesn't exist yet. A field that the server left out is undefined,
   * not null.
   */
  getAllEvaluationsForQuestion(): Partial<Evaluation>[] {
    const main = this.gradeReceived ?? { grade: null, comment: null };
    return [main, ...(this.gradeReceived?.additionalEvaluations ?? [])];
  }
}
