/**
 * Marks that nobody sees, such as those for the direction of a text: names and numbers that are copied from a chat, a
 * mail or the contacts bring them along. The joiners of Persian and Hindi belong to how a name is written.
 */
const HIDDEN = /[\u00ad\u061c\u180e\u200b\u200e\u200f\u202a-\u202e\u2060-\u206f\ufeff]/g;

/** For a text that is still being typed: a blank at its end stays. */
export const dropHiddenMarks = (text: string) => text.replace(HIDDEN, '');

/** A copied text without such marks, and without blanks around it. */
export const withoutHiddenMarks = (text: string) => dropHiddenMarks(text).trim();
