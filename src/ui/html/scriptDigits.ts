const plain = '0123456789+-=()';
const raised = '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾';
const lowered = '₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎';

/** Phones cannot raise or lower a part of a text, so x² and H₂O are written with special characters. */
export function scriptDigits(text: string, tag: 'sup' | 'sub'): string | undefined {
  const drawn = tag === 'sup' ? raised : lowered;
  const places = [...text.trim()].map((character) => plain.indexOf(character));
  if (places.length === 0 || places.includes(-1)) return undefined;
  return places.map((place) => drawn[place]).join('');
}
