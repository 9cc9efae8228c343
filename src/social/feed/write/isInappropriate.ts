import { cuss } from 'cuss';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';

/** The mark that `cuss` gives to words that are almost always insults. */
const SURE = 2;

/** Clear insults that `cuss` marks lower, like words that a course may need ("trap"), and forms it lacks. */
const plain = `shit bitch bitches bastard bastards cunts fag fags faggots turd turds fuckers motherfuckers
  cocksuckers arseholes dickheads pricks twats wankers whores pussy retards
  douchebag douchebags stfu`.split(/\s+/);

/** Marked as insults, but needed at work. */
const atWork =
  `bait beanbag beanbags bluegum bluegums booby bung cheesehead cheeseheads chunky cornhole cumquat dipstick dope
  faeces flange gables greaser greasers hebe hebes hoes hooters jig jigger jiggers jigs kimchis kumquat limy looser
  muff niggle niggled niggles niggling nigra nip nudger orga pansies pollock pollocks pom poms poo poop pooping
  rearend reefer rigger sexed sexing slave sloper slopers slopey slopy smut sooty spit squarehead squareheads
  stringer threeway tinker tinkers triplex vibrater vomit welfare whacker whiz yank yanks`.split(/\s+/);

/** Marked as insults, but also names of people and places, or forms of address. */
const names =
  `bogan bong bunga carruth cohee cumming dahmer dickman dong fatah fok forni fu geni gipp gipps gora gummer
  hadji hadjis haji hajis hajji hajjis hiscock ho hori horney japie koon kum kummer kushi lebo moskal noonan
  poon quashie quim rere seppo tang tuckahoe usama willie`.split(/\s+/);

/** Marked as insults, but mostly harmless everyday words, some from other languages. */
const harmless =
  `boonie boonies bule bules chug chugs cocky dink dix ero geez gyopo gyopos hapa jeez kwa kyopo kyopos mams
  moslem mzungu mzungus panti payo pocha pud scallywag taff tard teste`.split(/\s+/);

/** English insults that are everyday words in other languages, such as "late" or "which"; by language key. */
const everyday: Record<string, string> = {
  bh: 'dago pakis sadis sambo',
  de: 'welcher',
  'en-in': 'cum',
  es: 'kike negro negros',
  fr: 'retard retards',
  in: 'cum',
  nl: 'honger kunt munt',
  pt: 'kkk negro negros',
  ro: 'cum',
};

const inWords = (text: string) => ` ${text.toLowerCase().replace(/[^\p{L}\p{N}]+/gu, ' ')} `;

/** Phrases in which an insult is harmless, even in the plural. */
const setPhrases = [
  'bastard cut',
  'bastard file',
  'bastard thread',
  'burr head',
  'chink in the armor',
  'chink in the armour',
  'cum laude',
  'dumb bell',
  'dumb question',
  'dumb waiter',
  'eight ball',
  'faggots and peas',
  'finger prick',
  'fire retarded',
  'gyp board',
  'gypsy moth',
  'gypsy wheel',
  'homo sapiens',
  'idiot proof',
  'kaffir lime',
  'maine coon',
  'negros occidental',
  'negros oriental',
  'pin prick',
  'prick punch',
  'prick test',
  'retard the ignition',
  'retarded timing',
  'rimming steel',
  'rio negro',
  'skin prick',
  'spic and span',
  'spick and span',
  'stupid question',
  'sucker rod',
  'white trash bag',
  'white trash bin',
];
const harmlessPhrase = new RegExp(` (${setPhrases.join('|')})s?(?= )`, 'g');

const allowed = new Set([...atWork, ...names, ...harmless]);
const listed = Object.keys(cuss).filter((phrase) => cuss[phrase] === SURE && !allowed.has(phrase));
const hurtful = [...listed, ...plain].map(inWords);

/** Whether a text holds insults. Compares whole words, not parts of them. */
export function isInappropriate(text: string): boolean {
  const words = inWords(text).replace(harmlessPhrase, '');
  const { languageKey } = CurrentLanguage;
  const own = inWords(everyday[languageKey] ?? everyday[languageKey.split('-')[0]] ?? '');
  return hurtful.some((phrase) => words.includes(phrase) && !own.includes(phrase));
}
