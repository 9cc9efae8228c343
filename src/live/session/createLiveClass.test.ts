import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { appState } from '../../platform/appState';
import { LiveModule } from '../LiveModule';
import type { Heard } from './ClassConnection';
import { createLiveClass } from './createLiveClass';

const service = vi.hoisted(() => ({
  check: vi.fn(),
  say: (_: Heard) => {},
  /** To whom the learner introduced themselves; "" stands for everybody. */
  introductions: [] as string[],
  isConnected: false,
}));
vi.mock('./ClassConnection', () => ({
  ClassConnection: class {
    readonly teachers = new Set(['sofia']);
    constructor(_participant: object, _sessionId: number, handleMessage: typeof service.say) {
      service.say = handleMessage;
    }
    checkOccupants() {
      service.isConnected = true;
      return service.check();
    }
    async join() {
      service.isConnected = true;
    }
    leave() {
      service.isConnected = false;
    }
    async retrieveHistory() {}
    publishMessage({ action }: { action: number }, _sendType: number, socketId = '') {
      if (action === LiveModule.SocketOperations.SENDJOINDETAILS) service.introductions.push(socketId);
    }
  },
}));

fakeServer();
let report: (state: string) => void = () => {};
beforeEach(() => {
  signInWith({});
  service.introductions = [];
  service.check.mockReset();
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    report = listener;
    return () => {};
  });
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const withTeacher = { hasTeacher: true, isDuplicate: false };
const withoutTeacher = { hasTeacher: false, isDuplicate: false };
const sendState = () => {
  const teacher = { userName: 'sofia', displayName: 'Sofia', socketId: 'sofia' };
  const settings = { isChatBlocked: false, areMicsDisabled: false, areCamerasOn: false, avSessionId: null };
  const message = {
    action: LiveModule.SocketOperations.SENDBACKLOG,
    teacher,
    ...settings,
    startTimeToken: 1,
  };
  service.say({ source: 'sofia', message });
};

/** Opens the class. The first check gives this answer. */
function open(answer: object = withTeacher) {
  service.check.mockResolvedValue(withTeacher).mockImplementationOnce(async () => answer);
  const participant = {
    userName: 'mila',
    userId: 7,
    firstName: 'Mila',
    lastName: '',
    email: '',
    dbPointer: '',
  };
  const live = createLiveClass(participant, { sessionId: 5, title: 'Knots' });
  live.enter();
  return live;
}

it('introduces the learner to a silent teacher again, less and less often, until she answers', async () => {
  open();
  await pass(2);
  const counts: number[] = [];
  for (const seconds of [9, 2, 18, 2, 28, 2, 28, 2]) {
    await pass(seconds);
    counts.push(service.introductions.length);
  }
  expect(counts).toEqual([1, 2, 2, 3, 3, 4, 4, 5]);
  expect(service.introductions).toEqual(['', 'sofia', 'sofia', 'sofia', 'sofia']);
  sendState();
  await pass(100);
  expect(service.introductions).toHaveLength(5);
});

it('tells learners who come back that the class is over, even after a failed check, and when it begins again', async () => {
  const live = open();
  await pass(2);
  sendState();
  report('background');
  report('active');
  service.check.mockRejectedValueOnce(new Error()).mockResolvedValueOnce(withoutTeacher);
  await pass(29);
  expect(live.get().hasEnded).toBe(false);
  await pass(2);
  expect(live.get().hasEnded).toBe(true);
  service.introductions = [];
  await pass(30);
  expect(service.introductions).toEqual(['sofia']);
  sendState();
  expect(live.get().hasEnded).toBe(false);
});

it.each([
  ['who has gone since then', withoutTeacher, true],
  ['who is still there', withTeacher, false],
])('may get the state of the class late, from a teacher %s', async (_, found, hasEnded) => {
  const live = open();
  await pass(2);
  sendState();
  report('background');
  report('active');
  await pass(1);
  service.check.mockResolvedValue(found);
  // Sent while the learner was away
  sendState();
  await pass(20);
  expect(live.get().hasEnded).toBe(hasEnded);
  expect(service.introductions).toEqual(hasEnded ? ['', '', 'sofia'] : ['', '']);
});

it('believes a teacher’s answer more than the list of who is there', async () => {
  const live = open();
  await pass(2);
  service.check.mockImplementationOnce(async () => {
    sendState();
    return withoutTeacher;
  });
  await pass(11);
  expect(live.get().hasEnded).toBe(false);
});

it('disconnects when the app is put away, even while the class is being looked up', async () => {
  let answer = (_: object) => {};
  const live = open(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  report('background');
  answer(withTeacher);
  await pass(20);
  expect([live.get().phase, service.isConnected]).toEqual(['looking', false]);
  report('active');
  await pass(1);
  expect([live.get().phase, service.isConnected]).toEqual(['live', true]);
});

it('keeps learners out who are in the class on another device, until they try again', async () => {
  const live = open({ hasTeacher: true, isDuplicate: true });
  await pass(1);
  report('background');
  report('active');
  await pass(20);
  expect([live.get().phase, service.isConnected]).toEqual(['duplicate', false]);
  live.retry();
  await pass(1);
  expect(live.get().phase).toBe('live');
});
