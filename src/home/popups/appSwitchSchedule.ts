import { AppHelper } from '../../core/AppHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { getDayText } from './getDayText';

const DAY = 86_400_000;

/** How many days before the switch people are reminded of it. */
export const AppSwitchReminderDays = {
  tMinusFifteen: 15,
  tMinusTen: 10,
  tMinusSeven: 7,
  tMinusFive: 5,
  tMinusThree: 3,
  tMinusTwo: 2,
  tMinusOne: 1,
  tMinusZero: 0,
} as const;

/** When the organisation's people move to the platform's own app; null without a valid date. */
function getSwitchTime(): number | null {
  const time = Date.parse(ApplicationSettingsHelper.getAppSwitchDate);
  return Number.isNaN(time) ? null : time;
}

/** Whole days until the switch; less than 0 after it. */
export const getDateDiff = (): number => Math.round(((getSwitchTime() ?? Date.now()) - Date.now()) / DAY);

/** Whether this reminder has not been shown yet. Also marks it as shown. */
async function isReminderNew(reminder: number): Promise<boolean> {
  const key = `${StorageHelper.keys.keyAppSwitchModal}${AppHelper.getAppUser().userId}`;
  const last = await StorageHelper.getItemOrNull<{ lastShownCountDown?: number }>(key);
  void StorageHelper.setItem(key, { lastShownCountDown: reminder });
  return !last || Number(last.lastShownCountDown) > reminder;
}

/** Whether the notice about the switch is due now. Calling this marks the reminder as shown. */
export async function canShowAppSwitchModal(): Promise<boolean> {
  if (getSwitchTime() === null) return false;
  const days = getDateDiff();
  if (days <= AppSwitchReminderDays.tMinusZero) return true;
  const reminder = Object.values(AppSwitchReminderDays)
    .filter((one) => one >= days)
    .at(-1);
  return reminder !== undefined && isReminderNew(reminder);
}

function withOrdinal(day: number): string {
  const isTeen = day > 10 && day < 14;
  return day + ((!isTeen && { 1: 'st', 2: 'nd', 3: 'rd' }[day % 10]) || 'th');
}

/** The day on which people move to the platform's own app, as "1st March 2025". */
export const getSwitchDateText = (): string =>
  getDayText(ApplicationSettingsHelper.getAppSwitchDate, withOrdinal);
