interface Assessment {
  result?: string | null;
  userScorePercentage?: number | null;
}

type Assessments = (Assessment | null | undefined)[] | null | undefined;

/** "2 Pass and 1 Fail"; "-" for a single one that is still open, undefined where there is nothing to tell. */
export function summarizeResults(assessments: Assessments): string | undefined {
  if (!assessments) return undefined;
  if (assessments.length === 1) return assessments[0]?.result ? `1 ${assessments[0].result}` : '-';
  const parts = ['Pass', 'Fail'].flatMap((wanted) => {
    const count = assessments.filter((one) => one?.result === wanted).length;
    return count > 0 ? `${count} ${wanted}` : [];
  });
  return parts.join(' and ') || undefined;
}

/** Whole per cent. Undefined until every assessment has a score; -1 stands for none. */
export function calculateAverageScore(assessments: Assessments): number | undefined {
  if (!assessments?.length) return undefined;
  const scores = assessments.flatMap((one) => one?.userScorePercentage ?? -1);
  if (scores.includes(-1)) return undefined;
  return Math.round(scores.reduce((sum, score) => sum + score, 0) / scores.length);
}

/** How many have failed, from a text such as "2 Pass and 1 Fail"; "-" where nobody has. */
export function readFailCount(result: string | null | undefined): string {
  if (result?.trim() === 'Fail') return '1';
  const count = Number(/(\d+)\s*Fail/.exec(result ?? '')?.[1] ?? 0);
  return count > 0 ? String(count) : '-';
}
