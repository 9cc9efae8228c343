import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';

interface Assessment {
  result?: string | null;
  userScorePercentage?: number | null;
}

type Assessments = (Assessment | null | undefined)[] | null | undefined;

function countsText(passes: number, fails: number): string | undefined {
  const { failResult, passAndFailResult, passResult } = CurrentLanguage.Language.peopleAnalytics;
  const passed = passes > 0 ? fillTerms(passResult, { count: passes }) : undefined;
  const failed = fails > 0 ? fillTerms(failResult, { count: fails }) : undefined;
  return passed && failed ? fillTerms(passAndFailResult, { passed, failed }) : (passed ?? failed);
}

/** Results as "2 Pass and 1 Fail"; "-" for a single one that is open, undefined without any results. */
export function summarizeResults(assessments: Assessments): string | undefined {
  if (!assessments) return undefined;
  const countOf = (wanted: string) => assessments.filter((one) => one?.result === wanted).length;
  const counts = countsText(countOf('Pass'), countOf('Fail'));
  if (counts || assessments.length !== 1) return counts;
  return assessments[0]?.result ? `1 ${assessments[0].result}` : '-';
}

/** Translates the server's summary of results, which is always in English. */
export function translateResult(result: string | null | undefined): string | null | undefined {
  const { fail, pass } = CurrentLanguage.Language.peopleAnalytics;
  const counts = /^(?:(\d+) Pass)?(?: and )?(?:(\d+) Fail)?$/.exec(result?.trim() ?? '');
  if (counts) return countsText(Number(counts[1] ?? 0), Number(counts[2] ?? 0)) ?? result;
  return { Pass: pass, Fail: fail }[result?.trim() ?? ''] ?? result;
}

/** In whole per cent; undefined until every assessment has a score. The server sends -1 for none. */
export function calculateAverageScore(assessments: Assessments): number | undefined {
  if (!assessments?.length) return undefined;
  const scores = assessments.map((one) => readNumber(one?.userScorePercentage, -1));
  if (scores.includes(-1)) return undefined;
  return Math.round(scores.reduce((sum, score) => sum + score, 0) / scores.length);
}

/** How many have failed, from a text such as "2 Pass and 1 Fail"; "-" where nobody has. */
export function readFailCount(result: string | null | undefined): string {
  if (result?.trim() === 'Fail') return '1';
  const count = Number(/(\d+)\s*Fail/.exec(result ?? '')?.[1] ?? 0);
  return count > 0 ? String(count) : '-';
}
