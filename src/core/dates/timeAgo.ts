import type { ConfigType } from 'dayjs';
import { dayjs } from './dayjs';

/** "2 hours ago". What has happened is never yet to come, though the device's clock may be behind the server's. */
export function timeAgo(date: ConfigType): string {
  const [then, now] = [dayjs(date), dayjs()];
  return (then.isAfter(now) ? now : then).from(now);
}
