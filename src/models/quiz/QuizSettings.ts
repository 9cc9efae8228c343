import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readList, readNumber, readNumeric, readRecords } from '../../core/lib/readValues';
import type { ServerRecord } from '../ServerRecord';
import { type DifficultyLevelRecord, QuizQuestionDifficultyLevel } from './QuizQuestionDifficultyLevel';

const Categories = { ALLOWED_DURATION: 1, MARKING_SCHEME: 2 } as const;
const RandomisedState = { SECTION_DIFFICULTY_BOTH: 1, DIFFICULTY_ONLY: 2 } as const;

const UNTIMED = -1;
const UNLIMITED = -1;

export type QuizSettingsRecord = ServerRecord<QuizSettings, { markingScheme: DifficultyLevelRecord[] }>;

/** What the author of a quiz chose. */
export class QuizSettings {
  static Categories = Categories;
  static RandomisedState = RandomisedState;

  launchCount: number | null | undefined;
  answerTiming: number | null | undefined;
  isRevealedBenchmarkReport: boolean;
  allowPartialSubmission: boolean;
  /** Minutes; -1 without a limit. */
  allowedDuration: number;
  shouldJumbleQuestion: boolean;
  shouldRevelExplanation: boolean;
  shouldRevealExplanationByQuestion: boolean;
  /** Percent of all points; "" for none. */
  passCriteria: number | '';
  markingScheme: QuizQuestionDifficultyLevel[];
  selectAllQuestions: boolean;
  questionBreakdown: any[];
  selectedQuestionCollection: any[];
  differentQuestionForLearners: boolean;
  questionRandomisedBasedOn: number;
  /** How many questions a learner gets; null for all. */
  questionCount: number | null;
  /** 0 none, -1 without a limit. */
  reattemptsAllowed: number;
  isPassNeeded: boolean;
  isReattemptToBeatScore: boolean;
  isProctoredQuiz: boolean;
  allowOnlyForwardNavigation: boolean;
  isRevealCorrectnessOfOption: boolean;

  constructor(given?: QuizSettingsRecord | null) {
    const record: QuizSettingsRecord = given ?? {};
    const scheme = Array.isArray(record.markingScheme)
      ? readRecords(record.markingScheme)
      : this.getDefaultMarkingScheme();
    this.launchCount = record.launchCount;
    this.answerTiming = record.answerTiming;
    this.isRevealedBenchmarkReport = record.isRevealedBenchmarkReport || false;
    this.allowPartialSubmission = record.allowPartialSubmission !== false;
    this.allowedDuration = readNumber(record.allowedDuration, 0) || UNTIMED;
    this.shouldJumbleQuestion = record.shouldJumbleQuestion || false;
    this.shouldRevelExplanation = record.shouldRevelExplanation || false;
    this.shouldRevealExplanationByQuestion = record.shouldRevealExplanationByQuestion || false;
    this.passCriteria = readNumeric(record.passCriteria) || '';
    this.markingScheme = scheme.map((row) => new QuizQuestionDifficultyLevel(row));
    this.selectAllQuestions = record.selectAllQuestions !== false;
    this.questionBreakdown = readList(record.questionBreakdown);
    this.selectedQuestionCollection = readList(record.selectedQuestionCollection);
    this.differentQuestionForLearners = record.differentQuestionForLearners || false;
    this.questionRandomisedBasedOn =
      readNumber(record.questionRandomisedBasedOn, 0) || RandomisedState.SECTION_DIFFICULTY_BOTH;
    this.questionCount = readNumber(record.questionCount, 0) || null;
    this.reattemptsAllowed = readNumber(record.reattemptsAllowed, 0);
    this.isPassNeeded = record.isPassNeeded || false;
    this.isReattemptToBeatScore = record.isReattemptToBeatScore || false;
    this.isProctoredQuiz = record.isProctoredQuiz || false;
    this.allowOnlyForwardNavigation = record.allowOnlyForwardNavigation || false;
    this.isRevealCorrectnessOfOption = record.isRevealCorrectnessOfOption || false;
  }

  getDefaultMarkingScheme(): DifficultyLevelRecord[] {
    const { easy, medium, difficult } = CurrentLanguage.Language.activity.quiz;
    return [easy, medium, difficult].map((difficultyLevelName, index) => ({
      difficultyLevelId: index + 1,
      difficultyLevelName,
      positivePoints: index + 1,
      negativePoints: 0,
    }));
  }
  getMarkingScheme() {
    return this.markingScheme;
  }
  getMarkingSchemeForDifficultyLevel(levelId: number) {
    return this.markingScheme.find(({ difficultyLevelId }) => difficultyLevelId === levelId);
  }
  setMarkingSchemePoints(levelId: number, pointType: number, points: number) {
    this.getMarkingSchemeForDifficultyLevel(levelId)?.setPoints(pointType, points);
  }

  getAllowedDuration() {
    return this.allowedDuration;
  }
  setAllowedDuration(minutes: number) {
    this.allowedDuration = minutes;
  }
  setPassCriteriaValue(value: number | '') {
    this.passCriteria = value;
  }
  setReattemptValue(count: number) {
    this.reattemptsAllowed = count;
  }
  setQuestionCount(count: number | null) {
    this.questionCount = count;
  }

  getSettingValue(category: number) {
    if (category === Categories.ALLOWED_DURATION) return this.allowedDuration;
    return category === Categories.MARKING_SCHEME ? this.markingScheme : undefined;
  }
  setSettingValue(category: number, value: any) {
    if (category === Categories.ALLOWED_DURATION) this.allowedDuration = value;
    else if (category === Categories.MARKING_SCHEME) this.markingScheme = value;
  }

  getNumberOfQuestionsToLaunch(count: number) {
    return this.questionCount ?? count;
  }
  shouldDisplayAllQuestionsToLearner() {
    return this.selectAllQuestions;
  }
  isRandomisedOnSectionsAndDifficulty() {
    return this.questionRandomisedBasedOn === RandomisedState.SECTION_DIFFICULTY_BOTH;
  }
  setRandomisedSelection(state: number) {
    this.questionRandomisedBasedOn = state;
    this.questionBreakdown = [];
  }
  isReattemptAllowed(attemptsUsed: number) {
    return this.reattemptsAllowed === UNLIMITED || attemptsUsed < this.reattemptsAllowed;
  }
  /** The learner makes each answer final on its own card, which then shows whether it is right. */
  isRevealedByQuestion() {
    return this.shouldRevealExplanationByQuestion || this.isRevealCorrectnessOfOption;
  }
  isProctoredQuizEnabled() {
    return this.isProctoredQuiz;
  }
}
