import { type RefObject, useRef, useState } from 'react';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';

/** `MySkillLearning` tells what it can be filtered by; the bar at the foot of the page opens its filters. */
export function useModuleFilter(hasModulesAtFirst: boolean) {
  const panel = useRef<RefObject<ModalBoxHandle | null> | null>(null);
  const [filterCount, setFilterCount] = useState(0);
  const [hasModules, showFilter] = useState(hasModulesAtFirst);
  return {
    filterCount,
    hasModules,
    openFilter: () => panel.current?.current?.open(),
    reports: {
      setFilterCount,
      showFilter,
      setFilterRef: (reference: RefObject<ModalBoxHandle | null>) => {
        panel.current = reference;
      },
    },
  };
}
