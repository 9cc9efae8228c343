import { layoutDirection } from '../../platform/layoutDirection';
import { CurrentLanguage } from './CurrentLanguage';

/** Keeps a Latin name from turning the order of the words around it in a right-to-left layout. */
export const isolated = <Value>(value: Value) =>
  typeof value === 'string' && layoutDirection.isRTL() && /[A-Za-z]/.test(value)
    ? `\u2068${value}\u2069`
    : value;

/** A text with its values and the organisation's own terms filled in. */
export function fillTerms(text: string | null | undefined, values?: Record<string, unknown>): string {
  const filled =
    values && layoutDirection.isRTL()
      ? Object.fromEntries(Object.entries(values).map(([name, value]) => [name, isolated(value)]))
      : values;
  return CurrentLanguage.stringTemplateParser(text, filled);
}
