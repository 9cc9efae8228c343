import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { OJT } from '../OJTAPIHelper';
import type { OJTStatus } from '../ojtVocabulary';

export interface OJTDetail {
  key: string;
  title: string;
  value: string | number | null | undefined;
  isDate: boolean;
  tooltipText?: string;
}

const begun = ['ojtTitle', 'reportingTo', 'assignedOn', 'dueDate'];
const ended = ['ojtTitle', 'reportingTo', 'assignedOn', 'completedOn'];
const graded = ['score', 'attemptResult'];

const keys: { [Status in OJTStatus]?: { always: string[]; graded?: string[] } } = {
  NOT_STARTED: { always: begun },
  IN_PROGRESS: { always: begun },
  OBSERVATION: { always: ended, graded },
  CONCLUDED: { always: ended, graded },
  READY_REATTEMPT: { always: [...ended, 'attemptCount'], graded },
  AWAIT_REATTEMPT: { always: [...ended, 'reattemptOn', 'attemptCount'], graded },
  COMPLETED: { always: [...ended, 'attemptCount', 'dueDate'], graded },
};

const NOTHING = '-';

/** The details that the card of a training shows when it is unfolded. */
export const ojtDetails = {
  getAttemptResultText(attemptResult: unknown): string {
    const { pass, fail } = CurrentLanguage.Language.peopleAnalytics;
    if (attemptResult === true) return pass;
    return attemptResult === false ? fail : NOTHING;
  },

  /** All details, in the order in which they are shown. */
  ojtDetailsRowValues(training: OJT): OJTDetail[] {
    const { ojt, activity } = CurrentLanguage.Language;
    const row = (key: string, title: string, value: OJTDetail['value'], isDate = false) => ({
      key,
      title,
      value,
      isDate,
    });
    return [
      row('ojtTitle', fillTerms(ojt.ojtTitle), training.name),
      row('reportingTo', ojt.reportingTo, training.evaluatorName),
      row('assignedOn', ojt.assignedOn, training.assignedOn, true),
      row('completedOn', ojt.completedOn, training.completedOn, true),
      row('reattemptOn', ojt.reattemptOn, training.reattemptOn, true),
      row('attemptCount', ojt.reattemptCount, training.attemptCount),
      row('score', ojt.percentage, training.score == null ? NOTHING : `${training.score}%`),
      {
        ...row(
          'attemptResult',
          activity.quiz.resultHeading,
          ojtDetails.getAttemptResultText(training.attemptResult),
        ),
        tooltipText: ojt.resultInfo,
      },
      row('dueDate', ojt.dueDate, training.dueDate, true),
    ];
  },

  ojtDetailsKeyBasedOnStatus(status: OJTStatus, isGrading: boolean): string[] | undefined {
    const shown = keys[status];
    return shown && [...shown.always, ...((isGrading && shown.graded) || [])];
  },

  ojtDetailsRowBasedOnStatus(training: OJT): OJTDetail[] {
    const { status, passSetting } = training;
    const shown = ojtDetails.ojtDetailsKeyBasedOnStatus(status, passSetting?.isGrading === true) ?? [];
    return ojtDetails.ojtDetailsRowValues(training).filter(({ key }) => shown.includes(key));
  },
};
