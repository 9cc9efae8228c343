import { useCallback, useEffect, useState } from 'react';
import { logFailure } from '../models/logFailure';
import { fetchOfflineModuleIds } from './skillModules';

/** Which modules are on this device; they are looked up again with `refresh`. */
export function useOfflineModuleIds() {
  const [offlineIds, setOfflineIds] = useState<number[]>([]);
  const refresh = useCallback(() => {
    fetchOfflineModuleIds().then(setOfflineIds, (failure) => logFailure('useOfflineModuleIds', failure));
  }, []);
  useEffect(refresh, [refresh]);
  return { offlineIds, refresh };
}
