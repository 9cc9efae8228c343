import { useCallback, useEffect, useReducer } from 'react';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import { useIsOnline } from '../../ui/useIsOnline';

/** Learns the module's link for all that share it here. The result asks for one that is still missing. */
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
