import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';

type Time = number | Date;

export const chatTimes = {
  /** How long ago the last message was sent, in few characters for the list of conversations. */
  lastMessageTime(date: Time): string {
    const since = (unit: 'second' | 'minute' | 'hour' | 'week') => Math.max(0, dayjs().diff(date, unit));
    const { artifact, common } = CurrentLanguage.Language;
    if (since('second') < 60) return common.nowText;
    const minutes = since('minute');
    if (minutes < 60) return `${minutes} ${minutes === 1 ? artifact.minText : artifact.minsText}`;
    if (since('hour') <= 24) return fillTerms(common.hoursShort, { count: since('hour') });
    return dayjs(date).format(since('week') < 1 ? 'ddd' : 'MMM DD,YYYY');
  },

  /** The heading above the messages of one calendar day. */
  groupMessageDate(date: Time): string {
    const { common } = CurrentLanguage.Language;
    const day = dayjs(date);
    if (day.isSame(dayjs(), 'day')) return common.todayText;
    if (day.isSame(dayjs().subtract(1, 'day'), 'day')) return common.yesterdayText;
    return day.format('MMMM DD,YYYY');
  },
};
