import { readRecord, readText } from '../../core/lib/readValues';
import { MESSAGES_ON_A_PAGE, type Messages } from './messageRows';

/** A conversation's messages without a gap, from some message up to the newest one. */
export interface HeldMessages {
  /** In the order of their keys, including what can't be shown. */
  records: Messages;
  /** The first key of the newest page: the database reports changes only from here on. */
  liveFrom: string;
  /** The newest key that the server has reported. Messages on their way to it don't count. */
  liveTo: string;
  /** Whether they go back to the conversation's first message. */
  isWhole: boolean;
  /** How many deletions the server hasn't answered yet. The newest page may lack as many messages. */
  deletions: number;
}

/** What was asked for: the last `count` messages up to `end`, itself included. */
export interface MessagesRead {
  /** What was held then. */
  before: HeldMessages;
  end: string;
  count: number;
  /** Older messages in the reply are left out. */
  from: string;
}

export const NO_MESSAGES: HeldMessages = {
  records: {},
  liveFrom: '',
  liveTo: '',
  isWhole: false,
  deletions: 0,
};

const pick = (records: Messages, isWanted: (key: string) => boolean): Messages =>
  Object.fromEntries(Object.entries(records).filter(([key]) => isWanted(key)));

/** Asks for the page above all that is held. */
export function olderPage(before: HeldMessages): MessagesRead {
  const [end] = Object.keys(before.records);
  return { before, end, count: MESSAGES_ON_A_PAGE, from: '' };
}

/** Asks again for the messages whose changes aren't reported; undefined if there are none. */
export function olderAgain(before: HeldMessages): MessagesRead | undefined {
  const [from, ...others] = Object.keys(before.records).filter((key) => key < before.liveFrom);
  return from === undefined
    ? undefined
    : // The first live message shows where the reply has to end.
      { before, end: before.liveFrom, count: others.length + 2, from };
}

/**
 * Replaces the newest page. Older messages stay, unless some may be missing in between. `waiting` has the ids of
 * messages that are still on their way: they say nothing about what others have written before them.
 */
export function withNewest(
  held: HeldMessages,
  newest: Messages,
  waiting: readonly string[] = [],
): HeldMessages {
  const keys = Object.keys(newest);
  const [first = ''] = keys;
  const stored = keys.filter((key) => !waiting.includes(readText(readRecord(newest[key]).messageId)));
  const isGap = stored[0] > held.liveTo;
  const isFull = keys.length + held.deletions >= MESSAGES_ON_A_PAGE;
  // New messages push others off a full page. What is missing on any other page has been deleted.
  const end = isFull || first < held.liveFrom ? first : held.liveFrom;
  const [oldest] = Object.keys(held.records);
  return {
    ...held,
    records: { ...(isGap ? {} : pick(held.records, (key) => key < end)), ...newest },
    liveFrom: first,
    liveTo: stored.at(-1) ?? held.liveTo,
    isWhole: !isGap && oldest <= first ? held.isWhole : !isFull,
  };
}

/** Replaces older messages with a reply. It is dropped if some may be missing between it and what is held now. */
export function withReply(held: HeldMessages, reply: Messages, read: MessagesRead): HeldMessages {
  const keys = Object.keys(reply);
  const heldKeys = Object.keys(held.records);
  // Nothing comes before a reply with fewer messages than were asked for.
  const isFromBeginning = keys.length < read.count;
  const isOlder = (key: string) => !isFromBeginning && (key < keys[0] || key < read.from);
  if (!heldKeys.some((key) => key <= read.end && !isOlder(key))) return held;
  const isNewer = (key: string) => key > read.end || key >= held.liveFrom;
  const isDeletedSince = (key: string) => key in read.before.records && !(key in held.records);
  return {
    ...held,
    records: {
      ...pick(held.records, isOlder),
      ...pick(reply, (key) => !isOlder(key) && !isNewer(key) && !isDeletedSince(key)),
      ...pick(held.records, isNewer),
    },
    isWhole: isFromBeginning || (held.isWhole && heldKeys[0] <= keys[0]),
  };
}

export const withDeletion = (held: HeldMessages, key: string): HeldMessages => ({
  ...held,
  records: pick(held.records, (other) => other !== key),
  deletions: held.deletions + 1,
});

/** The server has answered a deletion. */
export const withAnswer = (held: HeldMessages): HeldMessages => ({ ...held, deletions: held.deletions - 1 });
