import { describe, expect, it } from 'vitest';
import { NO_MESSAGES, olderAgain, olderPage, withDeletion, withNewest, withReply } from './heldMessages';
import type { Messages } from './messageRows';

/** Messages by key: `range(301, 303)` has the keys 301, 302 and 303. */
const range = (from: number, to: number, ...without: number[]): Messages =>
  Object.fromEntries(
    Array.from({ length: to - from + 1 }, (_, index) => from + index)
      .filter((key) => !without.includes(key))
      .map((key) => [String(key), { messageId: `id${key}` }]),
  );
const keysOf = ({ records }: { records: Messages }) => Object.keys(records).map(Number);
const keys = (...of: Parameters<typeof range>) => keysOf({ records: range(...of) });

/** Two pages: from 321 on, the messages are live. */
const newest = withNewest(NO_MESSAGES, range(321, 340));
const held = withReply(newest, range(302, 321), olderPage(newest));
const short = withNewest(NO_MESSAGES, range(301, 305));

describe('the newest page', () => {
  const offline = withNewest(held, range(322, 341), ['id341']);
  it.each([
    ['new messages', held, range(324, 343), keys(302, 343)],
    ['so many that some may be missing in between', held, range(341, 360), keys(341, 360)],
    ['the same, and one that was written offline before them', offline, range(341, 360), keys(341, 360)],
    [
      'a deletion here that the server hasn’t answered',
      withDeletion(held, '340'),
      range(321, 339),
      keys(302, 339),
    ],
    ['the same, and new messages', withDeletion(held, '340'), range(323, 342, 340), keys(302, 342, 340)],
    ['a deletion elsewhere, before the page is full again', held, range(321, 339), keys(302, 339)],
    ['a deletion of a short conversation’s first message', short, range(302, 305), keys(302, 305)],
    ['the deletion of everything', held, {}, []],
  ])('after %s', (_, before, page, shown) => {
    expect(keysOf(withNewest(before, page))).toEqual(shown);
  });

  it('is the whole conversation if it isn’t full', () => {
    expect([short, newest].map(({ isWhole }) => isWhole)).toEqual([true, false]);
    // It only seemed so: a deletion from an earlier visit was on its way.
    expect(withNewest(withNewest(NO_MESSAGES, range(322, 340)), range(321, 340)).isWhole).toBe(false);
  });
});

describe('a page above', () => {
  const asked = olderPage(held);
  const reply = range(283, 302);
  it.each([
    ['is full', held, reply, keys(283, 340), false],
    ['has the conversation’s beginning', held, range(284, 302), keys(284, 340), true],
    [
      'lacks the oldest message on show, which others have deleted',
      held,
      range(282, 301),
      [...keys(282, 301), ...keys(303, 340)],
      false,
    ],
    ['is late: everything on show is newer', withNewest(held, range(361, 380)), reply, keys(361, 380), false],
  ])('that %s', (_, before, page, shown, isWhole) => {
    const after = withReply(before, page, asked);
    expect([keysOf(after), after.isWhole]).toEqual([shown, isWhole]);
  });
});

describe('reading again', () => {
  const whole = { ...held, isWhole: true };
  const withoutLate = { ...whole, records: range(302, 340, 315, 316) };
  it.each([
    ['deletions by others', whole, whole, range(300, 321, 305, 306), keys(302, 340, 305, 306), false],
    [
      'no message that was deleted here since',
      whole,
      withDeletion(whole, '310'),
      range(302, 321),
      keys(302, 340, 310),
      true,
    ],
    // Then the reply doesn't go back to the oldest one on show.
    ['messages that were written offline', withoutLate, withoutLate, range(304, 321), keys(302, 340), true],
    [
      'a message that the server has refused to delete',
      withDeletion(held, '310'),
      withDeletion(held, '310'),
      range(303, 321),
      keys(302, 340),
      false,
    ],
  ])('brings %s', (_, asking, now, reply, shown, isWhole) => {
    const after = withReply(now, reply, olderAgain(asking)!);
    expect([keysOf(after), after.isWhole]).toEqual([shown, isWhole]);
  });

  it('leaves out what is live', () => {
    expect(olderAgain(newest)).toBeUndefined();
    expect(olderAgain(held)).toMatchObject({ end: '321', count: 20 });
  });
});
