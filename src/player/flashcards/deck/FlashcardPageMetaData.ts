import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readNumber } from '../../../core/lib/readValues';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import {
  type FlashcardAlertType,
  type FlashcardAnswer,
  FlashcardQuestion,
  type FlashcardQuestionRecord,
  type MatchPair,
} from './FlashcardQuestion';
import { FlashcardQuestionResponse, type FlashcardQuestionResponseRecord } from './FlashcardQuestionResponse';

const CARD_TEMPLATE_IDS = { TEMPLATE_9: '9', TEMPLATE_12: '12' } as const;
const QUIZ_TEMPLATE_IDS = { TEMPLATE_5: 'quiz_5' } as const;

export interface FlashcardPageMetaDataRecord {
  templateId?: string;
  backgroundUrl?: string;
  /** In per cent. */
  backgroundOpacity?: number;
  consumableBackgroundUrl?: string;
  isQuizTemplate?: boolean;
  questionId?: number;
  questionConfig?: FlashcardQuestionRecord | null;
  questionResponse?: FlashcardQuestionResponseRecord | null;
}

/** A card's template and background, and its question with the learner's answer. */
export class FlashcardPageMetaData {
  static CARD_TEMPLATE_IDS = CARD_TEMPLATE_IDS;
  static QUIZ_TEMPLATE_IDS = QUIZ_TEMPLATE_IDS;

  readonly templateId: string;
  readonly backgroundOpacity: number;
  readonly consumableBackgroundUrl: string;
  readonly isQuizTemplate: boolean;
  readonly questionId: number;
  readonly questionConfig: FlashcardQuestion | undefined;
  readonly questionResponse: FlashcardQuestionResponse | undefined;

  constructor(given?: FlashcardPageMetaDataRecord | null) {
    const record = given ?? {};
    this.templateId = String(record.templateId || '');
    this.backgroundOpacity = readNumber(record.backgroundOpacity, 0) || 100;
    this.consumableBackgroundUrl = record.consumableBackgroundUrl || '';
    this.isQuizTemplate = record.isQuizTemplate || false;
    this.questionId = readNumber(record.questionId, 0);
    if (!this.isQuizTemplate) return;
    this.questionConfig = new FlashcardQuestion(record.questionConfig);
    this.questionResponse = new FlashcardQuestionResponse(record.questionResponse);
  }

  isQuiz() {
    return this.isQuizTemplate;
  }
  getQuestionId() {
    return this.questionId;
  }
  getTemplateId() {
    return this.templateId;
  }
  /** Whether a single picture fills the card. */
  isImageOnlyTemplate() {
    return this.templateId === CARD_TEMPLATE_IDS.TEMPLATE_9;
  }
  isMandatory() {
    return this.questionConfig?.getIsMandatory();
  }
  isCorrect(answer: FlashcardAnswer) {
    return this.questionConfig?.isCorrect(answer);
  }
  getCorrectOption() {
    return this.questionConfig?.getCorrectOption() ?? [];
  }
  /** The position of the source that the learner has matched with this destination; -1 for none. */
  getDestinationIndexForAnswered(pageItemId: number): number {
    const pairs = (this.questionResponse?.getAnswer() ?? []) as MatchPair[];
    return pairs.findIndex(([destination]) => destination.pageItemId === pageItemId);
  }

  /** The picture, text and colour that show the learner how the answer was. */
  getAlertTypeInfo(alertType: FlashcardAlertType | 0) {
    const { CORRECT_ANSWER, WRONG_ANSWER, TIMED_OUT, REATTEMPT_QUIZ } = FlashcardQuestion.ALERT_TYPES;
    const { correctAnswerAlert, wrongAnswerAlert, timeOutAlert, lastAttemptAlert } =
      CurrentLanguage.Language.activity.flashcard;
    const { SUCCESS, ALERT } = CurrentTheme.Theme;
    const sad = { source: SvgAssets.disappointmentVIEW, color: ALERT };
    switch (alertType) {
      case CORRECT_ANSWER:
        return { source: SvgAssets.accomplishmentVIEW, text: correctAnswerAlert, color: SUCCESS };
      case WRONG_ANSWER:
        return { ...sad, text: wrongAnswerAlert };
      case TIMED_OUT:
        return { ...sad, text: timeOutAlert };
      case REATTEMPT_QUIZ:
        return { ...sad, text: lastAttemptAlert };
      default:
        return undefined;
    }
  }
}
