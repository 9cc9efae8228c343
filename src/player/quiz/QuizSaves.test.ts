import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { parseJson } from '../../core/lib/parseJson';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { session } from '../../core/session/session';
import { QuizAttempt } from './QuizAttempt';
import { QuizViewMode } from './QuizViewMode';
import { address, loadQuiz, quizRecord, signIn } from './testQuiz';

const server = fakeServer();
const { ANSWERING, SUBMITTED } = QuizViewMode;
const calls = { goBack: vi.fn(), onSubmitted: vi.fn() };
const posts = () => server.sent.filter(({ method }) => method === 'POST').length;

let kept = quizRecord();
const answers = () => kept.questionAnswers.map((one) => parseJson(one.participantAnswerData)?.answers ?? []);

/** The server accepts every save, even an outdated one. */
function keep({ questionAnswers, metaData }: any, participantStatus: number) {
  const questions = kept.questionAnswers.map((one, index) => ({ ...one, ...questionAnswers[index] }));
  kept = { ...kept, participantStatus, metaData, questionAnswers: questions };
  return { status: true };
}

async function open() {
  const attempt = new QuizAttempt({ ...address, ...calls, userId: 7, quiz: await loadQuiz() });
  attempt.countDownTimerRef.current = { getCurrentTime: () => 300_000 };
  return attempt;
}

beforeEach(async () => {
  vi.clearAllMocks();
  signIn();
  await OfflineHelper.removeTimedQuizData(address.quizId, 'mila', 'Nordwind');
  // Without offline rights, nothing is stored on the device. Each copy that is opened then acts as another
  // device.
  signIn(false);
  server.answer('getQuizForParticipant', () => kept);
  server.answer('saveQuiz', ({ body }) => keep(body, ANSWERING));
  server.answer('submitQuiz', ({ body }) => keep(body, SUBMITTED));
});

const save = (copy: QuizAttempt) => copy.saves.saveParticipantQuestionResponse();
const leaveApp = async (copy: QuizAttempt, isAtComputer = false) => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: isAtComputer } as MediaQueryList);
  copy.saves.keepAll();
};
const hideTab = async (copy: QuizAttempt) => {
  await leaveApp(copy, true);
  await copy.saves.inTurn(async () => {});
};
const putAway = async (copy: QuizAttempt) => {
  const sent = posts();
  await leaveApp(copy);
  await vi.waitFor(() => expect(posts()).toBe(sent + 1));
};
const reload = async (copy: QuizAttempt) => {
  await copy.saves.inTurn(async () => {});
  const sent = posts();
  copy.saves.keepAtPageEnd();
  await vi.waitFor(() => expect(posts()).toBe(sent + 1));
};
const returnAndReload = async (copy: QuizAttempt) => {
  copy.saves.comeBack();
  await copy.saves.inTurn(async () => {});
  copy.saves.keepAtPageEnd();
};

it.each([
  ['is left untouched', {}, [], (copy: QuizAttempt) => copy.saves.close(), [[2], [3], []]],
  ['saves by itself', { allowedDuration: 9 }, [], save, [[2], [3], []]],
  [
    'runs out of time',
    { allowedDuration: 9 },
    [],
    (copy: QuizAttempt) => copy.timeUpNotification(),
    [[2], [3], []],
  ],
  ['has an answer of its own', {}, [[1, 2]], save, [[2], [3], [1]]],
  ['has a later answer to the same', {}, [[1, 1]], save, [[2], [1], []]],
  ['has taken an answer back', {}, [[1, 0]], save, [[], [3], []]],
  ['goes to the background untouched', {}, [], leaveApp, [[2], [3], []]],
  ['has an answer of its own in a hidden tab', {}, [[1, 2]], hideTab, [[2], [3], [1]]],
  ['is another phone, put away with an answer of its own', {}, [[1, 2]], putAway, [[2], [3], [1]]],
  ['has an answer of its own and is loaded anew', {}, [[1, 2]], reload, [[2], [3], [1]]],
  ['is looked at again and loaded anew', { allowedDuration: 9 }, [], returnAndReload, [[2], [3], []]],
])('keeps what was answered on the phone, when the computer %s', async (_, settings, own, act, expected) => {
  kept = quizRecord(settings, { participantStatus: ANSWERING });
  const computer = await open();
  computer.changeSelectedAnswer(1, 0);
  await save(computer);
  const phone = await open();
  phone.changeSelectedAnswer(2, 0);
  phone.changeSelectedAnswer(3, 1);
  await phone.saves.close();

  await new Promise((resolve) => setTimeout(resolve, 10));
  for (const [option, position] of own) computer.changeSelectedAnswer(option, position);
  await act(computer);
  expect(answers()).toEqual(expected);
  // The phone still has the quiz open, and saves again.
  await save(phone);
  expect(answers()).toEqual(expected);
});

