/** An option of a question. */
export interface AnswerRecord {
  optionNumber: number;
  /** HTML */
  text: string;
  imageUrl?: string;
  /** Null while the server does not reveal it. */
  isCorrect?: boolean | null;
  /** The server has stored this option as the learner's choice. */
  isActive?: boolean;
}

interface SectionInfo {
  sectionId: string;
  title: string;
}

export interface QuestionRecord {
  questionId: string;
  /** HTML */
  text: string;
  imageUrl?: string;
  /** A `QuestionType` */
  type: number;
  answers: AnswerRecord[];
  /** Option numbers in the order of choosing; never an empty list. */
  chosenAnswerIdsByLearner?: number[] | null;
  /** HTML */
  answerExplanation?: string | null;
  /** Added by the app, never sent: the question's section without its questions. */
  sectionInfo?: SectionInfo;
}

export interface SectionRecord extends SectionInfo {
  questions: QuestionRecord[];
}

export interface QuizSettings {
  markCompletionOnPassing?: boolean;
  numberOfAttemptsAllowed?: number;
  /** 0 or less: no limit. */
  timeLimitMinutes?: number;
  allQuestionsMandatory?: boolean;
  revealAnswersForCorrect?: boolean;
  revealAnswersForAll?: boolean;
  doNotPublishResults?: boolean;
  /** A `RevealAnswer` */
  revealQuestionType?: number;
  allowForwardNavigation?: boolean;
  customInstructions?: string | null;
  addCustomInstructions?: boolean;
  passCriteria?: number;
  hideSection?: boolean;
}

export interface QuizData {
  settings: QuizSettings;
  sections: SectionRecord[];
  remainTimeInSeconds?: number;
  contentLanguage?: string;
}

export interface LearnerState {
  participantRoomId: string;
  /** The question at which the learner resumes. */
  questionId: string;
  quizId?: string;
  answerIds?: number[];
  captureTime?: string;
  expiredTime?: string;
  sectionId?: string;
}

export interface ActivityRecord {
  /** JSON text that names the quiz. */
  metaInformation?: string;
  analyticsId?: number;
}

export interface InstructionsRecord {
  /** HTML */
  customInstruction: string | null;
  quizLimitMinutes: number;
  totalQuestion: number;
  totalSection: number;
  sectionSummary: { name: string; totalQuestion: number }[];
  isShowSubmittedInstruction: boolean;
  hideSection: boolean;
}

export interface StartRecord {
  /** The attempt is under way on another device. */
  isProcessing?: boolean;
  quizData: QuizData;
  learnerState: LearnerState;
}

export interface AnswerSaveRecord {
  isSuccess: boolean;
  questionConcept?: {
    answers?: (Partial<AnswerRecord> & Pick<AnswerRecord, 'optionNumber'>)[] | null;
    answerExplanation?: string | null;
  } | null;
}

export interface AttemptSummary {
  /** The attempt that counts. */
  isMainScoreRate?: boolean;
  isPassed?: boolean | string | null;
  /** Per cent */
  scoreRate?: number;
  score?: number;
  maxScore?: number;
  totalQuestions?: number;
  correctCount?: number;
  incorrectCount?: number;
  unansweredCount?: number;
  correctScore?: number;
  wrongScore?: number;
}

export interface ResultRecord {
  isSuccess?: boolean;
  summaryResult?: AttemptSummary[] | null;
  leftAttempts?: number;
  visibilityOfReAttemptButton?: boolean;
  visibilityOfReviewButton?: boolean;
  quizData?: QuizData | null;
  learnerState?: LearnerState | null;
  questionConcept?: AnswerSaveRecord['questionConcept'];
  errorDetails?: unknown;
  quizStatus?: number;
}

export interface StatusRecord {
  /** The attempt is under way on another device. */
  isProcessing?: boolean;
  /** The attempt is under way on this device. */
  isStarting?: boolean;
  lastQuizResult?: ResultRecord | null;
}
