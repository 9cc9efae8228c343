import { OJTType } from '../models/evaluationKinds';
import type { OJTCounts } from './OJTAPIHelper';

/** The inbox tile for the trainings that somebody takes, or for those that they conduct. */
interface OJTItem {
  count: number;
  isOJT: true;
  ojtType: string;
  countData: OJTCounts;
}

const isAvailable = ({ current, history }: OJTCounts, side: 'take' | 'conduct') =>
  current[side] > 0 || history[side] > 0;

/** Inbox tiles for on-the-job trainings. They stay when all are done, since they also lead to the history. */
export const ojtSides = {
  isOjtTakeAvailable: (counts: OJTCounts) => isAvailable(counts, 'take'),
  isOjtConductAvailable: (counts: OJTCounts) => isAvailable(counts, 'conduct'),

  getOjtTakeItem(countData: OJTCounts): { ojtTake: OJTItem[] } | null {
    if (!ojtSides.isOjtTakeAvailable(countData)) return null;
    const { take } = countData.current;
    return { ojtTake: [{ count: take, isOJT: true, ojtType: OJTType.TAKE, countData }] };
  },

  getOjtConductItem(countData: OJTCounts): { ojtConduct: OJTItem[] } | null {
    if (!ojtSides.isOjtConductAvailable(countData)) return null;
    const { conduct } = countData.current;
    return { ojtConduct: [{ count: conduct, isOJT: true, ojtType: OJTType.CONDUCT, countData }] };
  },
};
