import type { Feature } from '../../shell/registry';
import { calendarHeader } from './headers';

export const calendar: Feature = {
  screens: { CALENDAR_VIEW: { header: calendarHeader } },
};
