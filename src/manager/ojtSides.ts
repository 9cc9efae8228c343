import { OJTType } from './evaluationKinds';
import type { OJTCounts } from './OJTAPIHelper';

/** Somebody's trainings on one side, as the inbox shows them. */
export interface OJTItem {
  count: number;
  isOJT: true;
  ojtType: string;
  countData: OJTCounts;
}

const isAvailable = ({ current, history }: OJTCounts, side: 'take' | 'conduct') =>
  current[side] > 0 || history[side] > 0;

/** Both sides of on-the-job trainings. One stays when all are done: it also leads to the former ones. */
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
