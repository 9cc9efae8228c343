import { StorageHelper } from '../../core/storage/StorageHelper';
import { useLoad } from '../../ui/lists/useLoad';

const KEY = 'isJourneyTooltipDisplayed';

/** Explains the copy icon once on each device. Not on the dashboard: it would open while people scroll. */
export function useCopyHint() {
  const { data, setData } = useLoad({
    key: [KEY],
    load: async () => ({ wasShown: (await StorageHelper.getItemOrNull<boolean>(KEY)) === true }),
  });
  return {
    /** False while the storage is read: lists with a copy icon wait for it. */
    isKnown: data !== undefined,
    isTooltipDisplayed: data?.wasShown ?? true,
    setIsTooltipDisplayed: (wasShown: boolean) => {
      setData(() => ({ wasShown }));
      void StorageHelper.setItem(KEY, wasShown);
    },
  };
}
