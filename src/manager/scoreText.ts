/** An average in per cent; without a score there is none to show. */
export const scoreText = (averageScore: number | null | undefined) =>
  averageScore && averageScore > 0 ? `${Math.round(averageScore)}%` : '-';
