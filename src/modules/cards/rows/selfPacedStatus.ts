import { dayjs } from '../../../core/dates/dayjs';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { dateText } from '../../../models/dateText';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { readDate } from '../../../models/readDate';
import { DAY, dayAndTime, getDueDateStatusDisplay } from './dueDates';
import type { ModuleStatus } from './StatusLine';

/** The due date, if it has locked the module for at least a whole day. */
function overdueSince(module: LearnerModule): Date | null {
  const due = readDate(module.moduleDueDate);
  const isLocked = module.getMetaInformation().isDueLockNeeded === true;
  return due && isLocked && dayjs().diff(due, 'day') > 0 ? due : null;
}

export function selfPacedStatus(module: LearnerModule): ModuleStatus {
  const { common, module: texts } = CurrentLanguage.Language;
  if (module.isComplete) {
    return {
      icon: ImageAssets.completed,
      label: common.completedText,
      date: dateText(module.completedOn, dayAndTime()),
    };
  }
  const icon = module.startedOn ? ImageAssets.inProgress : ImageAssets.notStarted;
  const due = overdueSince(module);
  if (due) return { icon, label: common.dueText, date: dayjs(due).fromNow(), note: common.lockedText };
  return {
    icon,
    label: module.startedOn ? common.inProgressText : texts.notStartedText,
    date: dateText(module.moduleDueDate, DAY),
    note: getDueDateStatusDisplay(module.moduleDueDate),
  };
}