it('keeps a final answer, whatever is chosen on another device later', async () => {
  kept = quizRecord({ shouldRevealExplanationByQuestion: true }, { participantStatus: ANSWERING });
  const [computer, phone] = [await open(), await open()];
  computer.changeSelectedAnswer(1, 0);
  await computer.submitQuestion();
  await new Promise((resolve) => setTimeout(resolve, 10));
  phone.changeSelectedAnswer(2, 0);
  await phone.submitQuestion();
  expect(answers()).toEqual([[1], [], []]);
  expect(phone.quizQuestionAnswers[0].getParticipantAnswers()).toEqual([1]);
});

it('saves the time left though nothing was answered, or a reload would give it back', async () => {
  kept = quizRecord({ allowedDuration: 9 }, { participantStatus: ANSWERING });
  (await open()).saves.keepAll();
  await vi.waitFor(() => expect(kept.metaData).toContain('"TimeLeftToComplete":300000'));
});

/** The answers that the phone shows when it opens the quiz again, and those on the server afterwards. */
async function reopened() {
  const phone = await open();
  const shown = phone.quizQuestionAnswers.map((question) => question.getParticipantAnswers());
  await phone.saves.close();
  return [shown, answers()];
}
async function withoutServer(act: (phone: QuizAttempt) => void) {
  const phone = await open();
  const takeBack = server.refuse('saveQuiz');
  act(phone);
  await phone.saves.close();
  takeBack();
}

type Act = (copy: QuizAttempt) => void | Promise<void>;
const look: Act = () => {};
const choose =
  (option: number, position: number): Act =>
  (copy) =>
    copy.changeSelectedAnswer(option, position);
const makeFinal =
  (option: number, position: number): Act =>
  async (copy) => {
    copy.onIndexChanged(position);
    copy.changeSelectedAnswer(option, position);
    await copy.submitQuestion();
  };

it.each<[string, object, Act, Act, number[][], boolean?]>([
  ['only looked', {}, look, choose(1, 0), [[1], [], []]],
  ['only looked, with its time running', { allowedDuration: 9 }, look, choose(1, 0), [[1], [], []]],
  ['answered the same question', {}, choose(2, 0), choose(3, 0), [[3], [], []]],
  [
    'answered another one, which the computer overwrote',
    {},
    choose(2, 1),
    choose(1, 0),
    [[1], [2], []],
    true,
  ],
  [
    'made another answer final',
    { shouldRevealExplanationByQuestion: true },
    makeFinal(2, 1),
    makeFinal(1, 0),
    [[1], [2], []],
  ],
])(
  'shows what a computer has answered since a phone %s',
  async (_, settings, onPhone, onComputer, expected, isOld) => {
    kept = quizRecord(settings, { participantStatus: ANSWERING });
    const before = kept;
    const phone = await open();
    await onPhone(phone);
    await phone.saves.close();
    const phoneUser = session.getAppUser();

    signIn(false);
    const takeBack = isOld ? server.answer('getQuizForParticipant', before) : () => {};
    const computer = await open();
    await new Promise((resolve) => setTimeout(resolve, 10));
    await onComputer(computer);
    await computer.saves.close();
    takeBack();

    session.setAppUser(phoneUser);
    const again = await open();
    expect(again.quizQuestionAnswers.map((question) => question.getParticipantAnswers())).toEqual(expected);
    again.saves.keepAtPageEnd();
    await vi.waitFor(() => expect(answers()).toEqual(expected));
  },
);

