import { type RefObject, useRef, useState } from 'react';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';

/** Connects the filter panel in `MySkillLearning` with the button at the bottom of the page that opens it. */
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
