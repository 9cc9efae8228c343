import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { readRecord } from '../../../core/lib/readValues';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import { dateText } from '../../../models/dateText';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { DAY, dayAndTime } from './dueDates';
import type { ModuleStatus } from './StatusLine';

const { PRESENT, ABSENT } = ModuleBatch.ParticipantAttendanceStatus;

const attendanceOf = ({ participationLog }: LearnerModule) => readRecord(participationLog).attendance;

/** Whether the batch is over and the learner was not marked as absent. */
export const isClassroomModuleCompleted = (module: LearnerModule): boolean =>
  module.isClassRoomModuleCompleted() && Boolean(module.participationLog) && attendanceOf(module) !== ABSENT;

const hasOpenSurvey = (module: LearnerModule): boolean =>
  Boolean(module.getMetaInformation().surveyId) && !module.isSurveyTaken();

/** Whether the learner attended and still has to answer the survey. */
export const isSurveyDue = (module: LearnerModule): boolean =>
  module.isClassRoomModuleCompleted() && attendanceOf(module) === PRESENT && hasOpenSurvey(module);

/** The first day of the learner's batch, or `withoutDate` if it has none yet. */
export function batchDate({ batchInfo }: LearnerModule, withoutDate: string, pattern = DAY): string {
  return batchInfo ? dateText(batchInfo.batchStartDate, pattern) || withoutDate : '';
}

export function classroomStatus(module: LearnerModule): ModuleStatus {
  const { module: texts } = CurrentLanguage.Language;
  const date = batchDate(module, texts.datesToBeAnnounced);
  if (module.isInWaitlist) {
    const { isNominationBatch } = readRecord(module.batchInfo?.batchMetaData);
    return { label: isNominationBatch ? texts.nominatedText : texts.waitListedText, isTag: true, date };
  }
  const { notStarted, completed } = ImageAssets;
  if (!module.isClassRoomModuleCompleted()) return { icon: notStarted, label: texts.scheduled, date };
  if (!module.isUserPresentInModule()) return { icon: notStarted, label: texts.absentOnText, date };
  if (hasOpenSurvey(module)) {
    return { icon: completed, label: fillTerms(texts.surveyAvailableText), date };
  }
  return {
    icon: completed,
    label: texts.attendedOnText,
    date: batchDate(module, texts.datesToBeAnnounced, dayAndTime()),
  };
}
