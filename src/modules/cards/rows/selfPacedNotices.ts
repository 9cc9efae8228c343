import { dayjs } from '../../../core/dates/dayjs';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { showAlert, showSnackbar } from '../../../core/notices';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../../core/theme/constants';
import { logFailure } from '../../../models/logFailure';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { readDate } from '../../../models/readDate';
import { deleteOfflineCopy } from '../../downloads/deleteOfflineCopy';

/** Names the due date only if it has passed: a module may also be locked for other reasons. */
function lockedMessage({ moduleDueDate }: LearnerModule): string {
  const { moduleLocked, selfBasedModuleLockedMessage } = CurrentLanguage.Language.module.alert;
  const due = readDate(moduleDueDate);
  if (!due || due.getTime() > Date.now()) return fillTerms(moduleLocked);
  return fillTerms(selfBasedModuleLockedMessage, {
    dueDate: dayjs(due).format('Do MMMM, YY'),
    dueDateLT: dayjs(due).format('LT'),
  });
}

export function showModuleLocked(module: LearnerModule) {
  const { common } = CurrentLanguage.Language;
  const message = lockedMessage(module);
  if (PlatformHelper.isiOS()) {
    showAlert({ title: common.infoText, message, buttons: [{ text: common.okayText }] });
    return;
  }
  showSnackbar({
    text: message,
    duration: SNACKBAR_DURATION,
    backgroundColor: CurrentTheme.Theme.WARNING,
  });
}

/** Asks before it deletes the downloaded copy. `onRemoved` is called once it is deleted. */
export function showModuleDeleteAlert({ moduleId, name }: LearnerModule, onRemoved?: (id: number) => void) {
  const { common, module } = CurrentLanguage.Language;
  const remove = async () => {
    try {
      if (await deleteOfflineCopy(moduleId)) onRemoved?.(moduleId);
    } catch (failure) {
      logFailure('Offline copy', failure);
    }
  };
  showAlert({
    title: common.alert.deleteConfirmationText,
    message: fillTerms(module.alert.deleteModuleName, { moduleName: name }),
    buttons: [
      { text: common.noText },
      { text: common.yesText, style: 'cancel', onPress: () => void remove() },
    ],
  });
}
