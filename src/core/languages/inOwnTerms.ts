import { layoutDirection } from '../../platform/layoutDirection';
import { CurrentLanguage } from './CurrentLanguage';

/** In a layout from right to left, a name in Latin letters would otherwise turn the order of its sentence. */
export const isolated = <Value>(value: Value) =>
  typeof value === 'string' && layoutDirection.isRTL() && /[A-Za-z]/.test(value)
    ? `\u2068${value}\u2069`
    : value;

/** A text with its values filled in, in the words that the organisation has chosen for modules, skills and the like. */
export function inOwnTerms(text: string | null | undefined, values?: Record<string, unknown>): string {
  const filled =
    values && layoutDirection.isRTL()
      ? Object.fromEntries(Object.entries(values).map(([name, value]) => [name, isolated(value)]))
      : values;
  return CurrentLanguage.stringTemplateParser(text, filled);
}
