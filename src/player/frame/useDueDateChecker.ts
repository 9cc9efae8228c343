import { useEffect, useRef } from 'react';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { readDate } from '../../models/readDate';
import { AppAlert } from '../../ui/dialogs/AppAlert';

interface DueDate {
  moduleDueDate: string | undefined;
  isDueLockNeeded: boolean;
  isCompleted: boolean;
  /** Closes the activity and the module's player below it. */
  leave: () => void;
}

const INTERVAL = 2000;

function showLockedAlert({ moduleDueDate, leave }: DueDate) {
  const { module, common } = CurrentLanguage.Language;
  AppAlert.show({
    title: module.infoText,
    message: inOwnTerms(module.alert.selfBasedModuleLockedMessage, {
      dueDate: DateFormatHelper.formatDate(moduleDueDate, 'Do MMMM, YY'),
      dueDateLT: DateFormatHelper.formatDate(moduleDueDate, 'LT'),
    }),
    neutralText: common.okayText,
    onNeutral: () => {
      leave();
      fireRefreshEvents('closedModule');
    },
  });
}

/**
 * Takes the learner out of a module that locks at its due date, as soon as that has passed. What the activity
 * was opened with counts; later changes do not.
 */
export function useDueDateChecker(given: DueDate) {
  const { current: first } = useRef(given);
  useEffect(() => {
    const due = readDate(first.moduleDueDate);
    if (!first.isDueLockNeeded || first.isCompleted || !due) return;
    const timer = setInterval(() => {
      if (due.getTime() >= Date.now()) return;
      clearInterval(timer);
      showLockedAlert(first);
    }, INTERVAL);
    return () => clearInterval(timer);
  }, [first]);
}
