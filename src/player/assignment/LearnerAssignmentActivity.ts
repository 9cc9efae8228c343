import { readRecord, readRecords } from '../../core/lib/readValues';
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
  /** A number, or a text that holds one or none. */
  maxPoint: number | string | null;
  isAttachmentMandatory: boolean;
}

/** At least one entry for each question. */
function readGrades({ grades, maxPoints }: Record<string, any>, questions: number): GradeEntry[] {
  const entries = readRecords<GradeEntry>(grades);
  while (entries.length < questions) entries.push({ maxPoint: '', isAttachmentMandatory: false });
  // Of several questions nobody knows how they share the points.
  return maxPoints && questions === 1 ? entries.map((one) => ({ ...one, maxPoint: maxPoints })) : entries;
}

/** An assignment as one learner has it. */
export class LearnerAssignmentActivity {
  static ParticipantAssignmentQuestionStatus = ParticipantAssignmentQuestionStatus;

  readonly assignmentId: number;
  /** Of the learner, as the server sent it. */
  readonly participantStatus: number | undefined;
  readonly remainingAttempts: number;
  readonly assignmentQuestions: AssignmentQuestionResponse[];
  /** For all questions. */
  readonly assignmentAttachments: FileAttachment[];
  readonly grades: GradeEntry[];
  /** Per cent; nothing where every score will do. */
  readonly passPercentage: number | undefined;
  readonly reattemptsAllowed: boolean;
  private readonly isPassNeeded: boolean;
  private readonly allowGrading: boolean;
  private readonly responseSettings: Record<string, unknown>;

  constructor(record: Record<string, any>) {
    this.assignmentId = record.assignmentId;
    this.participantStatus = record.assignmentStatus;
    this.remainingAttempts = record.remainingAttempts || 0;
    this.assignmentQuestions = readRecords(record.assignmentQuestions).map(
      (question) => new AssignmentQuestionResponse(question),
    );
    this.assignmentAttachments = readAttachments(record.assignmentAttachments);
    this.responseSettings = readRecord(record.responseSettings);
    const { isPassNeeded, passPercentage, reattemptsAllowed } = readRecord(record.assignmentMetaData);
    this.isPassNeeded = isPassNeeded === true;
    this.passPercentage = passPercentage;
    this.reattemptsAllowed = reattemptsAllowed === true;
    const grading = readRecord(record.gradingSettings);
    this.grades = readGrades(grading, this.assignmentQuestions.length);
    this.allowGrading = grading.allowGrading === true;
  }

  static isHandedIn = (participantStatus: number | undefined) => HANDED_IN.includes(participantStatus);

  isAttachmentAllowed = () => this.responseSettings.allowAttachment === true;
  isWebCamAllowed = () => this.responseSettings.allowWebcam === true;
  isGradingAllowed = () => this.allowGrading;
  /** The server decides after the evaluation whether it is completed. */
  getIsPassNeeded = () => this.isPassNeeded;

  /** Without a number for every question, a sum is none either. */
  calculateAvgActivityScore() {
    let avgScore = 0;
    let totalScore = 0;
    for (const [index, { gradeReceived }] of this.assignmentQuestions.entries()) {
      avgScore += gradeReceived ? (gradeReceived.averageGrade as number) : 0;
      totalScore += Number.parseFloat(String(this.grades[index].maxPoint));
    }
    return { avgScore, totalScore };
  }

  /** The first question speaks for all. */
  checkIfGraded(): boolean {
    const evaluations = this.assignmentQuestions[0]?.getAllEvaluationsForQuestion() ?? [];
    const field = this.allowGrading ? 'grade' : 'comment';
    return evaluations.some((evaluation) => evaluation[field] !== null);
  }
}
