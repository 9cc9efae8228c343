import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { session } from '../../core/session/session';
import type { QuizSettingsRecord } from '../../models/quiz/QuizSettings';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { queryClient } from '../../ui/lists/queryClient';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { QuizActivityView } from './QuizActivityView';
import { QuizViewMode } from './QuizViewMode';
import { quizRecord, signIn } from './testQuiz';

const server = fakeServer();
const calls = {
  onBack: vi.fn(),
  onNext: vi.fn(),
  onResetQuiz: vi.fn(),
  onUpdateActivityConsumed: vi.fn(),
};
const { ANSWERING, SUBMITTED } = QuizViewMode;
const usage = () =>
  server.sent
    .filter(({ url }) => url.includes('updateAnalytics'))
    .map(({ headers }) => atob(headers.authToken) === 'true');

const open = (settings: QuizSettingsRecord = {}, participantStatus?: number, more: object = {}) => {
  server.answer('getQuizForParticipant', quizRecord(settings, { participantStatus }));
  return render(
    <QuizActivityView
      {...({
        ...calls,
        activityId: 5,
        displayedActivityId: 5,
        activityName: 'Ropes',
        moduleId: 4,
        isHostedModule: false,
        user: { userId: 7 },
        activityVariantsInfo: [],
        canShowFooterNavigation: true,
        totalNoOfActivities: 2,
        route: {},
        setAnalyticsTracker: vi.fn(),
        ...more,
      } as unknown as ActivityPlayerProps)}
    />,
  );
};

beforeEach(() => {
  vi.clearAllMocks();
  signIn(false);
  for (const part of ['updateAnalytics', 'ResponsesForParticipant', 'startParticipantQuiz', 'reset']) {
    server.answer(part, { status: true });
  }
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
});

it('is started, answered, handed in and completed', async () => {
  open();
  const takeBack = server.refuse('startParticipantQuiz');
  fireEvent.click(await screen.findByTestId('quiz-start'));
  await vi.waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  takeBack();
  await vi.waitFor(() =>
    expect(screen.getByTestId('quiz-start').getAttribute('aria-disabled')).not.toBe('true'),
  );
  // On a busy machine, the button looks enabled before it reacts to a press.
  await act(async () => {});
  fireEvent.click(screen.getByTestId('quiz-start'));
  fireEvent.click((await screen.findAllByTestId('quiz-option-2'))[0]);
  fireEvent.click(screen.getAllByTestId('quiz-go-on')[2]);
  fireEvent.click(await screen.findByTestId('quiz-submit-yes'));
  expect((await screen.findByTestId('quiz-score')).textContent).toBe('33%');
  await vi.waitFor(() => expect(calls.onUpdateActivityConsumed).toHaveBeenCalledWith(5, 5, 5));
  fireEvent.click(screen.getByTestId('activity-next'));
  await vi.waitFor(() => expect(calls.onNext).toHaveBeenCalledTimes(1));
  expect(usage()).toEqual([true, false]);
});

it('shows what was handed in if it is opened again while its last screen is still there', async () => {
  open({}, ANSWERING);
  fireEvent.click((await screen.findAllByTestId('quiz-go-on'))[2]);
  fireEvent.click(await screen.findByTestId('quiz-submit-yes'));
  await screen.findByTestId('quiz-score');
  const again = within(open({}, SUBMITTED).container);
  await again.findByTestId('quiz-score');
});

it.each([
  ['was completed', {}, true, 0],
  ['was not passed', { passCriteria: 50, isPassNeeded: true }, true, 0],
  ['is completed only by that save', {}, false, 1],
])('reports a failed last save only if it matters: the quiz %s', async (_, settings, isSaved, alerts) => {
  open(settings, ANSWERING);
  if (!isSaved) server.refuse('updateAnalytics');
  fireEvent.click((await screen.findAllByTestId('quiz-go-on'))[2]);
  fireEvent.click(await screen.findByTestId('quiz-submit-yes'));
  await screen.findByTestId('quiz-score');
  await vi.waitFor(() => expect(usage()).toHaveLength(1));
  await act(async () => {});
  server.refuse('updateAnalytics');
  fireEvent.click(screen.getByTestId('activity-back'));
  await vi.waitFor(() => expect(usage()).toHaveLength(2));
  await vi.waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(alerts));
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1 - alerts));
});

it('shows the time left when another device has started the quiz meanwhile', async () => {
  open({ allowedDuration: 9 });
  const start = await screen.findByTestId('quiz-start');
  const metaData = JSON.stringify({ TimeLeftToComplete: 60_000, responseQuestionList: [] });
  const begun = quizRecord({ allowedDuration: 9 }, { participantStatus: ANSWERING, metaData });
  server.answer('getQuizForParticipant', begun);
  server.refuse('startParticipantQuiz', 400);
  fireEvent.click(start);
  expect((await screen.findByRole('timer')).textContent).toMatch(/0[01]:\d\d$/);
  expect(screen.getByTestId('carousel-thumb').textContent).toBe('1');
});

