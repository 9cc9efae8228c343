import type { ConfigType } from 'dayjs';
import { dayjs } from './dayjs';

/** Tells what was sent just now from what merely looks the same. Servers' times are UTC, also where they do not say so. */
export const isOfThisHour = (date: ConfigType): boolean => dayjs().diff(dayjs.utc(date), 'hour') < 1;
