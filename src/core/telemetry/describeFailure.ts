/** Errors quote what they stumbled over, such as a reply, an answer or a file's name. */
const QUOTATION = /(?<!\w)[\p{QMark}`](?:.*[\p{QMark}`](?!\w)|.*)/su;
/** Addresses, and words as long as a token. Paths may contain spaces, so all up to the next colon counts. */
const ADDRESS = /(?:\S*[/\\=@]|\S{32}).*?(?=: |\n|$)/gs;
/** The codes of packages, such as "auth/network-request-failed". Codes that let somebody in contain digits. */
const CODE = /^[a-z_/-]+$/i;
const CALL = /^\s+at .*(?::\d+:\d+|<anonymous>)\)?$|^(?:[^@]*@)?https?:\S+:\d+$/;
const CALL_ADDRESS = /https?:\S+?(?=(?::\d+){0,2}\)?(?:\s|$))/g;

/** Of the app's own scripts, the name stays. */
const shorten = (address: string) => /:\/\/[^/\s]+\/(app\/[\w.-]+\.js)/.exec(address)?.[1] ?? '…';

/** Scripts within the page are called by its address, which may contain a token. */
export const withoutAddresses = (stack: string) => stack.replace(CALL_ADDRESS, shorten);

export const withoutPersonalData = (text: string) => text.replace(QUOTATION, '…').replace(ADDRESS, shorten);

interface PackageError extends Error {
  code?: unknown;
  /** PubNub's errors all have the same text, and only this says what has happened. */
  status?: { category?: unknown };
}

function textOf(failure: unknown): string {
  if (Object(failure) !== failure) return String(failure);
  const { status, statusText = '' } = failure as { status?: number; statusText?: string };
  return status === undefined ? 'An object' : `${status} ${statusText}`.trim();
}

/** Tells what has failed, and the calls that led to it, without anything secret or personal. */
export function describeFailure(failure: unknown): { text: string; calls: string } {
  if (!(failure instanceof Error)) return { text: withoutPersonalData(textOf(failure)), calls: '' };
  const { status, code = status?.category, stack = '' } = failure as PackageError;
  const calls = stack.split('\n').filter((line) => CALL.test(line));
  return {
    text:
      withoutPersonalData(String(failure)) +
      (typeof code === 'string' && CODE.test(code) ? ` (${code})` : ''),
    calls: withoutAddresses(calls.join('\n')),
  };
}
