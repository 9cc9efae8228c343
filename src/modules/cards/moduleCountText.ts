import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';

/** "1 Module", "12 Modules", in the organisation's own words. */
export function moduleCountText(given?: number | null): string {
  const count = given ?? 0;
  const { terms } = CurrentLanguage.Language;
  return `${count} ${inOwnTerms(count === 1 ? terms.module : terms.modules)}`;
}
