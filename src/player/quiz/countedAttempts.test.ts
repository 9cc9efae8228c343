import { beforeEach, describe, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { rememberOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import { getJson } from '../../core/requests/request';
import { session } from '../../core/session/session';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { QuizAttempt } from './QuizAttempt';
import { QuizParticipantApi } from './QuizParticipantApi';
import { QuizTracker } from './QuizTracker';
import { QuizViewMode } from './QuizViewMode';
import type { QuizRecord } from './readQuiz';
import { address, quizRecord, signIn } from './testQuiz';

const server = fakeServer();
const { NOT_STARTED, ANSWERING, SUBMITTED } = QuizViewMode;
const calls = { goBack: vi.fn(), onSubmitted: vi.fn() };

/** When a server raises its attempt count. */
const kinds = ['reset', 'start', 'submit'] as const;
type Kind = (typeof kinds)[number];

let kept: QuizRecord;
/** If set, the server's replies are some seconds old and still show this record. */
let earlier: QuizRecord | null;
/** The answer to the first question in each hand-in. */
let handedIn: number[][];

function serve(kind: Kind) {
  kept = quizRecord({ reattemptsAllowed: -1 });
  earlier = null;
  handedIn = [];
  const step = (what: Kind | 'save', from: number, to: number, answer: (body: any) => object) => {
    server.answer(what, ({ body }) => {
      if ((kept.participantStatus ?? NOT_STARTED) !== from) {
        return new Response('{"errorCode":"KOR_Quiz_001"}', { status: 400 });
      }
      const attemptCount = Number(kept.attemptCount) + (what === kind ? 1 : 0);
      kept = { ...kept, attemptCount, participantStatus: to, ...answer(body) };
      return { status: true };
    });
  };
  const keep = ({ questionAnswers, metaData }: any) => ({
    metaData,
    questionAnswers: kept.questionAnswers.map((one, index) => ({ ...one, ...questionAnswers[index] })),
  });
  server.answer('updateAnalytics', { status: true });
  server.answer('getQuizForParticipant', () => {
    const record = earlier ?? kept;
    // Some servers send the count as a text, and 0 as null.
    return { ...record, attemptCount: record.attemptCount ? String(record.attemptCount) : null };
  });
  step('start', NOT_STARTED, ANSWERING, () => ({}));
  step('save', ANSWERING, ANSWERING, keep);
  step('submit', ANSWERING, SUBMITTED, (body) => {
    handedIn.push(parseJson(body.questionAnswers[0].participantAnswerData).answers);
    return keep(body);
  });
  step('reset', SUBMITTED, NOT_STARTED, () => ({
    metaData: null,
    questionAnswers: quizRecord().questionAnswers,
  }));
}

/** The next request arrives, but its reply is lost. */
function loseReply(part: Kind | 'save', reply: () => Promise<never> | Response) {
  const { answer } = server.rules.find((rule) => rule.part === part)!;
  const takeBack = server.answer(part, (request) => {
    takeBack();
    (answer as (sent: typeof request) => unknown)(request);
    return reply();
  });
}
const timeout = () => new Response('', { status: 504 });
const lost = () => Promise.reject(new TypeError('Failed to fetch'));

async function open(isReattempt = false) {
  const quiz = await QuizParticipantApi.retrieveQuizForParticipant(address, isReattempt);
  return new QuizAttempt({ ...address, ...calls, userId: 7, quiz });
}
async function start(attempt: QuizAttempt) {
  await QuizParticipantApi.updateQuizParticipantStatus(address, attempt.quizResponseToSave.countBefore);
  attempt.start();
}
function startOffline(attempt: QuizAttempt) {
  session.setOnlineStatus(false);
  return start(attempt);
}
async function startWithLostReply(attempt: QuizAttempt) {
  loseReply('start', lost);
  await expect(start(attempt)).rejects.toBeDefined();
  await startOffline(attempt);
}
async function beginOffline() {
  await open();
  session.setOnlineStatus(false);
  const attempt = await open();
  await start(attempt);
  attempt.changeSelectedAnswer(1, 0);
  return attempt;
}
const handIn = (attempt: QuizAttempt) => attempt.setSubmittedConfirmationStatus();
const settled = (attempt: QuizAttempt) => attempt.saves.inTurn(async () => {});
const said = () => server.showAlert.mock.calls.map(([{ message }]) => message);
const replay = () => OfflineHelper.syncAnalytics(AppHelper.getAppUser());

beforeEach(async () => {
  vi.clearAllMocks();
  signIn();
  session.storeUserToken('token');
  const database = await OfflineHelper.openDb();
  for (const table of [
    'quizSavedData',
    'quizSubmittedData',
    'PresistSyncData',
    'StartedAttempts',
    'ServiceResponses',
  ]) {
    await database.exec(`DELETE FROM ${table}`);
  }
});

describe.each(kinds)('where a server counts attempts from their %s', (kind) => {
  beforeEach(() => serve(kind));

  it('takes two attempts', async () => {
    const first = await open();
    await start(first);
    first.changeSelectedAnswer(1, 0);
    // The server refuses the save, so only the device has the answer.
    const takeBack = server.refuse('save');
    await first.saves.close();
    takeBack();
    const resumed = await open();
    expect(resumed.quizQuestionAnswers[0].getParticipantAnswers()).toEqual([1]);
    await handIn(resumed);

    expect(await QuizParticipantApi.resetQuizProgressAndRestart(address)).toBe(true);
    const second = await open(true);
    await start(second);
    second.changeSelectedAnswer(3, 0);
    expect(await second.saves.close()).toBe(true);
    const last = await open();
    await handIn(last);
    expect(handedIn).toEqual([[1], [3]]);
    expect([last.quizViewMode, said()]).toEqual([SUBMITTED, []]);
  });

  it('hands in what was begun offline', async () => {
    const attempt = await beginOffline();
    await handIn(attempt);
    session.setOnlineStatus(true);
    loseReply('start', lost);
    await replay();
    // The connection is lost again between the start and the answers.
    const takeBack = server.answer('submit', lost);
    await replay();
    expect(kept.participantStatus).toBe(ANSWERING);
    takeBack();
    await replay();
    expect([handedIn, said()]).toEqual([[[1]], []]);
  });

  it.each([
    ['in one go', false],
    ['each by itself', true],
  ])(
    'hands in what was started offline twice, as the app had ended, with the starts sent %s',
    async (_, isSentBetween) => {
      await beginOffline();
      if (isSentBetween) {
        session.setOnlineStatus(true);
        await replay();
        session.setOnlineStatus(false);
      }
      const attempt = await open();
      expect(attempt.quizViewMode).toBe(NOT_STARTED);
      await start(attempt);
      attempt.changeSelectedAnswer(3, 0);
      await handIn(attempt);
      session.setOnlineStatus(true);
      await replay();
      expect([handedIn, said()]).toEqual([[[3]], []]);
    },
  );

  it.each([
    ['begins to count anew', () => 0],
    ['counts on', (count: number) => count + (kind === 'reset' ? 1 : 0)],
  ])(
    'hands in what is answered offline once the module was reset and the server %s',
    async (_, countAfter) => {
      const first = await open();
      await start(first);
      first.changeSelectedAnswer(1, 0);
      await handIn(first);
      kept = { ...quizRecord(), attemptCount: countAfter(Number(kept.attemptCount)) };
      await QuizParticipantApi.forgetAttempts(address);

      session.setOnlineStatus(false);
      const second = await open();
      expect([second.quizViewMode, second.getTotalAnsweredCount()]).toEqual([NOT_STARTED, 0]);
      await start(second);
      second.changeSelectedAnswer(3, 0);
      await handIn(second);
      session.setOnlineStatus(true);
      await replay();
      expect([handedIn, said()]).toEqual([[[1], [3]], []]);
    },
  );

  it('does not hand in the next attempt with answers given offline', async () => {
    const attempt = await beginOffline();
    await handIn(attempt);

    session.setOnlineStatus(true);
    // Without offline rights, the app reads nothing from the device, as if this were another one.
    signIn(false);
    const other = await open();
    await start(other);
    await handIn(other);
    await QuizParticipantApi.resetQuizProgressAndRestart(address);
    await start(await open(true));

    signIn();
    rememberOwnWrite('the module', () => 'quiz completed');
    await replay();
    expect(withOwnWrites('the module', 'quiz open')).toBe('quiz open');
    expect([handedIn, kept.participantStatus]).toEqual([[[]], ANSWERING]);
    expect(said()).toEqual([CurrentLanguage.Language.activity.quiz.offlineAnswersRefused]);
    expect((await open()).quizQuestionAnswers[0].getParticipantAnswers()).toEqual([]);
  });

  it.each([
    ['arrives first', 1],
    ['comes after that of another device', 2],
    ['comes after the hand-in', 3],
    ['comes after the next start', 4],
  ])('does not hand in the next attempt from an old copy whose start %s', async (_, step) => {
    const phone = await beginOffline();
    await phone.saves.saveParticipantQuestionResponseToLocal();
    const sync = async (now: number) => {
      session.setOnlineStatus(true);
      signIn();
      if (now === step) await replay();
      signIn(false);
    };
    await sync(1);
    const computer = await open();
    if (computer.quizViewMode === NOT_STARTED) await start(computer);
    await sync(2);
    await handIn(computer);
    await sync(3);
    await QuizParticipantApi.resetQuizProgressAndRestart(address);
    await start(await open(true));
    await sync(4);

    signIn();
    session.setOnlineStatus(false);
    const reopened = await open();
    // In step 3, the server has refused the queued start, and the device has seen the hand-in.
    expect(reopened.quizViewMode).toBe(step === 3 ? SUBMITTED : ANSWERING);
    for (const copy of step === 3 ? [phone] : [phone, reopened]) {
      session.setOnlineStatus(false);
      await handIn(copy);
      session.setOnlineStatus(true);
      await replay();
      expect([handedIn, kept.participantStatus]).toEqual([[[]], ANSWERING]);
      expect(said().at(-1)).toBe(CurrentLanguage.Language.activity.quiz.offlineAnswersRefused);
    }
  });

  it('does not hand in the next attempt if only the counts saved with it tell the two apart', async () => {
    const phone = await beginOffline();
    session.setOnlineStatus(true);
    earlier = kept;
    await replay();
    earlier = null;
    session.setOnlineStatus(false);
    await handIn(phone);

    session.setOnlineStatus(true);
    signIn(false);
    await handIn(await open());
    await QuizParticipantApi.resetQuizProgressAndRestart(address);
    const next = await open(true);
    await start(next);
    next.changeSelectedAnswer(3, 0);
    await next.saves.saveParticipantQuestionResponse();
    signIn();
    await replay();
    expect([handedIn, kept.participantStatus]).toEqual([[[]], ANSWERING]);
  });

  it.each([
    ['was queued', startOffline],
    ['arrived without a reply', startWithLostReply],
  ])(
    'keeps a half-answered second attempt whose start %s, though replies are stale',
    async (_, startSecond) => {
      const first = await open();
      await start(first);
      await handIn(first);
      const last = kept;
      await QuizParticipantApi.resetQuizProgressAndRestart(address);
      const second = await open(true);
      await startSecond(second);
      second.changeSelectedAnswer(3, 0);
      await second.saves.saveParticipantQuestionResponseToLocal();

      session.setOnlineStatus(true);
      earlier = last;
      await replay();
      await open();
      earlier = null;
      expect((await open()).quizQuestionAnswers[0].getParticipantAnswers()).toEqual([3]);
      session.setOnlineStatus(false);
      await handIn(second);
      session.setOnlineStatus(true);
      await replay();
      expect([handedIn, said()]).toEqual([[[], [3]], []]);
    },
  );

  it.each([1, 2])('hands in attempt %i, whose start arrived without a reply', async (number) => {
    if (number === 2) {
      const first = await open();
      await start(first);
      await handIn(first);
      await QuizParticipantApi.resetQuizProgressAndRestart(address);
    }
    const attempt = await open(number === 2);
    await startWithLostReply(attempt);
    attempt.changeSelectedAnswer(1, 0);
    await handIn(attempt);
    session.setOnlineStatus(true);
    await replay();
    expect([handedIn.at(-1), handedIn.length, said()]).toEqual([[1], number, []]);
  });

  it('does not hand in the next attempt from a quiz that was started offline and is still open', async () => {
    const phone = await beginOffline();
    session.setOnlineStatus(true);
    await replay();
    signIn(false);
    await handIn(await open());
    await QuizParticipantApi.resetQuizProgressAndRestart(address);
    await start(await open(true));
    signIn();
    await handIn(phone);
    expect([handedIn, kept.participantStatus]).toEqual([[[]], ANSWERING]);
    expect(said()).toEqual(['You’ve already submitted this.']);
  });

  it.each([true, false])(
    'hands in an attempt that was started offline and on another device, online: %s',
    async (isOnline) => {
      const phone = await beginOffline();
      await phone.saves.saveParticipantQuestionResponseToLocal();
      session.setOnlineStatus(true);
      signIn(false);
      const computer = await open();
      await start(computer);
      await computer.saves.saveParticipantQuestionResponse();
      await (await open()).saves.saveParticipantQuestionResponse();
      signIn();
      await replay();
      session.setOnlineStatus(isOnline);
      const resumed = await open();
      expect(resumed.quizQuestionAnswers[0].getParticipantAnswers()).toEqual([1]);
      await handIn(resumed);
      session.setOnlineStatus(true);
      await replay();
      expect([handedIn, said()]).toEqual([[[1]], []]);
    },
  );

  it('hands in what was answered offline in an attempt that another device has saved since', async () => {
    await handIn(await beginOffline());
    session.setOnlineStatus(true);
    signIn(false);
    const computer = await open();
    await start(computer);
    await computer.saves.saveParticipantQuestionResponse();
    signIn();
    await replay();
    expect([handedIn, said()]).toEqual([[[1]], []]);
  });

  it.each([true, false])(
    'takes an attempt from a page that was opened before the last one, begun with a connection: %s',
    async (isOnline) => {
      const phone = await open();
      signIn(false);
      const first = await open();
      await start(first);
      await handIn(first);
      await QuizParticipantApi.resetQuizProgressAndRestart(address);
      const computer = await open(true);

      signIn();
      session.setOnlineStatus(isOnline);
      await start(phone);
      phone.changeSelectedAnswer(1, 0);
      await phone.saves.saveParticipantQuestionResponseToLocal();
      session.setOnlineStatus(true);
      await replay();
      phone.saves.comeBack();
      await settled(phone);
      expect((await open()).quizQuestionAnswers[0].getParticipantAnswers()).toEqual([1]);

      signIn(false);
      await start(computer);
      await computer.saves.saveParticipantQuestionResponse();
      signIn();
      session.setOnlineStatus(false);
      await handIn(phone);
      session.setOnlineStatus(true);
      await replay();
      expect([handedIn, said()]).toEqual([[[], [1]], []]);
    },
  );

  it('continues what was started offline although replies are still from before the start', async () => {
    const phone = await beginOffline();
    await phone.saves.close();
    earlier = kept;
    session.setOnlineStatus(true);
    await replay();
    const reopened = await open();
    expect(reopened.quizViewMode).toBe(ANSWERING);
    await reopened.saves.close();
    earlier = null;
    await handIn(await open());
    expect([handedIn, said()]).toEqual([[[1]], []]);
  });

  it.each([1, 2])(
    'keeps offline answers to attempt %i if the server refuses them because it lags behind its start',
    async (number) => {
      if (number === 2) {
        const first = await open();
        await start(first);
        await handIn(first);
        await QuizParticipantApi.resetQuizProgressAndRestart(address);
        await open(true);
      }
      const attempt = await beginOffline();
      await handIn(attempt);
      session.setOnlineStatus(true);
      earlier = kept;
      const takeBack = server.refuse('submit', 400);
      const log = vi.spyOn(LogHelper, 'logError');
      await replay();
      takeBack();
      expect(log.mock.calls).toEqual([[{ componentName: 'Offline answers', errorMsg: '400 ' }]]);
      expect(said()).toEqual([CurrentLanguage.Language.activity.quiz.offlineAnswersRefused]);
      for (const record of [earlier, null]) {
        earlier = record;
        const reopened = await open();
        expect([reopened.quizViewMode, reopened.quizQuestionAnswers[0].getParticipantAnswers()]).toEqual([
          ANSWERING,
          [1],
        ]);
      }
      await handIn(await open());
      expect(handedIn.at(-1)).toEqual([1]);
    },
  );

  it('continues online what was started offline', async () => {
    const attempt = await beginOffline();
    await attempt.saves.saveParticipantQuestionResponseToLocal();
    session.setOnlineStatus(true);
    await replay();
    attempt.saves.comeBack();
    await settled(attempt);
    expect((await open()).quizQuestionAnswers[0].getParticipantAnswers()).toEqual([1]);
    await handIn(attempt);
    expect([handedIn, said()]).toEqual([[[1]], []]);
  });

  it.each<[string, (phone: QuizAttempt) => unknown]>([
    ['was left', (phone) => phone.saves.close()],
    ['was put away', (phone) => phone.saves.keepAll()],
  ])(
    'shows another device’s next attempt without the answers of one that %s right after its start',
    async (_, leave) => {
      const phone = await open();
      await start(phone);
      phone.changeSelectedAnswer(1, 0);
      await leave(phone);
      await vi.waitFor(() => expect(server.lines().join()).toContain('saveQuiz'));
      await settled(phone);
      signIn(false);
      await handIn(await open());
      await QuizParticipantApi.resetQuizProgressAndRestart(address);
      await start(await open(true));
      signIn();
      expect((await open()).quizQuestionAnswers[0].getParticipantAnswers()).toEqual([]);
    },
  );

  it('does not hand in the next attempt of another device', async () => {
    const phone = await open();
    await start(phone);
    await settled(phone);
    const computer = await open();
    await handIn(computer);
    await QuizParticipantApi.resetQuizProgressAndRestart(address);
    await start(await open(true));
    phone.changeSelectedAnswer(1, 0);
    await handIn(phone);
    expect([handedIn, kept.participantStatus]).toEqual([[[]], ANSWERING]);
    expect(said()).toEqual(['You’ve already submitted this.']);
  });

  it('hands in once though replies get lost', async () => {
    signIn(false);
    const attempt = await open();
    loseReply('start', timeout);
    await start(attempt).catch(() => start(attempt));
    attempt.changeSelectedAnswer(1, 0);
    loseReply('save', timeout);
    await attempt.saves.saveParticipantQuestionResponse();
    loseReply('submit', timeout);
    await handIn(attempt);
    expect(attempt.quizViewMode).toBe(ANSWERING);
    await handIn(attempt);
    expect([attempt.quizViewMode, handedIn, said()]).toEqual([SUBMITTED, [[1]], []]);
    expect(calls.onSubmitted).toHaveBeenCalledTimes(1);
  });

  it('completes the activity when the learner leaves after a hand-in whose reply was lost', async () => {
    signIn(false);
    const attempt = await open();
    await start(attempt);
    loseReply('submit', timeout);
    await handIn(attempt);
    const onCompleted = vi.fn();
    const tracker = new QuizTracker({ attempt, onCompleted, analyticsId: 1, activityId: 5, activityType: 3 });
    await tracker.stopTracking();
    expect(onCompleted).toHaveBeenCalledTimes(1);
    expect(attempt.quizViewMode).toBe(SUBMITTED);
    expect(atob(server.sent.at(-1)!.headers.authToken)).toBe('true');
  });

  it('ignores replies of the server that are some seconds old', async () => {
    signIn(false);
    const first = await open();
    await start(first);
    await settled(first);
    earlier = kept;
    await handIn(first);
    // The server's reply still shows the first attempt as under way.
    await QuizParticipantApi.resetQuizProgressAndRestart(address);
    earlier = null;
    expect(kept.participantStatus).toBe(NOT_STARTED);

    const second = await open(true);
    earlier = {
      ...kept,
      participantStatus: SUBMITTED,
      attemptCount: first.attemptCount + (kind === 'reset' ? 0 : 1),
    };
    await start(second);
    second.changeSelectedAnswer(3, 0);
    second.saves.comeBack();
    await settled(second);
    expect(await second.saves.saveParticipantQuestionResponse()).toBe(true);
    expect([said(), server.showSnackbar.mock.calls]).toEqual([[], []]);
    earlier = null;
    await handIn(second);
    expect(handedIn).toEqual([[], [3]]);
  });

  it('keeps a saved answer when the quiz is left twice while replies are from before it', async () => {
    signIn(false);
    session.storeUserToken('token');
    const first = await open();
    await start(first);
    await settled(first);
    const before = kept;
    first.changeSelectedAnswer(1, 0);
    await first.saves.close();
    earlier = before;
    const second = await open();
    expect([second.quizViewMode, second.quizQuestionAnswers[0].getParticipantAnswers()]).toEqual([
      ANSWERING,
      [1],
    ]);
    // Otherwise, a closing page would overwrite newer answers with its own.
    expect(second.saves.hasUnsavedAnswers).toBe(false);
    await second.saves.close();
    expect(parseJson(kept.questionAnswers[0].participantAnswerData)).toEqual({ answers: [1] });

    // Another device has continued the attempt.
    earlier = null;
    const { savedOn, ...record } = parseJson(kept.metaData)!;
    record.responseQuestionList[0].participantAnswers = [3];
    kept.metaData = JSON.stringify({ ...record, savedOn: savedOn + 1 });
    expect((await open()).quizQuestionAnswers[0].getParticipantAnswers()).toEqual([3]);
  });

  it.each([
    ['online', false],
    ['offline', true],
  ])(
    'shows answers handed in %s while replies are old, and another device’s next attempt',
    async (_, isOffline) => {
      const first = await open();
      await start(first);
      await settled(first);
      earlier = kept;
      first.changeSelectedAnswer(2, 0);
      session.setOnlineStatus(!isOffline);
      await handIn(first);
      session.setOnlineStatus(true);
      await replay();
      const reopened = await open();
      expect(reopened.quizViewMode).toBe(SUBMITTED);
      expect(reopened.quizQuestionAnswers.map((question) => question.isRight())).toEqual([
        true,
        false,
        false,
      ]);
      earlier = null;
      for (const path of ['5/reset', 'startParticipantQuiz/5'])
        await getJson(AppHelper.getApiUrl(`api/quiz/${path}`));
      expect((await open()).quizViewMode).toBe(ANSWERING);
    },
  );

  it.each([
    ['whose reply came', () => {}],
    ['whose reply was lost', () => loseReply('reset', lost)],
  ])('sends no second reset after one %s while replies are old', async (_, prepare) => {
    const first = await open();
    await start(first);
    await settled(first);
    const underWay = kept;
    await handIn(first);
    const result = kept;
    prepare();
    earlier = underWay;
    await QuizParticipantApi.resetQuizProgressAndRestart(address).catch(() => undefined);
    earlier = result;
    setTimeout(() => (earlier = null), 700);
    expect(await QuizParticipantApi.resetQuizProgressAndRestart(address)).toBe(true);
    const second = await open(true);
    expect([second.quizViewMode, second.attemptCount]).toEqual([NOT_STARTED, 1]);
    expect(server.lines().filter((line) => line.includes('reset'))).toHaveLength(1);
    await start(second);
    await handIn(second);
    expect(await QuizParticipantApi.resetQuizProgressAndRestart(address)).toBe(true);
    expect(kept.participantStatus).toBe(NOT_STARTED);
  });

  it('shows no error when a queued hand-in had already reached the server', async () => {
    const attempt = await open();
    await start(attempt);
    loseReply('submit', lost);
    await handIn(attempt);
    expect(await OfflineHelper.isQuizQueued(address.quizId)).toBe(true);
    await replay();
    expect(await OfflineHelper.isQuizQueued(address.quizId)).toBe(false);
    expect([attempt.quizViewMode, handedIn, said()]).toEqual([SUBMITTED, [[]], []]);
  });
});

it.each([
  ['stays', false, 0],
  ['is raised after a completion on another device', true, 1],
])('when the module is reset before the first attempt here, the count %s', async (_, wasCompleted, count) => {
  serve('reset');
  await open();
  await QuizParticipantApi.forgetAttempts(address, wasCompleted);
  session.setOnlineStatus(false);
  expect((await open()).attemptCount).toBe(count);
});

it('does not overwrite answers that another device has handed in', async () => {
  serve('submit');
  const phone = await open();
  await start(phone);
  await settled(phone);
  await handIn(await open());
  await handIn(phone);
  expect(server.lines().filter((line) => line.includes('submit'))).toHaveLength(1);
  expect(said()).toEqual(['You’ve already submitted this.']);
});

it('does not show answers as handed in that were given after the hand-in', async () => {
  serve('start');
  const attempt = await open();
  await start(attempt);
  loseReply('submit', timeout);
  await handIn(attempt);
  attempt.changeSelectedAnswer(3, 0);
  const takeBack = server.answer('submit', timeout);
  await handIn(attempt);
  takeBack();
  for (let time = 1; time <= 2; time++) await handIn(attempt);
  expect(attempt.quizViewMode).toBe(ANSWERING);
  expect(said()).toEqual(Array(2).fill('You’ve already submitted this.'));
});

it('does not give the whole time again on a second device', async () => {
  serve('start');
  kept.quizMetaData = JSON.stringify({ allowedDuration: 9 });
  const phone = await open();
  await start(phone);
  phone.countDownTimerRef.current = { getCurrentTime: () => 60_000 };
  await phone.saves.saveParticipantQuestionResponse();
  expect(await QuizParticipantApi.updateQuizParticipantStatus(address)).toBe(false);
  expect((await open()).quizResponseToSave.TimeLeftToComplete).toBe(60_000);
});

it('does not reset the attempt of another device when the server sends no attempt count', async () => {
  serve('start');
  server.answer('getQuizForParticipant', () => ({ ...kept, attemptCount: undefined }));
  const first = await open();
  await start(first);
  await settled(first);
  await handIn(first);
  await QuizParticipantApi.resetQuizProgressAndRestart(address);
  await start(await open(true));
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  const isNew = await QuizParticipantApi.resetQuizProgressAndRestart(address);
  now.mockRestore();
  expect(isNew).toBe(false);
});

it('hands in answers that were queued without the count before the start', async () => {
  serve('start');
  const attempt = await beginOffline();
  await handIn(attempt);
  const database = await OfflineHelper.openDb();
  // Records of other apps may have `attemptCount` alone.
  await database.exec(
    "UPDATE PresistSyncData SET dataToSave = replace(dataToSave, 'countBefore', 'attemptCount')",
  );
  session.setOnlineStatus(true);
  await replay();
  expect([handedIn, said()]).toEqual([[[1]], []]);
});
