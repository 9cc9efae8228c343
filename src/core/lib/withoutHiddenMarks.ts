/** Marks for the direction of a text. The app itself puts them round names. */
const DIRECTIONS = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;
/**
 * Other marks that nobody sees. The joiners of Persian and Hindi aren't among them: they belong to how a name is
 * written.
 */
const HIDDEN = /[\u00ad\u180e\u200b\u2060-\u2065\u206a-\u206f\ufeff]/g;

/** For a search that is still being typed: keeps U+200B, which Khmer keyboards write between words. */
export const withoutDirections = (text: string) => text.replace(DIRECTIONS, '');

/** A name or number copied from a chat, a mail or the contacts, without the marks and blanks that come along. */
export const withoutHiddenMarks = (text: string) => withoutDirections(text).replace(HIDDEN, '').trim();
