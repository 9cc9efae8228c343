import { dayjs } from '../../../core/dates/dayjs';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { dateText } from '../../../models/dateText';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { readDate } from '../../../models/readDate';
import { DAY, dayAndTime } from './dueDates';

interface LiveStatus {
  title: string;
  color: string;
  date: string;
}

const { ATTENDED, ABSENT, UNKNOWN } = LearnerModule.LiveModuleAttendanceStatus;
/** If a class has not begun this many minutes after its time, it counts as not held. */
const PATIENCE = 60;
const ENOUGH = 80;

function statusOfScheduled(module: LearnerModule): LiveStatus {
  const { liveClass, drawer } = CurrentLanguage.Language;
  const { ALERT, GREY } = CurrentTheme.Theme;
  if (module.isLiveNow)
    return { title: drawer.liveNowTitle, color: ALERT, date: dateText(module.publishDate, DAY) };
  const scheduledDate = readDate(module.getMetaInformation().scheduledDate);
  if (dayjs().diff(scheduledDate, 'minute') > PATIENCE) {
    const title = fillTerms(liveClass.skillMasterDidNotCommence);
    return { title, color: GREY, date: dateText(scheduledDate, DAY) };
  }
  return { title: liveClass.ScheduledOn, color: GREY, date: dateText(scheduledDate, dayAndTime()) };
}

function statusByAttendance(module: LearnerModule): LiveStatus {
  const { module: texts } = CurrentLanguage.Language;
  const { SUCCESS, ALERT, GREY } = CurrentTheme.Theme;
  const day = dateText(module.publishDate, DAY);
  const time = dateText(module.publishDate, dayAndTime());
  switch (module.liveModuleAttendanceStatus) {
    case ATTENDED: {
      const isUnrecorded = module.getMetaInformation().recordSession === false;
      const isPartly = isUnrecorded && module.completionPercentage < ENOUGH;
      return { title: isPartly ? texts.partialyAttendOn : texts.attendedOnText, color: SUCCESS, date: time };
    }
    case ABSENT:
      return module.isComplete
        ? { title: texts.attendedOnText, color: SUCCESS, date: time }
        : { title: texts.missedOn, color: ALERT, date: day };
    case UNKNOWN:
      return { title: texts.concludedOn, color: GREY, date: day };
    default:
      return { title: '', color: GREY, date: day };
  }
}

/** The status of a live class. An empty title means that there is none to show. */
export function liveStatus(module: LearnerModule, isCurrent: boolean): LiveStatus {
  const { drawer, liveClass, module: texts } = CurrentLanguage.Language;
  const { SUCCESS, ALERT, GREY } = CurrentTheme.Theme;
  if (module.isDraft()) return statusOfScheduled(module);
  const isOnSchedule = module.isSessionWithInScheduledDuration();
  if (module.isSyncingInProgress() && !isOnSchedule)
    return { title: texts.awaitingSync, color: GREY, date: '' };
  if (isCurrent) return { title: drawer.liveNowTitle, color: ALERT, date: dateText(module.publishDate, DAY) };
  const status = statusByAttendance(module);
  if (module.isSessionRecordingAvailable()) {
    return { ...status, title: liveClass.recordingAvailable, color: SUCCESS };
  }
  return isOnSchedule ? { ...status, title: drawer.liveNowTitle, color: ALERT } : status;
}
