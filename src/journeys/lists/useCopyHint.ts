import { StorageHelper } from '../../core/storage/StorageHelper';
import { useLoad } from '../../ui/lists/useLoad';

const KEY = 'isJourneyTooltipDisplayed';

/**
 * Once on each device, a copy control explains itself. Not on the dashboard: there the bubble would open while
 * people scroll.
 */
export function useCopyHint() {
  const { data, setData } = useLoad({
    key: [KEY],
    load: async () => ({ wasShown: (await StorageHelper.getItemOrNull<boolean>(KEY)) === true }),
  });
  return {
    /** Until it is known, nothing with a copy control is drawn. */
    isKnown: data !== undefined,
    isTooltipDisplayed: data?.wasShown ?? true,
    setIsTooltipDisplayed: (wasShown: boolean) => {
      setData(() => ({ wasShown }));
      void StorageHelper.setItem(KEY, wasShown);
    },
  };
}
