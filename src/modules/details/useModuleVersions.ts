import { useMemo, useState } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useLoad } from '../../ui/lists/useLoad';
import type { ModuleVersion } from '../VersionDropdown';
import { getModuleVersions } from './requests';

export interface ModuleVersions {
  /** In the server's order: the page opens with the first one. */
  list: ModuleVersion[];
  /** `list` reversed, for the dropdown. */
  inOrder: ModuleVersion[];
  currentVersion: number | undefined;
  /** Whether the shown version is the first of `list`, which is offered now. */
  isNewest: boolean;
  select: (version: ModuleVersion) => void;
}

interface VersionsOptions {
  moduleId: number | string | undefined;
  isFromSearch: boolean;
  showVersion: (moduleId: number) => void;
}

/** Loads the versions of a module, and keeps which one is shown. */
export function useModuleVersions({ moduleId, isFromSearch, showVersion }: VersionsOptions): ModuleVersions {
  const [picked, setPicked] = useState<number>();
  const { data } = useLoad({
    key: ['moduleVersions', moduleId, isFromSearch],
    load: () => getModuleVersions(moduleId!, isFromSearch),
    isEnabled: ApplicationSettingsHelper.isVersionEnabled && moduleId !== undefined,
  });
  const list = useMemo(() => data ?? [], [data]);
  const inOrder = useMemo(() => [...list].reverse(), [list]);
  const first = list[0]?.versionNumber;
  const currentVersion = picked ?? first;
  return {
    list,
    inOrder,
    currentVersion,
    isNewest: currentVersion === first,
    select: (version) => {
      if (version.versionNumber === currentVersion) return;
      setPicked(version.versionNumber);
      showVersion(version.moduleId);
    },
  };
}
