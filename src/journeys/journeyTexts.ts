import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { CompletionStatus } from './journeyTypes';

/** The two largest units of a time, as "1 day 3 hrs"; 0 where there is none. */
export function convertMinutesToHumanizeForm(minutes: number, hasSeconds = true): string | 0 {
  // 4.1 * 60 * 60 gives a trace less than 14760, which must not be cut off to 4 hours 5 minutes.
  const total = Math.floor(Number((minutes * 60).toFixed(6)));
  if (!(total > 0)) return 0;
  const days = Math.floor(total / 86_400);
  const hours = Math.floor(total / 3600) % 24;
  const wholeMinutes = Math.floor(total / 60) % 60;
  const { artifact, common } = CurrentLanguage.Language;
  const inHours = [hours, artifact.hrText, artifact.hrsText] as const;
  const inMinutes = [wholeMinutes, common.minuteText, common.minutesText] as const;
  const seconds = hasSeconds || wholeMinutes === 0 ? total % 60 : 0;
  const parts: (readonly [count: number, one: string, many: string])[] =
    days > 0
      ? [[days, common.dayText, common.daysText], inHours]
      : hours > 0
        ? [inHours, inMinutes]
        : [inMinutes, [seconds, common.secondText, common.secondsText]];
  return parts
    .filter(([count]) => count > 0)
    .map(([count, one, many]) => `${count} ${count === 1 ? one : many}`)
    .join(' ');
}

/** Hours as "1h 30m ", rounded up to whole minutes. */
export function convertHoursToLearningHoursCompleted(hours: number): string | 0 {
  // 1.1 * 60 gives a trace more than 66, which must not be rounded up to 67 minutes.
  const minutes = Math.ceil(Number((hours * 60).toFixed(6)));
  if (!(minutes > 0)) return 0;
  const wholeHours = Math.floor(minutes / 60);
  const { hoursShort, minutesShort } = CurrentLanguage.Language.common;
  const part = (count: number, text: string) => (count > 0 ? `${fillTerms(text, { count })} ` : '');
  return part(wholeHours, hoursShort) + part(minutes % 60, minutesShort);
}

/** The hours beyond whole days. */
export const getOnlyHours = (hours: number): number => Math.floor(hours) % 24;

export function getJourneyStatusColor(status: number): string | undefined {
  const { ALERT, SUCCESS, WARNING } = CurrentTheme.Theme;
  const { NOT_STARTED, IN_PROGRESS, COMPLETED } = CompletionStatus;
  return { [NOT_STARTED]: ALERT, [IN_PROGRESS]: WARNING, [COMPLETED]: SUCCESS }[status];
}

export function getJourneyTagColor(
  status: number,
): { backgroundColor: string; textColor: string } | undefined {
  const { Theme } = CurrentTheme;
  switch (status) {
    case CompletionStatus.NOT_STARTED:
      return { backgroundColor: Theme.NOT_STARTED_TAG, textColor: Theme.BLACK };
    case CompletionStatus.IN_PROGRESS:
      return { backgroundColor: Theme.IN_PROGRESS_TAG, textColor: Theme.IN_PROGRESS_TEXT };
    case CompletionStatus.COMPLETED:
      return { backgroundColor: Theme.COMPLETED_TAG, textColor: Theme.COMPLETED_TEXT };
    default:
      return undefined;
  }
}

/** The ids are positions in this list, not values of `Journey.CompletionStatus`. */
export function getJourneyStatusDropDownOptions() {
  const { notStartedText, inProgress, completedText } = CurrentLanguage.Language.common;
  return [notStartedText, inProgress, completedText].map((label, id) => ({ id, label }));
}
