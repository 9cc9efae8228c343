import { cuss } from 'cuss';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';

/** The list's own mark for words that hardly anybody uses in another sense. */
const SURE = 2;

/**
 * Plain insults that the list marks lower, beside words that a course may need ("trap", "drug"), and forms that it
 * leaves out.
 */
const plain = `shit bitch bitches bastard bastards cunts fag fags faggots turd turds fuckers motherfuckers
  cocksuckers arseholes dickheads pricks twats wankers whores pussy retards
  douchebag douchebags stfu`.split(/\s+/);

/** Marked as sure insults by the list, and needed wherever people work. */
const atWork =
  `bait beanbag beanbags bung faeces flange gables jig jigs kumquat kumquats pollock pollocks pom poms
  rearend rigger slave spit stringer threeway tinker triplex vomit welfare`.split(/\s+/);

/** Listed as well, though they insult hardly anybody: everyday words of other languages. */
const harmless = ['dix', 'taff', 'tard', 'teste'];

/** Insults in English that others need all the time, as "late", "black", "which" or "I have". */
const everyday: Record<string, string> = {
  bh: 'bung bunga dong',
  de: 'welcher',
  es: 'negro negros',
  fr: 'retard retards',
  hu: 'fok',
  it: 'ero fu ho',
  nl: 'hoes kunt',
  pt: 'negro negros',
  ro: 'cum fu',
};

const inWords = (text: string) => ` ${text.toLowerCase().replace(/[^\p{L}\p{N}]+/gu, ' ')} `;

const listed = Object.keys(cuss).filter(
  (phrase) => cuss[phrase] === SURE && !atWork.includes(phrase) && !harmless.includes(phrase),
);
const hurtful = [...listed, ...plain].map(inWords);

/** Whether a text holds words that others should not have to read. It looks at whole words. */
export function isInappropriate(text: string): boolean {
  const words = inWords(text);
  const [language] = CurrentLanguage.languageKey.split('-');
  const own = inWords(everyday[language] ?? '');
  return hurtful.some((phrase) => words.includes(phrase) && !own.includes(phrase));
}
