import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { joinMembers } from '../../core/lib/joinMembers';
import { OJTType } from '../../models/evaluationKinds';
import type { OJTCounts } from '../OJTAPIHelper';
import { ojtSides } from '../ojtSides';
import { ojtDetails } from './ojtDetails';
import { ojtLooks } from './ojtLooks';

export interface OJTTabItem {
  title: string;
  /** One of `OJTType`. */
  type: string;
}

/** Functions that the screens for on-the-job trainings share. */
export const OJTHelper = joinMembers(ojtSides, ojtLooks, ojtDetails, {
  getOJTTabItems(counts: OJTCounts, isHistory = false): OJTTabItem[] {
    const { ojt } = CurrentLanguage.Language;
    const tabs: OJTTabItem[] = [];
    if (ojtSides.isOjtConductAvailable(counts)) {
      const title = fillTerms(isHistory ? ojt.ojtConducted : ojt.ojtConductTitle);
      tabs.push({ title, type: OJTType.CONDUCT });
    }
    if (ojtSides.isOjtTakeAvailable(counts)) {
      const title = fillTerms(isHistory ? ojt.ojtAttended : ojt.ojtAttendTitle);
      tabs.push({ title, type: OJTType.TAKE });
    }
    return tabs;
  },
});
