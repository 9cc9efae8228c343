import { useCallback, useEffect, useReducer } from 'react';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import { useIsOnline } from '../../ui/useIsOnline';

/** Loads the module's link for sharing. Returns a function that tries again if the link is still missing. */
export function useShareLink(module: LearnerModule) {
  const isOnline = useIsOnline();
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const ask = useCallback(async () => {
    if (module.shareModuleData.metaData.actionUrl) return;
    const link = await Module.getSharableLink(module.moduleId);
    if (!link) return;
    module.shareUrl = link;
    redraw();
  }, [module]);
  useEffect(() => {
    if (isOnline) void ask();
  }, [ask, isOnline]);
  return () => void ask();
}