it('does not complete the activity until the learner has passed', async () => {
  open({ passCriteria: 50, isPassNeeded: true, reattemptsAllowed: -1 }, ANSWERING);
  fireEvent.click((await screen.findAllByTestId('quiz-go-on'))[2]);
  fireEvent.click(await screen.findByTestId('quiz-submit-yes'));
  await screen.findByTestId('quiz-again');
  await vi.waitFor(() => expect(usage()).toEqual([false]));
  expect(calls.onUpdateActivityConsumed).not.toHaveBeenCalled();
});

it('asks before it closes with unsaved answers', async () => {
  open({}, ANSWERING);
  fireEvent.click((await screen.findAllByTestId('quiz-option-1'))[0]);
  const takeBack = server.refuse('saveQuiz');
  fireEvent.click(screen.getByTestId('activity-back'));
  await vi.waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(1));
  expect(calls.onBack).not.toHaveBeenCalled();
  takeBack();
  act(() => server.showAlert.mock.calls[0][0].buttons[0].onPress());
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(server.bodyOf('saveQuiz').questionAnswers[0].participantAnswerData).toBe('{"answers":[1]}');
});

it('asks before a reload only while offline, when the answers would be lost', async () => {
  const isReloadAsked = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  open({}, ANSWERING);
  fireEvent.click((await screen.findAllByTestId('quiz-option-1'))[0]);
  expect(isReloadAsked()).toBe(false);
  act(() => session.setOnlineStatus(false));
  expect(isReloadAsked()).toBe(true);
  act(() => session.setOnlineStatus(true));
});

it('does not ask whether to leave while it is already closing', async () => {
  open({}, ANSWERING);
  fireEvent.click((await screen.findAllByTestId('quiz-option-1'))[0]);
  const answer = server.hold('saveQuiz');
  fireEvent.click(screen.getByTestId('activity-back'));
  await vi.waitFor(() => expect(server.lines().join()).toContain('saveQuiz'));
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(server.showAlert).not.toHaveBeenCalled();
  await answer({ status: true });
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
});

/** Expects no more requests: a late save would overwrite the answers of the next attempt. */
async function staysQuiet() {
  const { length } = server.sent;
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(server.lines().slice(length)).toEqual([]);
}

it('saves nothing of a timed quiz that was left before it had started', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const { unmount } = open({ allowedDuration: 10 });
  const answer = server.hold('startParticipantQuiz');
  fireEvent.click(await screen.findByTestId('quiz-start'));
  fireEvent.click(screen.getByTestId('quiz-close'));
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  unmount();
  await answer({ status: true });
  await staysQuiet();
});

it('stops saving a timed quiz that was left during a hand-in that failed', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const { unmount } = open({ allowedDuration: 10, allowPartialSubmission: true }, ANSWERING);
  const answer = server.hold('submitQuiz');
  fireEvent.click((await screen.findAllByTestId('quiz-option-1'))[0]);
  fireEvent.click(screen.getAllByTestId('quiz-go-on')[2]);
  fireEvent.click(await screen.findByTestId('quiz-submit-yes'));
  fireEvent.click(screen.getByTestId('activity-back'));
  await answer(new Response('', { status: 500 }));
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  unmount();
  await staysQuiet();
});

it('completes the activity of a submitted quiz if the server missed it', async () => {
  open({}, SUBMITTED, { isToComplete: true });
  fireEvent.click(await screen.findByTestId('activity-next'));
  await vi.waitFor(() => expect(calls.onNext).toHaveBeenCalledTimes(1));
  expect(usage()).toEqual([true]);
  expect(calls.onUpdateActivityConsumed).toHaveBeenCalledTimes(1);
});

it.each([
  ['was failed', true, true, false],
  ['was failed after an earlier pass', true, false, true],
  ['was failed, but is optional,', false, true, true],
])('in an ordered module, an exam that %s leads on: %#', async (_, isMandatory, isToComplete, leadsOn) => {
  const route = { params: { activity: { isMandatory } } };
  const place = { route, isToComplete, canAccessNextActivityWithRespectToRigidFlow: true };
  open({ passCriteria: 50, isPassNeeded: true }, SUBMITTED, place);
  await screen.findByTestId('quiz-score');
  expect(screen.getByTestId('activity-next').closest('[inert]') === null).toBe(leadsOn);
});

