import { CurrentLanguage } from '../languages/CurrentLanguage';

interface DurationLanguage {
  Language: { artifact: { hrsText: string; hrText: string; minsText: string; minText: string } };
}

const TAGS =
  'a|abbr|article|b|big|blockquote|body|br|center|code|del|div|em|figure|font|h[1-6]|head|hr|html|i|iframe|img|ins|label|li|mark|ol|p|pre|q|s|script|section|small|span|strike|strong|style|sub|sup|table|tbody|td|th|thead|tr|u|ul|video';
/** Characters that editors write as entities. Others, such as "&num;", also occur in program code. */
const CHARACTERS = [
  'amp|lt|gt|quot|apos|nbsp|ensp|emsp|thinsp|shy|zwn?j|lrm|rlm',
  '[a-z](?:acute|breve|caron|cedil|circ|dblac|grave|macr|ogon|ring|slash|strok|tilde|uml)',
  'aelig|oelig|szlig|eth|thorn|ord[fm]|iexcl|iquest|[lr](?:s?a|s|d)quo|sbquo|bdquo|[mn]dash|hellip|bull|middot',
  'copy|reg|trade|euro|pound|cent|yen|sect|deg|micro|times|divide|plusmn|minus|infin|frac(?:12|14|34)|sup[123]',
  '[gln]e|asymp|radic|permil|[lrud]arr',
  'alpha|beta|gamma|delta|epsilon|zeta|eta|theta|iota|kappa|lambda|mu|nu|xi|omicron|pi|rho|sigmaf?|tau|upsilon',
  'phi|chi|psi|omega',
].join('|');
// Matches only real markup: "a < b", "<name@host>" and "S&OP;" are plain text.
const MARKUP = new RegExp(`<\\/?(?:${TAGS})(?:\\s[^<>]*)?\\/?>|&(?:${CHARACTERS}|#\\d+|#x[\\da-f]+);`, 'i');

export const formatFunctions = {
  /** Such as "2 hrs 5 mins", with the minutes rounded up; "" for no time at all. */
  getSecondsInHrsFormat(seconds = 0, language: DurationLanguage = CurrentLanguage): string {
    const { hrsText, hrText, minsText, minText } = language.Language.artifact;
    const whole = Math.floor(seconds);
    const hours = Math.floor(whole / 3600);
    const minutes = Math.ceil((whole % 3600) / 60);
    const hoursText = hours > 0 ? `${hours} ${hours > 1 ? hrsText : hrText} ` : '';
    return minutes > 0 ? `${hoursText}${minutes} ${minutes > 1 ? minsText : minText}` : hoursText;
  },

  /** Hours with at most one decimal, in plain digits that `Number` can read. */
  readableHours: (hours: number | string): string => String(Math.round(Number(hours) * 10) / 10 || 0),

  truncateStringFromMiddle(text: string, length: number): string {
    const characters = [...text];
    if (characters.length <= length) return text;
    const kept = Math.max(length - 1, 0);
    const end = Math.floor(kept / 2);
    return `${characters.slice(0, kept - end).join('')}…${characters.slice(characters.length - end).join('')}`;
  },

  /** The initials of the first and the last name. */
  getProfileAlias(name?: string | null): string {
    const initials = (name ?? '')
      .trim()
      .split(/\s+/)
      .map((word) => [...word][0] ?? '');
    return (initials.length > 1 ? `${initials[0]}${initials.at(-1)}` : initials[0]).toUpperCase();
  },

  capitalizeFirstLetter: (text: string): string => text.charAt(0).toUpperCase() + text.slice(1),

  isRichText: (text?: string | null): boolean => MARKUP.test(text ?? ''),
};
