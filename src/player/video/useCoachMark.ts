import { useEffect, useState } from 'react';
import { StorageHelper } from '../../core/storage/StorageHelper';

const STAYS = 3000;

/**
 * Whether to point at the globe icon, which happens once on each device. Null until the device's storage was
 * read.
 */
export function useCoachMark(hasLanguages: boolean) {
  const [isShown, setIsShown] = useState<boolean | null>(hasLanguages ? null : false);
  useEffect(() => {
    let isCurrent = true;
    const { keyVideoCM } = StorageHelper.keys;
    if (hasLanguages) {
      void StorageHelper.getItemOrNull(keyVideoCM).then((seen) => isCurrent && setIsShown(!seen));
    }
    const timer = setTimeout(() => {
      setIsShown(false);
      void StorageHelper.setItem(keyVideoCM, '1');
    }, STAYS);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [hasLanguages]);
  return isShown;
}
