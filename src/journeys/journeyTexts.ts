import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { CompletionStatus } from './journeyTypes';

const amount = (count: number, unit: string) => `${count} ${unit}${count === 1 ? '' : 's'}`;

/** The two largest units of a time, as "1 day 3 hrs"; 0 where there is none. */
export function convertMinutesToHumanizeForm(minutes: number, hasSeconds = true): string | 0 {
  const total = Math.floor(minutes * 60);
  if (!(total > 0)) return 0;
  const days = Math.floor(total / 86_400);
  const hours = Math.floor(total / 3600) % 24;
  const wholeMinutes = Math.floor(total / 60) % 60;
  const parts: [count: number, unit: string][] =
    days > 0
      ? [
          [days, 'day'],
          [hours, 'hr'],
        ]
      : hours > 0
        ? [
            [hours, 'hr'],
            [wholeMinutes, 'minute'],
          ]
        : [
            [wholeMinutes, 'minute'],
            [hasSeconds || wholeMinutes === 0 ? total % 60 : 0, 'second'],
          ];
  return parts
    .filter(([count]) => count > 0)
    .map(([count, unit]) => amount(count, unit))
    .join(' ');
}

/** As "1h 30m ", with begun minutes counted as whole ones. */
export function convertHoursToLearningHoursCompleted(hours: number): string | 0 {
  // Hours such as 1.1 are no exact numbers: a trace more than a minute must not count as the next.
  const minutes = Math.ceil(Number((hours * 60).toFixed(6)));
  if (!(minutes > 0)) return 0;
  const wholeHours = Math.floor(minutes / 60);
  return `${wholeHours > 0 ? `${wholeHours}h ` : ''}${minutes % 60 > 0 ? `${minutes % 60}m ` : ''}`;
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

/** Their ids are no `Journey.CompletionStatus`. */
export function getJourneyStatusDropDownOptions() {
  const { notStartedText, inProgress, completedText } = CurrentLanguage.Language.common;
  return [notStartedText, inProgress, completedText].map((label, id) => ({ id, label }));
}
