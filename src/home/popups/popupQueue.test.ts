import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { afterInteractions, holdInteractions } from '../../ui/interactions';
import { getPopupOrder, type PopupKind } from './popupKinds';
import { createPopupQueue, enq, type PopupEntry } from './popupQueue';

const order = getPopupOrder();

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** Starts a queue with stand-ins for the pop-ups. `open` holds the kinds that are open now. */
function start(kinds = order) {
  const open = new Set<PopupKind>();
  const queue = createPopupQueue({ order: kinds });
  const attach = (kind: PopupKind) =>
    queue.attach(kind, { open: () => open.add(kind), close: () => open.delete(kind) });
  for (const kind of kinds) attach(kind);
  queue.setFree(true);
  return { queue, open, seen: () => [...open].join() };
}
const wait = (time = 1100) => vi.advanceTimersByTime(time);

it.each<[boolean, PopupKind[]]>([
  [false, ['PENDING_SURVEY', 'LAPSE', 'CONTEST']],
  [true, ['LAPSE', 'PENDING_SURVEY', 'CONTEST']],
])('sorts by urgency (delivery staff: %s)', (isHeilaind, expected) => {
  vi.spyOn(AppHelper, 'isHeilaind').mockReturnValue(isHeilaind);
  const kinds = getPopupOrder();
  const added: PopupKind[] = ['CONTEST', 'PENDING_SURVEY', 'LAPSE', 'CONTEST'];
  const queue = added.reduce<readonly PopupEntry[]>(
    (held, kind, data) => enq(held, { kind, priority: kinds.indexOf(kind), data }),
    [],
  );
  expect(queue.map(({ kind }) => kind)).toEqual(expected);
  expect(queue.at(-1)?.data).toBe(3);
});

it('closes a pop-up for a more urgent one, and shows it again afterwards', () => {
  const { queue, seen } = start();
  queue.add('PENDING_SURVEY', ['a']);
  wait(900);
  expect(seen()).toBe('');
  wait(200);
  expect(seen()).toBe('PENDING_SURVEY');
  queue.add('CONTEST');
  expect(seen()).toBe('PENDING_SURVEY');

  queue.add('PUSH_NOTIFICATION', ['b']);
  expect(seen()).toBe('');
  wait();
  expect(seen()).toBe('PUSH_NOTIFICATION');
  // The survey ended on its own screen while a notification is in front: only the survey may go.
  queue.advance('PENDING_SURVEY');
  expect(seen()).toBe('PUSH_NOTIFICATION');
  queue.remove('PUSH_NOTIFICATION');
  wait();
  expect(seen()).toBe('CONTEST');
});

it('shows several items of a kind in turn, each after the one before has faded out', () => {
  const { queue, seen } = start();
  const first = () => queue.drawn.get().PENDING_SURVEY[0];
  queue.add('PENDING_SURVEY', ['a', 'b']);
  wait();
  queue.advance('PENDING_SURVEY');
  expect([seen(), first()]).toEqual(['', 'a']);
  wait();
  expect([seen(), first()]).toEqual(['PENDING_SURVEY', 'b']);
  queue.advance('PENDING_SURVEY');
  wait();
  expect([seen(), queue.dataOf('PENDING_SURVEY')]).toEqual(['', undefined]);
});

it.each<PopupKind>(['LIVE', 'TERMS_AND_CONDITIONS_CONSENT'])('opens nothing while %s comes first', (kind) => {
  const { queue, seen } = start();
  queue.add('LAPSE');
  wait();
  queue.add(kind);
  wait();
  expect(seen()).toBe('');
  queue.remove(kind);
  wait();
  expect(seen()).toBe('LAPSE');
});

it('waits for the home screen, for other boxes and for a pop-up whose code still loads', () => {
  const open = vi.fn();
  let othersClose = () => {};
  const queue = createPopupQueue({
    order,
    afterOthers: (task) => {
      othersClose = task;
      return () => {};
    },
  });
  queue.add('LAPSE');
  wait();
  queue.setFree(true);
  wait();
  queue.attach('LAPSE', { open, close: vi.fn() });
  expect(open).not.toHaveBeenCalled();
  queue.attach('LAPSE', null);
  othersClose();
  queue.attach('LAPSE', { open, close: vi.fn() });
  queue.attach('LAPSE', { open, close: vi.fn() });
  expect(open).toHaveBeenCalledTimes(1);
});

it('steps aside even when a pop-up already waits for its turn', () => {
  const { queue, seen } = start();
  const closeFirst = holdInteractions();
  queue.add('PENDING_SURVEY');
  wait();
  queue.stepAside();
  let closeNext = () => {};
  afterInteractions(() => {
    closeNext = holdInteractions();
  });
  closeFirst();
  wait();
  expect(seen()).toBe('');
  closeNext();
  wait();
  expect(seen()).toBe('PENDING_SURVEY');
});

describe('in whatever order things happen', () => {
  it.each([1, 2, 3, 4, 5, 6, 7, 8])('shows one at a time, loses none and never gets stuck (%i)', (seed) => {
    let state = seed * 7919;
    const random = (limit: number) => {
      state = (state * 48_271) % 2_147_483_647;
      return state % limit;
    };
    const { queue, open } = start();
    const waiting = new Set<PopupKind>();
    const steps = [
      () => {
        const kind = order[random(order.length)];
        queue.add(kind);
        waiting.add(kind);
      },
      () => {
        for (const kind of open) {
          queue.remove(kind);
          waiting.delete(kind);
        }
      },
      () => queue.setFree(random(3) > 0),
      () => queue.stepAside(),
      () => wait(random(1500)),
      () => wait(),
    ];
    for (let count = 0; count < 300; count++) {
      steps[random(steps.length)]();
      expect(open.size).toBeLessThan(2);
    }
    queue.setFree(true);
    const left = order.filter((kind) => waiting.has(kind));
    for (const kind of left) {
      wait();
      const opensItself = kind === 'LIVE' || kind === 'TERMS_AND_CONDITIONS_CONSENT';
      expect([...open]).toEqual(opensItself ? [] : [kind]);
      queue.remove(kind);
    }
    wait();
    expect(open.size).toBe(0);
  });
});
