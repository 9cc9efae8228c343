import type { Feature } from '../../shell/registry';
import { calendarHeader } from './headers';

declare module '../../shell/routes' {
  interface Routes {
    /** The screen sets all of these params itself, for its header. */
    CALENDAR_VIEW: {
      handleSwitch?: () => void;
      currentView?: string;
      views?: { CALENDAR_VIEW: string; LIST_VIEW: string };
    };
  }
}

/** The learner's calendar, which the home's calendar button opens (`getShowCalender`). */
export const calendar: Feature = {
  screens: {
    CALENDAR_VIEW: {
      isColumn: true,
      load: async () => (await import('./CalendarView')).CalendarView,
      header: calendarHeader,
    },
  },
};
