const DECIMALS = 2;

/** A number of points as it is shown; "-" where there is none. */
export function pointsText(points: unknown): string {
  const number = Number.parseFloat(String(points));
  return Number.isFinite(number) ? String(Number(number.toFixed(DECIMALS))) : '-';
}

/** "7.50/10" */
export function gradeText(grade: unknown, maxPoint: unknown): string {
  const number = Number.parseFloat(String(grade));
  return `${Number.isFinite(number) ? number.toFixed(DECIMALS) : '-'}/${pointsText(maxPoint)}`;
}
