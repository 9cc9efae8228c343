import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { isSameId } from '../../../core/lib/isSameId';
import type { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { Module } from '../../../models/module/Module';
import { readDate } from '../../../models/readDate';
import { isDayOver } from '../sessionRules';

const { CONFIRMED, WAITING } = Module.ParticipantMode;

interface Seats {
  /** Whether the learner can try to get a seat or a place on the waitlist. */
  isOpen: boolean;
  /** Whether only the waitlist has places left. */
  isWaitlist?: boolean;
  /** What the list says about the seats of the batch. */
  lines: string[];
}

const texts = () => CurrentLanguage.Language.module;

const isRegistrationClosed = ({ registrationClosingDate, batchEndDate, isNominationBatch }: ModuleBatch) => {
  const closing = readDate(registrationClosingDate);
  if (closing !== null && closing.getTime() < Date.now()) return true;
  // A batch is listed until its trainer marks it as completed, even after its last day. Nominations are for
  // later batches, so the dates of the one that takes them don't count.
  return !isNominationBatch && isDayOver(batchEndDate);
};

const noSeats = (): Seats => ({ isOpen: false, lines: [texts().noSeatsAvailableLabel] });
const freeSeats = (count: number | string): Seats => ({
  isOpen: true,
  lines: [`${texts().seatsAvailableLabel}${count}`],
});

function waitingPlaces(batch: ModuleBatch, fullText: string): Seats {
  const capacity = Number(batch.waitlistCapacity);
  const left = capacity - batch.getParticipantsInMode(WAITING).length;
  if (capacity !== 0 && left <= 0) return noSeats();
  const { seatsHeadingLabel, seatsWaitlist, unlimitedText } = texts();
  const waitlistAvailability = capacity === 0 ? unlimitedText : left;
  return {
    isOpen: true,
    isWaitlist: true,
    lines: [`${seatsHeadingLabel}${fullText}`, fillTerms(seatsWaitlist, { waitlistAvailability })],
  };
}

/** Whether the learner waits for a seat in their batch. */
export function isOnWaitlist(own: ModuleBatch | undefined, { isInWaitlist }: LearnerModule): boolean {
  const { userId } = AppHelper.getAppUser();
  const isMe = ({ participantId }: { participantId: number }) => isSameId(participantId, userId);
  if (!own?.batchParticipants.some(isMe)) return isInWaitlist;
  return own.getParticipantsInMode(WAITING).some(isMe);
}

export function getSeatsAvailabilityOfBatch(batch: ModuleBatch): Seats {
  const isClosed = isRegistrationClosed(batch);
  if (batch.isNominationBatch) return { isOpen: !isClosed, lines: [] };
  if (isClosed) return noSeats();
  const { seatsPendingAllocation, seatsFull, unlimitedText } = texts();
  if (batch.availableEnrollmentMode === WAITING) {
    return waitingPlaces(batch, batch.allowedEnrollmentType === 1 ? seatsPendingAllocation : seatsFull);
  }
  const capacity = Number(batch.capacity);
  if (capacity === 0) return freeSeats(unlimitedText);
  if (capacity < 0) return { isOpen: true, lines: [] };
  const left = capacity - batch.getParticipantsInMode(CONFIRMED).length;
  if (left > 0) return freeSeats(left);
  return batch.allowWaitList ? waitingPlaces(batch, seatsFull) : noSeats();
}
