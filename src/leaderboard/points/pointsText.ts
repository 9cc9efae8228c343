import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

export function pointsText(points: number): string {
  const { pointShort, pointsShort } = CurrentLanguage.Language.leaderBoard;
  return `${points} ${points === 1 ? pointShort : pointsShort}`;
}
