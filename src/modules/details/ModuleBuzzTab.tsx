import type { Navigation } from '../../core/Navigation';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import type { Module } from '../../models/module/Module';
import { Feed } from '../../social/Feed';

interface ModuleBuzzTabProps {
  module: Pick<Module, 'name' | 'moduleId'>;
  navigation: Navigation;
}

/** The posts about a module, as a tab of its page. */
export const ModuleBuzzTab = ({ module, navigation }: ModuleBuzzTabProps) => (
  <Feed
    contextName={module.name}
    contextId={module.moduleId}
    navigation={navigation}
    isInsideModule
    canAddBuzz
    shareType={ShareTypes.SPECIFIC_MODULE}
    isFromModuleView
  />
);
