import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { dateText } from '../../models/dateText';

/** The kinds of things that a survey asks for feedback on. */
export const SurveyFeedbackContextTypes = {
  LESSON: 1,
  CLASSROOM_MODULE: 2,
  SELFPACED_MODULE: 3,
  PROGRAM: 4,
} as const;

export interface PendingSurvey {
  previewUrl: string;
  contextType: number;
  feedbackName: string;
  teacherName?: string;
  launchedDate?: string;
}

export function getSurveyMessage(survey: PendingSurvey | undefined, isForSchool: boolean): string {
  if (!survey) return '';
  const { module } = CurrentLanguage.Language;
  const { LESSON, CLASSROOM_MODULE, SELFPACED_MODULE, PROGRAM } = SurveyFeedbackContextTypes;
  const texts: Record<number, string> = isForSchool
    ? { [PROGRAM]: module.surveyForTeacher, [LESSON]: module.surveyForFeedbackByTeacher }
    : { [CLASSROOM_MODULE]: module.surveyForFeedback, [SELFPACED_MODULE]: module.surveyForFeedback };
  const { feedbackName, teacherName, launchedDate } = survey;
  return fillTerms(texts[survey.contextType], {
    feedbackName,
    teacherName,
    launchedDate: dateText(launchedDate, 'D MMM YYYY'),
  });
}
