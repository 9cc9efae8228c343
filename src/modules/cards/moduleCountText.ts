import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';

/** "1 Module", "12 Modules", in the organisation's own words. */
export function moduleCountText(given?: number | null): string {
  const count = given ?? 0;
  const { terms } = CurrentLanguage.Language;
  return `${count} ${fillTerms(count === 1 ? terms.module : terms.modules)}`;
}
