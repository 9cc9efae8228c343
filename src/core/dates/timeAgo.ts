import type { ConfigType } from 'dayjs';
import { dayjs } from './dayjs';

/** Such as "2 hours ago". The device's clock may be slow: a date that seems to be ahead counts as now. */
export function timeAgo(date: ConfigType): string {
  const [then, now] = [dayjs(date), dayjs()];
  return (then.isAfter(now) ? now : then).from(now);
}
