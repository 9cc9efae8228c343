const ENDINGS =
  'com|org|net|edu|gov|int|info|biz|io|co|app|dev|ai|me|tv|eu|uk|de|fr|es|it|nl|ch|at|be|se|no|dk|fi|pl|pt|ie|in|us|ca|au|nz|jp|cn|hk|sg|kr|br|mx|za|ae|sa|tr';
const WITH_SCHEME = /^(?:https?|ftp):\/\/[^\s/?#]+\S*$/i;
const WITHOUT_SCHEME = new RegExp(
  `^(?:www\\.[^\\s/?#]+\\.[a-z]{2,}|(?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\\.)+(?:${ENDINGS}))(?::\\d+)?(?:[/?#]\\S*)?$`,
  'i',
);

// Texts copied on Android may begin with an invisible letter that sets their direction.
const OPENING = /^[("'<[«“\u200e\u200f]+/;
const CLOSING = '.,;:!?"\'>]»”';
const MAX_LENGTH = 2048;

// A regular expression would be slow here: it starts again at every mark of a word full of them.
function withoutClosing(word: string): string {
  let end = word.length;
  while (end > 0 && CLOSING.includes(word[end - 1])) end--;
  return word.slice(0, end);
}

/** The address that a word stands for, without the punctuation around it; undefined when it is none. */
export function webAddress(word: string): string | undefined {
  if (word.length > MAX_LENGTH) return undefined;
  let address = withoutClosing(word.replace(OPENING, ''));
  // A bracket that the address itself opens belongs to it.
  while (address.endsWith(')') && address.split(')').length > address.split('(').length) {
    address = withoutClosing(address.slice(0, -1));
  }
  if (WITH_SCHEME.test(address)) return address;
  return WITHOUT_SCHEME.test(address) ? `https://${address}` : undefined;
}
