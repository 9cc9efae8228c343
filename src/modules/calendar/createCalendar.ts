import { logFailure } from '../../models/logFailure';
import { observable } from '../../ui/observable';
import type { CalendarDateRange, CalendarDayMap } from './CalendarEntry';
import { combineDateGroupedModules, missingMonths, rangeOf } from './days';
import type { LoadedDays } from './requests';

interface CalendarState {
  days: CalendarDayMap;
  /** Whether any reply has come, even an empty one. */
  isLoaded: boolean;
  /** The months that have loaded. Only of use for a calendar that loads month by month. */
  months: ReadonlySet<string>;
  isLoading: boolean;
  hasFailed: boolean;
}

/**
 * The calendar for one choice of the filters, which loads the months that are looked at. Each choice gets its
 * own calendar, so that late replies for an earlier one can't get into it.
 */
export function createCalendar(load: (range: CalendarDateRange) => Promise<LoadedDays>, isWhole = false) {
  const state = observable<CalendarState>({
    days: new Map(),
    isLoaded: false,
    months: new Set(),
    isLoading: false,
    hasFailed: false,
  });
  const begin = () => ({
    asked: new Set<string>(),
    months: new Set<string>(),
    days: new Map() as CalendarDayMap,
  });
  let round = begin();
  let running = 0;
  let shownMonth = '';
  const isComplete = () =>
    isWhole ? round.asked.size > 0 : missingMonths(shownMonth, round.asked).length === 0;

  const calendar = {
    use: state.use,
    get: state.get,
    /**
     * Loads the shown month and its neighbours, unless they were requested already. If a source doesn't
     * reply, the rest is shown, and the months are loaded a second time.
     */
    async show(month: string, isSecondTry = false) {
      const own = round;
      const { asked } = own;
      shownMonth = month;
      if (isComplete()) {
        // Nothing is missing here, so the failed request was for another month.
        if (state.get().hasFailed) state.set({ ...state.get(), hasFailed: false });
        return;
      }
      const months = missingMonths(month, asked);
      const fresh = months.filter((one) => !asked.has(one));
      for (const one of fresh) asked.add(one);
      running += 1;
      state.set({ ...state.get(), isLoading: true, hasFailed: false });
      try {
        const { days, isPartial } = await load(rangeOf(months));
        own.days = combineDateGroupedModules([own.days, days]);
        own.months = new Set([...own.months, ...months]);
        if (own === round) {
          state.set({ ...state.get(), isLoaded: true, months: own.months, days: own.days });
        }
        if (isPartial && !isSecondTry) {
          for (const one of fresh) asked.delete(one);
          if (own === round) void calendar.show(shownMonth, true);
        }
      } catch (failure) {
        logFailure('Calendar', failure);
        for (const one of fresh) asked.delete(one);
        if (own === round) state.set({ ...state.get(), hasFailed: !isComplete() });
      }
      running -= 1;
      state.set({ ...state.get(), isLoading: running > 0 });
    },
    /** Reloads everything. The old entries stay until the shown month has loaded. */
    refresh(month: string) {
      round = begin();
      return calendar.show(month);
    },
  };
  return calendar;
}
