import { readList, readNumber, readRecord, readRecords } from '../../core/lib/readValues';
import type { FileAttachment } from '../../media/FileAttachment';
import { AssignmentQuestionResponse, readAttachments } from './AssignmentQuestionResponse';

const ParticipantAssignmentQuestionStatus = {
  NOT_STARTED: 0,
  IN_PROGRESS: 1,
  SUBMITTED: 2,
  SUBMITTED_AND_GRADED: 4,
  SUBMITTED_AND_GRADED_BY_MANAGER: 7,
} as const;

const { SUBMITTED, SUBMITTED_AND_GRADED, SUBMITTED_AND_GRADED_BY_MANAGER } =
  ParticipantAssignmentQuestionStatus;
const HANDED_IN: unknown[] = [SUBMITTED, SUBMITTED_AND_GRADED, SUBMITTED_AND_GRADED_BY_MANAGER];

interface GradeEntry {
  /** A number, or a text that may hold one. */
  maxPoint: number | string | null;
  isAttachmentMandatory: boolean;
}

/** The grading settings of each question, with defaults where the server has none. */
function readGrades({ grades, maxPoints }: Record<string, any>, questions: number): GradeEntry[] {
  const none: GradeEntry = { maxPoint: '', isAttachmentMandatory: false };
  const entries = readList(grades).map((entry) => ({ ...none, ...readRecord(entry) }));
  while (entries.length < questions) entries.push(none);
  const maxPoint = readNumber(maxPoints, 0);
  // `maxPoints` is the total: it only gives the points of a question if there is just one.
  return maxPoint && questions === 1 ? entries.map((one) => ({ ...one, maxPoint })) : entries;
}

export class LearnerAssignmentActivity {
  static ParticipantAssignmentQuestionStatus = ParticipantAssignmentQuestionStatus;

  readonly assignmentId: number;
  /** The learner's status; NaN if the server sends none. */
  readonly participantStatus: number;
  readonly remainingAttempts: number;
  readonly assignmentQuestions: AssignmentQuestionResponse[];
  /** Files that belong to all questions. */
  readonly assignmentAttachments: FileAttachment[];
  readonly grades: GradeEntry[];
  /** In per cent; NaN if any score passes. */
  readonly passPercentage: number;
  readonly reattemptsAllowed: boolean;
  private readonly isPassNeeded: boolean;
  private readonly allowGrading: boolean;
  private readonly responseSettings: Record<string, unknown>;

  constructor(record: Record<string, any>) {
    this.assignmentId = record.assignmentId;
    this.participantStatus = readNumber(record.assignmentStatus, Number.NaN);
    this.remainingAttempts = readNumber(record.remainingAttempts, 0);
    this.assignmentQuestions = readRecords(record.assignmentQuestions).map(
      (question) => new AssignmentQuestionResponse(question),
    );
    this.assignmentAttachments = readAttachments(record.assignmentAttachments);
    this.responseSettings = readRecord(record.responseSettings);
    const { isPassNeeded, passPercentage, reattemptsAllowed } = readRecord(record.assignmentMetaData);
    this.isPassNeeded = isPassNeeded === true;
    this.passPercentage = readNumber(passPercentage, Number.NaN);
    this.reattemptsAllowed = reattemptsAllowed === true;
    const grading = readRecord(record.gradingSettings);
    this.grades = readGrades(grading, this.assignmentQuestions.length);
    this.allowGrading = grading.allowGrading === true;
  }

  static isHandedIn = (participantStatus: number) => HANDED_IN.includes(participantStatus);

  isAttachmentAllowed = () => this.responseSettings.allowAttachment === true;
  isWebCamAllowed = () => this.responseSettings.allowWebcam === true;
  isGradingAllowed = () => this.allowGrading;
  /** Whether the learner has to pass: then the server completes the activity after the evaluation. */
  getIsPassNeeded = () => this.isPassNeeded;

  /** The learner's points and the most that can be reached; NaN if a question lacks its number. */
  calculateAvgActivityScore() {
    let avgScore = 0;
    let totalScore = 0;
    for (const [index, { gradeReceived }] of this.assignmentQuestions.entries()) {
      avgScore += gradeReceived ? Number(gradeReceived.averageGrade) : 0;
      totalScore += Number.parseFloat(String(this.grades[index].maxPoint));
    }
    return { avgScore, totalScore };
  }

  /** Only looks at the first question: evaluators grade all questions together. */
  checkIfGraded(): boolean {
    const evaluations = this.assignmentQuestions[0]?.getAllEvaluationsForQuestion() ?? [];
    const field = this.allowGrading ? 'grade' : 'comment';
    return evaluations.some((evaluation) => evaluation[field] !== null);
  }
}
