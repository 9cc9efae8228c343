import { useRef } from 'react';
import { useAppEvent } from '../../core/events/useAppEvent';
import type { LearnerModule } from '../../models/module/LearnerModule';

/** Holds the module as it was before it was reset by a coaching that is open over this screen. */
export function useBeforeReset(module: LearnerModule, isHostedModule: boolean) {
  const beforeReset = useRef<LearnerModule>(null);
  useAppEvent('module:reset', (moduleId) => {
    // A partner's module may have the same id.
    if (!isHostedModule && Number(moduleId) === Number(module.moduleId)) beforeReset.current = module;
  });
  return beforeReset;
}
