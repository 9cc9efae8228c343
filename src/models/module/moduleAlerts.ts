import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showAlert } from '../../core/notices';
import { Utilities } from '../../core/utilities/Utilities';
import { readDate } from '../readDate';

/** A batch at the same time as the one that the learner wants to join. */
interface BatchConflict {
  moduleName: string;
  batchName: string;
  batchStartDate?: string | null;
}

/** Whether the reply to a classroom enrolment names another batch at the same time. */
export const doesThisClassroomModuleBatchHasAnyConflicts = (reply: any): reply is BatchConflict =>
  Boolean(reply?.moduleName && reply.batchName) && reply.status !== true;

export function showClassroomModulesConflictAlert(
  { moduleName, batchName, batchStartDate }: BatchConflict,
  onEnrollAnyway: () => void,
) {
  const { common, classroom } = CurrentLanguage.Language;
  const start = readDate(batchStartDate);
  showAlert({
    title: common.confirmationText,
    message: fillTerms(start ? classroom.batchConflict : classroom.batchConflictUndated, {
      moduleName,
      batchName,
      batchStartDate: start && DateFormatHelper.formatDate(start, 'MMM D, Y hh:mm A'),
    }),
    buttons: [{ text: common.cancelText }, { text: common.enroll, style: 'cancel', onPress: onEnrollAnyway }],
  });
}

export function showModuleNotCompatibleAlert(
  onNeutral: () => void = Utilities.emptyFn,
  neutralText: string = CurrentLanguage.Language.module.goBack,
) {
  const { common, module } = CurrentLanguage.Language;
  showAlert({
    title: common.mobileIncompatible,
    message: fillTerms(module.desktopOnly),
    buttons: [{ text: neutralText, onPress: onNeutral }],
  });
}