it('rounds the score of each level', async () => {
  const markingScheme = [{ difficultyLevelId: 1, positivePoints: 1, negativePoints: -0.33 }];
  open({ markingScheme }, ANSWERING);
  for (const [index, option] of [2, 1, 1].entries()) {
    fireEvent.click((await screen.findAllByTestId(`quiz-option-${option}`))[index]);
  }
  fireEvent.click(screen.getAllByTestId('quiz-go-on')[2]);
  fireEvent.click(await screen.findByTestId('quiz-submit-yes'));
  fireEvent.click(await screen.findByTestId('quiz-score-breakup'));
  expect(await screen.findByText('Score: 0.34')).toBeTruthy();
});

it('leads through the questions of a failed exam, though it had no way back before', async () => {
  const settings = { passCriteria: 50, isPassNeeded: true, allowOnlyForwardNavigation: true };
  open(settings, ANSWERING);
  const revealed = quizRecord(settings, { participantStatus: ANSWERING, isRevealed: true });
  server.answer('getQuizForParticipant', revealed);
  fireEvent.click((await screen.findAllByTestId('quiz-go-on'))[2]);
  fireEvent.click(await screen.findByTestId('quiz-submit-yes'));
  fireEvent.click(await screen.findByTestId('quiz-review'));
  expect((await screen.findAllByTestId('quiz-go-on'))[0].textContent).toBe('Next');
});

it('can be left when the time is up and the hand-in fails', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  server.refuse('submitQuiz');
  open({ allowedDuration: 1 }, ANSWERING);
  await screen.findByRole('timer');
  await act(() => vi.advanceTimersByTimeAsync(61_000));
  await screen.findByTestId('quiz-submit-again');
  fireEvent.click(screen.getByTestId('activity-back'));
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
});

it('uses up only one attempt when the reply to the reset was lost', async () => {
  const question = vi.spyOn(AppAlert, 'show');
  const resets = () => server.lines().filter((line) => line.includes('/reset')).length;
  const settings = { passCriteria: 50, isPassNeeded: true, reattemptsAllowed: -1 };
  open(settings, SUBMITTED);
  const again = async () => {
    fireEvent.click(await screen.findByTestId('quiz-again'));
    act(() => question.mock.lastCall?.[0].onPositive?.());
  };
  await screen.findByTestId('quiz-again');
  server.answer('reset', () => Promise.reject(new TypeError('Failed to fetch')));
  await again();
  await vi.waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  server.answer('getQuizForParticipant', quizRecord(settings));
  await vi.waitFor(() =>
    expect(screen.getByTestId('quiz-again').getAttribute('aria-disabled')).not.toBe('true'),
  );
  await again();
  await screen.findByTestId('quiz-start');
  expect(resets()).toBe(1);
});

it('shows the pass from another device instead of resetting it', async () => {
  const question = vi.spyOn(AppAlert, 'show');
  const settings = { passCriteria: 50, isPassNeeded: true, reattemptsAllowed: -1 };
  open(settings, SUBMITTED, { isToComplete: true });
  fireEvent.click(await screen.findByTestId('quiz-again'));
  const questionAnswers = quizRecord().questionAnswers.map((one) => ({
    ...one,
    participantAnswerData: '{"answers":[2]}',
    isCorrect: true,
  }));
  const passed = quizRecord(settings, { participantStatus: SUBMITTED, questionAnswers });
  server.answer('getQuizForParticipant', passed);
  act(() => question.mock.lastCall?.[0].onPositive?.());
  await vi.waitFor(() => expect(screen.getByTestId('quiz-score').textContent).toBe('100%'));
  expect(server.lines().filter((line) => line.includes('/reset'))).toEqual([]);
  expect(calls.onResetQuiz).not.toHaveBeenCalled();
});

it('shows no failed reset to a learner who has left', async () => {
  const question = vi.spyOn(AppAlert, 'show');
  const answer = server.hold('reset');
  const { unmount } = open({ passCriteria: 50, isPassNeeded: true, reattemptsAllowed: -1 }, SUBMITTED);
  fireEvent.click(await screen.findByTestId('quiz-again'));
  act(() => question.mock.lastCall?.[0].onPositive?.());
  await vi.waitFor(() => expect(server.lines().join()).toContain('reset'));
  unmount();
  await answer(new Response('', { status: 500 }));
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it.each([
  [2, true],
  [0, false],
])(
  'offline, a quiz with %i more attempts says that it needs a connection: %s',
  async (reattemptsAllowed, isSaid) => {
    signIn();
    const { unmount } = open({ reattemptsAllowed }, SUBMITTED);
    await screen.findByTestId('quiz-score');
    unmount();
    session.setOnlineStatus(false);
    open();
    await (isSaid
      ? screen.findByText('This quiz needs an internet connection.')
      : screen.findByTestId('quiz-score'));
  },
);

it('says that a quiz does not open, and goes back', async () => {
  open();
  server.refuse('getQuizForParticipant');
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
});
