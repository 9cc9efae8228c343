/** A part of the terms. `isBold` marks the values that were filled in. */
interface TermsPart {
  text: string;
  isBold: boolean;
}

const PLACEHOLDER = /%([^%]+)%/g;
const BLANK = ' ';

/** Fills a person's own data into the organisation's terms. What is not known leaves a gap. */
export function formatTemplateText(template: string, user: Record<string, any>): TermsPart[] {
  const readValue = (name: string) => {
    const value = user[name];
    return typeof value === 'string' || typeof value === 'number' ? String(value) || BLANK : BLANK;
  };
  const parts: TermsPart[] = [];
  for (const word of template.split(BLANK)) {
    const text = word.replace(PLACEHOLDER, (_, name: string) => readValue(name));
    const isBold = text !== word;
    const last = parts.at(-1);
    if (last?.isBold === isBold) last.text += `${text} `;
    else parts.push({ text: `${text} `, isBold });
  }
  return parts;
}