it.each([
  ['taken back', []],
  ['changed', [3]],
])('brings no answer back that another app has %s since, which stores no time', async (_, theirs) => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  const phone = await open();
  phone.changeSelectedAnswer(2, 0);
  await phone.saves.close();
  const responseQuestionList = [{ questionNumber: 1, participantAnswers: theirs }];
  kept.metaData = JSON.stringify({
    TimeLeftToComplete: null,
    currentQuestionToView: 1,
    responseQuestionList,
  });
  kept.questionAnswers[0].participantAnswerData = JSON.stringify({ answers: theirs });
  // The first visit saves their answer again.
  for (const _ of [1, 2]) {
    expect(await reopened()).toEqual([
      [theirs, [], []],
      [theirs, [], []],
    ]);
  }
});

it('keeps the final answer of a computer whose clock is behind, whatever was chosen here', async () => {
  const before = quizRecord({ shouldRevealExplanationByQuestion: true }, { participantStatus: ANSWERING });
  kept = before;
  const phone = await open();
  phone.changeSelectedAnswer(2, 0);
  await phone.saves.close();
  const phoneUser = session.getAppUser();

  signIn(false);
  const takeBack = server.answer('getQuizForParticipant', before);
  vi.useFakeTimers({ now: Date.now() - 60_000, toFake: ['Date'] });
  await makeFinal(1, 0)(await open());
  vi.useRealTimers();
  takeBack();

  session.setAppUser(phoneUser);
  const again = await open();
  expect(again.quizQuestionAnswers[0].getParticipantAnswers()).toEqual([1]);
  again.changeSelectedAnswer(3, 2);
  again.saves.keepAtPageEnd();
  await vi.waitFor(() => expect(kept.metaData).toContain('[3]'));
  expect(answers()).toEqual([[1], [], []]);
});

it('keeps what was answered offline, after a save without any answer', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  await (await open()).saves.close();
  signIn();
  await withoutServer((phone) => phone.changeSelectedAnswer(2, 0));
  expect(await reopened()).toEqual([
    [[2], [], []],
    [[2], [], []],
  ]);
});

it.each<[string, (copy: QuizAttempt) => Promise<unknown>]>([
  ['left', (copy) => copy.saves.close()],
  [
    'hidden and closed',
    async (copy) => {
      await hideTab(copy);
      await copy.saves.saveParticipantQuestionResponseToLocal();
    },
  ],
])('keeps what a phone answers once a timed quiz, %s before, is open here again', async (_, leave) => {
  kept = quizRecord({ allowedDuration: 9 }, { participantStatus: ANSWERING });
  signIn();
  const computerUser = session.getAppUser();
  let timeLeft = 300_000;
  const takeBack = server.answer('saveQuiz', ({ body }) => {
    timeLeft -= 1000;
    return keep(body, ANSWERING);
  });
  const first = await open();
  first.countDownTimerRef.current = { getCurrentTime: () => timeLeft };
  first.changeSelectedAnswer(1, 0);
  await leave(first);
  takeBack();
  const computer = await open();

  signIn(false);
  const phone = await open();
  phone.changeSelectedAnswer(2, 1);
  await phone.saves.close();

  session.setAppUser(computerUser);
  computer.changeSelectedAnswer(3, 2);
  await reload(computer);
  expect(answers()).toEqual([[1], [2], [3]]);
});

it('keeps what a computer answers while the quiz is open here again, where nothing was answered yet', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  signIn();
  const phoneUser = session.getAppUser();
  const first = await open();
  first.onIndexChanged(1);
  // The system has ended the app: only the device knows which question was on show.
  await first.saves.saveParticipantQuestionResponseToLocal();
  const phone = await open();

  signIn(false);
  const computer = await open();
  computer.changeSelectedAnswer(2, 1);
  await computer.saves.close();

  session.setAppUser(phoneUser);
  server.refuse('getQuizForParticipant');
  await phone.saves.close();
  expect(answers()).toEqual([[], [2], []]);
});

it('joins what was answered and taken back offline with what a computer saved later', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  const computer = await open();
  for (const position of [0, 1]) computer.changeSelectedAnswer(1, position);
  await save(computer);
  signIn();
  await withoutServer((phone) => {
    phone.changeSelectedAnswer(1, 0);
    phone.changeSelectedAnswer(3, 1);
  });
  await new Promise((resolve) => setTimeout(resolve, 10));
  computer.changeSelectedAnswer(2, 2);
  await save(computer);
  expect(answers()).toEqual([[1], [1], [2]]);
  expect(await reopened()).toEqual([
    [[], [3], [2]],
    [[], [3], [2]],
  ]);
});

