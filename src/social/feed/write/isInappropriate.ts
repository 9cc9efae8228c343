import { cuss } from 'cuss';

/** The list's own mark for words that hardly anybody uses in another sense. */
const SURE = 2;

/**
 * Plain insults that the list marks lower, beside words that a course may need ("trap", "drug"), and forms that it
 * leaves out.
 */
const plain = `shit bitch bitches bastard bastards cunts fag fags faggots turd turds fuckers motherfuckers
  cocksuckers arseholes dickheads pricks twats wankers whores`.split(/\s+/);

const inWords = (text: string) => ` ${text.toLowerCase().replace(/[^\p{L}\p{N}]+/gu, ' ')} `;

const hurtful = [...Object.keys(cuss).filter((phrase) => cuss[phrase] === SURE), ...plain].map(inWords);

/** Whether a text holds words that others should not have to read. It looks at whole words. */
export function isInappropriate(text: string): boolean {
  const words = inWords(text);
  return hurtful.some((phrase) => words.includes(phrase));
}
