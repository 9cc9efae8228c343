import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../../core/languages/inOwnTerms';
import type { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import { Module } from '../../../models/module/Module';
import { readDate } from '../../../models/readDate';

const { CONFIRMED, WAITING } = Module.ParticipantMode;

interface Seats {
  /** A seat or a place on the waitlist is free, as far as anybody knows. */
  isOpen: boolean;
  /** What the batch says of its seats. */
  lines: string[];
}

const texts = () => CurrentLanguage.Language.module;

const isRegistrationClosed = ({ registrationClosingDate }: ModuleBatch) => {
  const closing = readDate(registrationClosingDate);
  return closing !== null && closing.getTime() < Date.now();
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
    lines: [`${seatsHeadingLabel}${fullText}`, inOwnTerms(seatsWaitlist, { waitlistAvailability })],
  };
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