it.each([
  ['another app', undefined, [[3], null, null]],
  ['another app that knew fewer questions', Date.now() + 60_000, [[3]]],
])('keeps the answers of %s, which are stored without a time', async (_, savedOn, theirs) => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  signIn();
  await withoutServer((phone) => {
    for (const position of [0, 1]) phone.changeSelectedAnswer(1, position);
  });
  const responseQuestionList = theirs.map((participantAnswers, index) => ({
    questionNumber: index + 1,
    participantAnswers,
  }));
  kept.metaData = JSON.stringify({
    savedOn,
    TimeLeftToComplete: null,
    currentQuestionToView: 1,
    responseQuestionList,
  });
  expect((await reopened())[0]).toEqual([[3], [1], []]);
});

it('brings no answers of an earlier attempt into the next one', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  signIn();
  const computer = await open();
  await withoutServer((phone) => phone.changeSelectedAnswer(1, 0));
  kept = quizRecord({}, { participantStatus: ANSWERING, attemptCount: 1 });
  computer.changeSelectedAnswer(2, 1);
  await save(computer);
  expect(await reopened()).toEqual([
    [[], [], []],
    [[], [], []],
  ]);
});

it('neither saves nor hands in an old copy once another device has started the next attempt', async () => {
  kept = quizRecord({ reattemptsAllowed: 2 }, { participantStatus: ANSWERING });
  const computer = await open();
  computer.changeSelectedAnswer(1, 0);
  kept = quizRecord({ reattemptsAllowed: 2 }, { participantStatus: ANSWERING, attemptCount: 1 });
  const phone = await open();
  phone.changeSelectedAnswer(3, 2);
  await save(phone);
  const sent = posts();
  expect(await computer.saves.close()).toBe(true);
  await computer.setSubmittedConfirmationStatus();
  expect(posts()).toBe(sent);
  expect(server.showAlert.mock.calls[0][0].message).toBe('You’ve already submitted this.');
});

it('says once that another device has handed in, and lets the learner leave', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  const [computer, phone] = [await open(), await open()];
  computer.changeSelectedAnswer(1, 0);
  await computer.saves.inTurn(async () => {});
  await phone.setSubmittedConfirmationStatus();
  const sent = posts();
  // Nobody would see the message in a hidden tab.
  const tab = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await hideTab(computer);
  expect(server.showSnackbar).not.toHaveBeenCalled();
  tab.mockRestore();
  expect([await save(computer), await computer.saves.close()]).toEqual([true, true]);
  expect(server.showSnackbar.mock.calls.map(([{ text }]) => text)).toEqual([
    'You’ve already submitted this.',
  ]);
  expect(posts()).toBe(sent);
});

it.each([
  ['handed in', {}],
  ['begun anew', { participantStatus: ANSWERING, attemptCount: 1 }],
])('tells a returning learner once that the quiz was %s on another device', async (_, after) => {
  kept = quizRecord({ reattemptsAllowed: 2 }, { participantStatus: ANSWERING });
  const [computer, phone] = [await open(), await open()];
  await phone.setSubmittedConfirmationStatus();
  kept = { ...kept, ...after };
  computer.changeSelectedAnswer(1, 0);
  for (const _ of [1, 2]) computer.saves.comeBack();
  await computer.saves.inTurn(async () => {});
  await computer.saves.close();
  expect(server.showSnackbar).not.toHaveBeenCalled();
  expect(server.showAlert.mock.calls.map(([{ message }]) => message)).toEqual([
    'You’ve already submitted this.',
  ]);
});

it('recognises its own hand-in when only the reply was lost', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  const attempt = await open();
  const takeBack = server.answer('submitQuiz', ({ body }) => {
    keep(body, SUBMITTED);
    return Promise.reject(new TypeError('Failed to fetch'));
  });
  await attempt.setSubmittedConfirmationStatus();
  attempt.saves.comeBack();
  await attempt.saves.inTurn(async () => {});
  expect(server.showAlert).not.toHaveBeenCalled();
  takeBack();
  await attempt.setSubmittedConfirmationStatus();
  expect(calls.onSubmitted).toHaveBeenCalledTimes(1);
});

