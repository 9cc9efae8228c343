import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readList, readNumeric, readRecords, readText } from '../../core/lib/readValues';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import type {
  AssessmentHistoryEntry,
  AssessmentSummary,
  QuestionEvaluation,
  ScoreSheet,
  UserEvaluation,
} from '../../player/AssignmentAPIHelper';
import { downloadPageFile } from '../../webapps/downloadPageFile';

export const AssessmentFeedbackStatus = { NOT_STARTED: 2, IN_PROGRESS: 4 } as const;

/** One line of a card. */
export interface FeedbackRow {
  key: string;
  label: string;
  value: string | number;
  /** Only on the score sheet: title of the question's button, or false if it has a score. */
  buttonName?: string | false;
  questionId?: number;
}

const NOTHING = '-';

const dateCell = (date?: string | null) => dateText(date, 'MMM DD, YYYY', NOTHING);

const assignmentTexts = () => CurrentLanguage.Language.activity.assignment;

const summaryRows = ({ moduleName, reporteesAttempted }: AssessmentSummary | AssessmentHistoryEntry) => [
  { key: 'moduleName', label: fillTerms(CurrentLanguage.Language.filter.moduleName), value: moduleName },
  { key: 'reporteesAttempted', label: assignmentTexts().reporteesAttempted, value: reporteesAttempted },
];

const evaluatedRow = ({ reporteesEvaluated }: AssessmentSummary | QuestionEvaluation) => ({
  key: 'reporteesEvaluated',
  label: assignmentTexts().reporteesEvaluated,
  value: reporteesEvaluated,
});

/** Turns what evaluators get from the server into the cards of their lists. */
export const AssessmentFeedbackHelper = {
  getAssessmentTableData: (summaries: AssessmentSummary[]) =>
    summaries.map((summary) => ({
      assessmentId: summary.assessmentId,
      title: readText(summary.assessmentName),
      rows: [...summaryRows(summary), evaluatedRow(summary)] as FeedbackRow[],
    })),

  getAssessmentHistoryTableData: (entries: AssessmentHistoryEntry[]) =>
    entries.map((entry) => ({
      assessmentId: entry.assessmentId,
      title: readText(entry.assessmentName),
      rows: [
        ...summaryRows(entry),
        { key: 'evaluatedOn', label: assignmentTexts().evaluatedOn, value: dateCell(entry.lastEvaluatedOn) },
      ] as FeedbackRow[],
    })),

  getAssessmentQuestionTableData: (questions: QuestionEvaluation[]) =>
    questions.map((question) => ({
      questionId: question.questionId,
      title: readText(question.questionName),
      rows: [
        {
          key: 'reporteesAttempted',
          label: assignmentTexts().reporteesAttempted,
          value: question.learnerAttempted,
        },
        evaluatedRow(question),
      ] as FeedbackRow[],
    })),

  getAssessmentUserTableData(users: UserEvaluation[]) {
    const { peopleAnalytics, ojt, filter } = CurrentLanguage.Language;
    return users.map(({ userId, userName, profilePic, completionStatus, enrolledOn, reattemptCount }) => ({
      userId,
      profilePic,
      title: readText(userName),
      userName: readText(userName),
      status: readNumeric(completionStatus),
      rows: [
        { key: 'enrolledOn', label: peopleAnalytics.enrolledOnLabel, value: dateCell(enrolledOn) },
        { key: 'reattemptCount', label: ojt.reattemptCountText, value: reattemptCount },
        { key: 'status', label: filter.statusText, value: readNumeric(completionStatus) },
      ] as FeedbackRow[],
    }));
  },

  /** A score of 0 counts as none: the server may send it for answers that nobody has graded. */
  getAssessmentScoresheetTableData: (sheets: readonly ScoreSheet[]) =>
    sheets.map(({ userId, userName, profilePic, questions }) => ({
      userId,
      profilePic: profilePic ?? '',
      title: readText(userName),
      userName: readText(userName),
      shouldHideFooterButton: readList(questions).every(({ score }) => readNumeric(score)),
      rows: readRecords(questions).map(
        ({ questionId, questionName, score }, index): FeedbackRow => ({
          key: 'question',
          label: `${String(index + 1).padStart(2, '0')}. ${readText(questionName)}`.trim(),
          value: readNumeric(score) || NOTHING,
          buttonName: readNumeric(score) ? false : assignmentTexts().evaluate,
          questionId,
        }),
      ),
    })),

  getAssessmentStatusDetails(status: number) {
    const { module } = CurrentLanguage.Language;
    const { OJT_NOT_STARTED, OJT_IN_PROGRESS, BLACK, WHITE } = CurrentTheme.Theme;
    switch (status) {
      case AssessmentFeedbackStatus.NOT_STARTED:
        return { value: module.notStartedText, bgColor: OJT_NOT_STARTED, textColor: BLACK };
      case AssessmentFeedbackStatus.IN_PROGRESS:
        return { value: module.inProgress, bgColor: OJT_IN_PROGRESS, textColor: WHITE };
      default:
        return NOTHING;
    }
  },

  downloadAttachment: downloadPageFile,
};
