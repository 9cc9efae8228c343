import { useEffect, useEffectEvent, useRef } from 'react';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useLoad } from '../../ui/lists/useLoad';

/** Lets the header's button open the sheet that shares the module. */
export function useShare(module: LearnerModule | undefined, navigation: Navigation) {
  const sheet = useRef<ModalBoxHandle>(null);
  const moduleId = module?.moduleId;
  const { data: link, refresh } = useLoad({
    key: ['moduleLink', moduleId],
    load: () => Module.getSharableLink(moduleId),
    isEnabled: moduleId !== undefined && ApplicationSettingsHelper.enableShareUrl,
  });
  const open = useEffectEvent(() => {
    if (!link) void refresh();
    sheet.current?.open();
  });
  const isLoaded = module !== undefined;
  useEffect(() => {
    if (isLoaded) navigation.setParams({ openShareModal: () => open() });
  }, [isLoaded, navigation]);

  if (!module) return { sheet };
  const { postContent, metaData } = module.shareModuleData;
  return {
    sheet,
    shareConfig: { postContent, metaData: { ...metaData, actionUrl: link ?? metaData.actionUrl } },
  };
}