it('counts the later answer, though the clock was set back before it', async () => {
  signIn();
  kept = quizRecord({}, { participantStatus: ANSWERING });
  const first = await open();
  first.changeSelectedAnswer(1, 0);
  await first.saves.close();
  vi.useFakeTimers({ now: Date.now() - 86_400_000, toFake: ['Date'] });
  const takeBack = server.refuse('saveQuiz');
  const next = await open();
  next.changeSelectedAnswer(3, 0);
  await next.saves.close();
  takeBack();
  expect((await open()).quizQuestionAnswers[0].getParticipantAnswers()).toEqual([3]);
  vi.useRealTimers();
});

it('sends later answers that only the device has', async () => {
  signIn();
  const record = (savedOn: number, answer: number) =>
    JSON.stringify({
      savedOn,
      responseQuestionList: [{ questionNumber: 1, participantAnswers: [answer], answeredOn: savedOn }],
    });
  kept = quizRecord({}, { participantStatus: ANSWERING, metaData: record(1000, 1) });
  kept.questionAnswers[0].participantAnswerData = '{"answers":[1]}';
  await OfflineHelper.persistDataForTimedQuizUser('mila', address.quizId, 'Nordwind', record(2000, 3));
  const attempt = await open();
  const before = kept;
  attempt.saves.keepAll();
  await vi.waitFor(() => expect(answers()[0]).toEqual([3]));
  kept = before;
  await attempt.saves.close();
  expect(answers()[0]).toEqual([3]);
});

it('sends an answer again if the learner leaves the app while it is being saved', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  const attempt = await open();
  attempt.changeSelectedAnswer(1, 0);
  const reply = server.hold('saveQuiz');
  const saving = save(attempt);
  await vi.waitFor(() => expect(posts()).toBe(1));
  void leaveApp(attempt);
  await vi.waitFor(() => expect(posts()).toBe(2));
  await reply({ status: true });
  await saving;
  void leaveApp(attempt);
  await hideTab(attempt);
  expect(posts()).toBe(2);
});

it.each([
  ['a second after it was put away', leaveApp, 0, [0, 1]],
  ['at once when its page ends', (phone: QuizAttempt) => phone.saves.keepAtPageEnd(), 0, [1, 1]],
  ['not after its sleep', leaveApp, 3_600_000, [0, 0]],
])('sends a phone’s answers though the server does not reply: %s', async (_, leave, sleep, expected) => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  const phone = await open();
  phone.changeSelectedAnswer(1, 0);
  server.hold('getQuizForParticipant');
  vi.useFakeTimers();
  void leave(phone);
  await vi.advanceTimersByTimeAsync(900);
  const sent = [posts()];
  vi.setSystemTime(Date.now() + sleep);
  await vi.advanceTimersByTimeAsync(200);
  vi.useRealTimers();
  expect([...sent, posts()]).toEqual(expected);
});

it('sends nothing again when a hidden tab closes', async () => {
  kept = quizRecord({ allowedDuration: 9 }, { participantStatus: ANSWERING });
  const computer = await open();
  computer.changeSelectedAnswer(1, 0);
  await hideTab(computer);
  const phone = await open();
  phone.changeSelectedAnswer(2, 0);
  await save(phone);
  const tab = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  computer.saves.keepAtPageEnd();
  await new Promise((resolve) => setTimeout(resolve, 10));
  tab.mockRestore();
  expect(answers()[0]).toEqual([2]);
});

it('saves nothing for the next person after the session has ended', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  signIn();
  session.storeUserToken('token');
  const attempt = await open();
  attempt.changeSelectedAnswer(1, 0);
  await attempt.saves.inTurn(async () => {});
  session.forgetUserToken();
  const reply = server.hold('getQuizForParticipant');
  const closing = attempt.saves.close();
  await vi.waitFor(() => expect(server.lines().filter((line) => line.includes('getQuiz'))).toHaveLength(3));
  signInWith({}, { userName: 'kofi', userId: 8, dbPointer: 'Nordwind', allowOffline: () => true });
  session.storeUserToken('next token');
  await reply(kept);
  await closing;
  expect(posts()).toBe(0);
  expect(await OfflineHelper.retrieveDataForTimedQuizUser('kofi', address.quizId, 'Nordwind')).toBeNull();
});

