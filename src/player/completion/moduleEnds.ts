import { observable } from '../../ui/observable';
import type { SignatureRecord } from './moduleEndSteps';

type Step =
  /** Mandatory activities are missing. */
  | 'learning'
  /** The server hasn't been asked yet whether there is something to sign. */
  | 'signature'
  /** The record to sign is on show. */
  | 'signing'
  /** The learner has closed the record, and is asked again on the next return to the list. */
  | 'unsigned'
  /** The module was reported as completed, but its points haven't come yet. */
  | 'points'
  /** The same, right after a signature: it isn't asked for again. */
  | 'signed'
  /**
   * Everything was shown. The next return asks for a signature again, because the first request may have failed, and for
   * points that hadn't come: the server may have been counting them.
   */
  | 'done'
  | 'nothing';

/** What the learner has yet to see of a module's end. */
export interface ModuleEnd {
  step: Step;
  record?: SignatureRecord;
  /** The points that were shown; empty if the module has none. */
  points?: Record<string, number>;
}

const createEnd = () => observable<ModuleEnd | undefined>(undefined);
export type StoredEnd = ReturnType<typeof createEnd>;

/** Outside the screen: if learners leave too early, the end follows when they open the module again. */
const ends = new Map<string, StoredEnd>();

/** `place` names the organisation, the person and the module. */
export function moduleEndAt(place: string): StoredEnd {
  const end = ends.get(place) ?? createEnd();
  ends.set(place, end);
  return end;
}

const LEARNING: ModuleEnd = { step: 'learning' };
const SIGNATURE: ModuleEnd = { step: 'signature' };

export const arePointsMissing = (end: ModuleEnd | undefined) =>
  end?.step === 'points' || end?.step === 'signed';

/** Whether something has yet to be shown, now or at a later opening. */
export const isOwed = (end: ModuleEnd | undefined) => end?.step === 'signature' || arePointsMissing(end);

/** `isDone`: no mandatory activity is missing. `isComplete`: the server counts the module as completed. */
export function afterProgress(
  end: ModuleEnd | undefined,
  { isDone, isComplete }: { isDone: boolean; isComplete: boolean },
): ModuleEnd {
  // Everything begins again, as after a reset. But the progress may only be missing because it waits on the device.
  if (!isDone && !isComplete) return isOwed(end) ? SIGNATURE : LEARNING;
  if (!end) return isComplete ? { step: 'nothing' } : SIGNATURE;
  return end.step === 'learning' && isDone ? SIGNATURE : end;
}

/** What follows if the server knows of nothing to sign. */
export function afterSignatureCheck(end: ModuleEnd, wereShown: boolean): ModuleEnd {
  // This is also the answer if the request has failed: leave the record on show.
  if (end.step === 'signing' || end.step === 'points') return end;
  return { step: wereShown ? 'nothing' : 'points', points: end.points };
}
