import { useCallback, useEffect, useState } from 'react';
import { logFailure } from '../models/logFailure';
import { fetchOfflineModuleIds } from './skillModules';

/** The ids of the modules downloaded to this device; `refresh` reads them again. */
export function useOfflineModuleIds() {
  const [offlineIds, setOfflineIds] = useState<number[]>([]);
  const refresh = useCallback(() => {
    fetchOfflineModuleIds().then(setOfflineIds, (failure) => logFailure('useOfflineModuleIds', failure));
  }, []);
  useEffect(refresh, [refresh]);
  return { offlineIds, refresh };
}
