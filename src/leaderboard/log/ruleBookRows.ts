import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumeric } from '../../core/lib/readValues';

export interface PointDefinition {
  eventName: string;
  /** The rule book lists the rows of one category together, without a heading. */
  category: string | number;
  description: string;
}

const inPercent = ['liveClassParticipationPercentage', 'replayParticipationPercentage'];

function textOf(eventName: string, points: number | undefined): string {
  if (!points) return '-';
  if (inPercent.includes(eventName)) return `${points} %`;
  const { pointsText } = CurrentLanguage.Language.leaderBoardEventMessage;
  return fillTerms(pointsText, { pointsEarned: points });
}

/** The rows of the rule book. Events worth no points are left out; events without a value stay. */
export function getRuleBookRows(definitions: PointDefinition[], pointsTable?: Record<string, number> | null) {
  // Object keys that are numbers come first, in numeric order, and so do numbered categories.
  const groups: Record<string, PointDefinition[]> = Object.create(null);
  for (const definition of definitions) (groups[definition.category] ??= []).push(definition);
  return Object.values(groups)
    .flat()
    .filter(({ eventName }) => readNumeric(pointsTable?.[eventName]) !== 0)
    .map(({ eventName, description }) => ({
      eventName,
      pointsText: textOf(eventName, pointsTable?.[eventName]),
      descriptionText: fillTerms(description),
    }));
}
