const MONTHS_IN_CYCLE = 4800;
const DAYS_IN_CYCLE = 146_097;

export interface DurationParts {
  years: number;
  months: number;
  days: number;
  hours: number;
  minutes: number;
  seconds: number;
}

/** Splits a duration as calendars do on average: 400 years have 146,097 days. */
export function splitDuration(duration: number): DurationParts {
  const total = Math.max(0, Math.floor(duration) || 0);
  const allDays = Math.floor(total / 86_400);
  const allMonths = Math.floor((allDays * MONTHS_IN_CYCLE) / DAYS_IN_CYCLE);
  return {
    years: Math.floor(allMonths / 12),
    months: allMonths % 12,
    days: allDays - Math.ceil((allMonths * DAYS_IN_CYCLE) / MONTHS_IN_CYCLE),
    hours: Math.floor(total / 3600) % 24,
    minutes: Math.floor(total / 60) % 60,
    seconds: total % 60,
  };
}