it('hands in nothing once another person has signed in', async () => {
  kept = quizRecord({}, { participantStatus: ANSWERING });
  session.storeUserToken('token');
  const attempt = await open();
  server.hold('getQuizForParticipant');
  vi.useFakeTimers();
  void attempt.setSubmittedConfirmationStatus();
  await vi.advanceTimersByTimeAsync(1000);
  signInWith({}, { userName: 'kofi', userId: 8, dbPointer: 'Nordwind', allowOffline: () => false });
  await vi.advanceTimersByTimeAsync(20_000);
  vi.useRealTimers();
  expect(posts()).toBe(0);
});

const seconds = (count: number) => new Promise((resolve) => setTimeout(resolve, count * 1000));
/** No request gets a reply, and each one ends after a minute. */
const fallSilent = () =>
  server.answer('', async () => {
    await seconds(60);
    throw new TypeError('Failed to fetch');
  });
const replyAfter = (delay: number) => {
  server.answer('getQuizForParticipant', () => seconds(delay).then(() => kept));
  server.answer('saveQuiz', ({ body }) => seconds(delay).then(() => keep(body, ANSWERING)));
};
/** Opens a timed quiz and answers its questions, the last one after some minutes on a silent line. */
async function answerInTunnel(minutes: number, settings = {}) {
  kept = quizRecord({ allowedDuration: 20, ...settings }, { participantStatus: ANSWERING });
  const attempt = await open();
  vi.useFakeTimers();
  attempt.saves.begin();
  fallSilent();
  for (const position of [0, 1, 2]) {
    attempt.onIndexChanged(position);
    attempt.changeSelectedAnswer(1, position);
    if (position < 2 && attempt.isRevealedByQuestion) void attempt.submitQuestion();
    await vi.advanceTimersByTimeAsync(minutes * 20_000);
  }
  return attempt;
}

const leave: Act = async (copy) => void (await copy.saves.close());
const handIn: Act = (copy) => copy.setSubmittedConfirmationStatus();
const byQuestion = { shouldRevealExplanationByQuestion: true };
it.each<[string, Act, number, object?]>([
  ['leaves', leave, 81],
  ['hands in', handIn, 141],
  ['runs out of time', (copy) => copy.timeUpNotification(), 141],
  ['leaves after sending each answer', leave, 81, byQuestion],
  ['hands in after sending each answer', handIn, 141, byQuestion],
])(
  'waits for one earlier save at most, when a learner on a silent line %s',
  async (_, act, limit, settings) => {
    const attempt = await answerInTunnel(3, settings);
    const pressed = Date.now();
    let wait = Number.POSITIVE_INFINITY;
    void Promise.resolve(act(attempt)).then(() => {
      wait = (Date.now() - pressed) / 1000;
    });
    await vi.advanceTimersByTimeAsync(200_000);
    attempt.saves.end();
    vi.useRealTimers();
    expect(wait).toBeLessThan(limit);
  },
);

it.each<[string, (copy: QuizAttempt) => void, boolean[]]>([
  ['replies', () => replyAfter(1), [true]],
  [
    'still shows the attempt before',
    () => {
      replyAfter(1);
      server.answer('getQuizForParticipant', { ...kept, attemptCount: 0 });
    },
    [true],
  ],
  // The first try can’t know that the line is only slow.
  ['replies after 35 s', () => replyAfter(35), [false, true]],
  [
    'replies after 35 s, and the player has closed',
    (copy) => {
      replyAfter(35);
      copy.saves.end();
    },
    [true],
  ],
])('saves on leaving after a silent save, if the server %s', async (_, change, expected) => {
  const attempt = await answerInTunnel(2);
  attempt.quizResponseToSave.attemptCount = 1;
  kept.attemptCount = 1;
  const results: boolean[] = [];
  change(attempt);
  for (const _ of expected) {
    void attempt.saves.close().then((isSaved) => results.push(isSaved));
    await vi.advanceTimersByTimeAsync(150_000);
  }
  vi.useRealTimers();
  expect(results).toEqual(expected);
  expect(answers()).toEqual([[1], [1], [1]]);
});
