import { useEffect, useRef } from 'react';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readDate } from '../../models/readDate';
import { AppAlert } from '../../ui/dialogs/AppAlert';

interface DueDate {
  moduleDueDate: string | undefined;
  isDueLockNeeded: boolean;
  isCompleted: boolean;
  /** Closes the activity and the module's player behind it. */
  leave: () => void;
}

const INTERVAL = 2000;

function showLockedAlert({ moduleDueDate, leave }: DueDate) {
  const { module, common } = CurrentLanguage.Language;
  AppAlert.show({
    title: module.infoText,
    message: fillTerms(module.alert.selfBasedModuleLockedMessage, {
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
 * Makes the learner leave a module that locks at its due date, as soon as that has passed. Only the values
 * from the first render count: even a module that has been completed since is left.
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
