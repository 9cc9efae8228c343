import { Program, type ProgramRecord } from './Program';

export interface SkillScore {
  programId: number;
  skillScore: number;
}

/** The mean score of a program's skills. Skills without a score don't count. */
function scoreOf(programId: number, scores: SkillScore[]): string | undefined {
  const own = scores.filter((score) => score.programId === programId).map(({ skillScore }) => skillScore);
  const count = own.filter((score) => score > 0).length;
  return count > 0 ? String(Math.round(own.reduce((sum, score) => sum + score, 0) / count)) : undefined;
}

/** Sorts the lowest score first, and programs without a score last. */
const rankOf = ({ programScore }: Program) => {
  const score = Number(programScore);
  return score > 0 ? score : Number.POSITIVE_INFINITY;
};

const compare = (first: number | string, second: number | string) =>
  first === second ? 0 : first < second ? -1 : 1;

/** Turns the server's records into programs with scores, in the order that the organisation has set. */
export function arrangePrograms(
  records: ProgramRecord[],
  scores: SkillScore[],
  sortOrder?: string,
): Program[] {
  // Reversed, so that of two programs with the same name the later one comes first.
  const programs = [...records]
    .reverse()
    .map((record) => new Program(record))
    .sort((first, second) => compare(first.name.toLowerCase(), second.name.toLowerCase()));
  for (const program of programs) program.programScore = scoreOf(program.programId, scores);
  if (sortOrder === 'score') programs.sort((first, second) => compare(rankOf(first), rankOf(second)));
  if (sortOrder === 'name') programs.sort((first, second) => first.name.localeCompare(second.name));
  return programs;
}
