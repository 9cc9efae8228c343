/** An average score in per cent, or "-" without one. */
export const scoreText = (averageScore: number | null | undefined) =>
  averageScore && averageScore > 0 ? `${Math.round(averageScore)}%` : '-';
