import { dayjs } from '../../core/dates/dayjs';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { readRecords } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { ClassRoomSession } from '../../models/classroom/ClassRoomSession';
import { ModuleBatch } from '../../models/classroom/ModuleBatch';
import type { ParticipationLog } from '../../models/classroom/participationLog';
import { readDate } from '../../models/readDate';

const { PRESENT, UNMARKED } = ModuleBatch.ParticipantAttendanceStatus;
const { KORVAL_LIVE_V2 } = LearningPartnerTables.Partners;

export const hasBegun = (date: unknown) => {
  const start = readDate(date);
  return start !== null && start.getTime() <= Date.now();
};

export const isDayOver = (date: unknown) => {
  const end = readDate(date);
  return end !== null && dayjs(end).endOf('day').valueOf() < Date.now();
};

/** What a learner can do with a session of the batch now. */
export function stateOfSession(session: ClassRoomSession, batch: ModuleBatch, log?: ParticipationLog | null) {
  const { moduleSessionRecordId, sessionStartDate, sessionEndDate, liveProviderDetail } = session;
  const ownLog = readRecords(log?.sessionParticipationLog);
  const attendance =
    ownLog.find(({ sessionId }) => sessionId === moduleSessionRecordId)?.attendance ?? UNMARKED;
  const hasStarted = hasBegun(sessionStartDate);
  const hasEnded = isDayOver(sessionEndDate) || attendance !== UNMARKED;
  const isOnline =
    ApplicationSettingsHelper.isHybridClassroomEnabled && Object.keys(liveProviderDetail).length > 0;
  // The platform's own meetings have a waiting room, so learners may join them early.
  const isOpen = hasStarted || liveProviderDetail.providerType === KORVAL_LIVE_V2;
  return {
    attendance,
    hasStarted,
    hasEnded,
    canJoin: isOnline && isOpen && !hasEnded && !batch.isCompleted(),
    canScan: hasStarted && attendance !== PRESENT && !batch.isCompleted(),
  };
}
