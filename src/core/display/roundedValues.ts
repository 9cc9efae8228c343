import { CurrentLanguage } from '../languages/CurrentLanguage';
import { readNumeric } from '../lib/readValues';

/** Rounds a score: the smaller it is, the more decimals it keeps. */
export function getQuantitativeScore(score: number | string = 0): number {
  const value = Number(score);
  if (value > 100) return Math.round(value);
  return Number(value.toFixed(value > 9 && value < 100 ? 1 : 2));
}

/** A KPI result as lists and cards show it. Some results are words. */
export function kpiResultText(result: unknown): string {
  const read = readNumeric(result);
  return String(typeof read === 'number' ? getQuantitativeScore(read) : read);
}

const MAX_HOURS = 10_000;

/** Learning time as text: in minutes below an hour, then in hours. */
export function getRoundedTimeAndUnit(minutes?: number | null) {
  const { minText, minsText, hrText, hrsText } = CurrentLanguage.Language.artifact;
  if (!minutes) return { roundedTimeSpent: '0', timeSpentUnitText: minsText };
  const isShort = minutes < 60;
  const hours = minutes / 60;
  const text = isShort ? minutes.toFixed(0) : hours.toFixed(hours % 1 > 0.1 ? 1 : 0);
  const [one, many] = isShort ? [minText, minsText] : [hrText, hrsText];
  return {
    roundedTimeSpent: Number(text) > MAX_HOURS ? `${MAX_HOURS}+` : text,
    timeSpentUnitText: Number(text) === 1 ? one : many,
  };
}
