import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { activityPlayer } from '../../../test/activityPlayer';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { RouteNames } from '../../shell/RouteNames';
import { Quiz } from './Quiz';
import { testQuiz } from './testQuiz';

vi.mock('../../platform/audio', () => ({ loadSound: () => Promise.reject(new Error('silent')) }));

const server = fakeServer({ modularQuizMicroServiceAPIUrl: 'https://quiz.test/' });
const player = activityPlayer();

beforeEach(() => {
  signInWith({}, { userId: 5, allowOffline: () => false });
  server.answer('getActivityById', { metaInformation: '{"quizId":"a"}', analyticsId: 3 });
  server.answer('updateAnalytics', { status: true });
  server.answer('quiz.test/quiz-learners/', { isSuccess: true });
  server.answer('available-languages', ['en']);
  server.answer('processing-status', {});
  server.answer('instruction', { totalQuestion: 3, customInstruction: null });
  server.answer('start-quiz', {
    quizData: testQuiz(),
    learnerState: { questionId: 'q1', participantRoomId: 'room' },
  });
});

const press = async (testID: string) => fireEvent.click(await screen.findByTestId(testID));

it('can be opened again after a failure, and started again after another', async () => {
  const mend = server.refuse('processing-status');
  render(<Quiz {...player.props()} />);
  await screen.findByTestId('themed-quiz-retry');
  mend();
  await press('themed-quiz-retry');
  const mendStart = server.refuse('start-quiz');
  await press('themed-quiz-start');
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalled());
  mendStart();
  await press('themed-quiz-start');
  await screen.findByText('Question 1');
});

it('saves the open choice when the learner leaves, and reports a result once the server has the completion', async () => {
  const told = vi.fn(() => expect(player.calls.onBack).not.toHaveBeenCalled());
  AppEvents.bind('refreshAfterQuizV2Complete', told);
  const { unmount } = render(<Quiz {...player.props()} />);
  await press('themed-quiz-start');
  fireEvent.click((await screen.findAllByTestId('themed-quiz-option-2'))[0]);
  await press('touchable-1706681016586');
  await waitFor(() => expect(player.calls.onBack).toHaveBeenCalledOnce());
  expect(server.sent.find(({ body }) => body?.questionId === 'q1')?.body.chosenAnswerIds).toEqual([2]);
  expect(told).not.toHaveBeenCalled();
  expect(player.calls.onUpdateActivityConsumed).not.toHaveBeenCalled();
  unmount();

  player.calls.onBack.mockReset();
  const lastQuizResult = { summaryResult: [{ isMainScoreRate: true }], quizData: testQuiz() };
  server.answer('processing-status', { lastQuizResult });
  const save = server.hold('updateAnalytics');
  // The quiz is handed in, but the server may not know yet that the activity is completed.
  render(<Quiz {...player.props({ isToComplete: true })} />);
  await press('themed-quiz-leave');
  await waitFor(() => expect(server.lines().at(-1)).toContain('updateAnalytics'));
  expect(atob(server.sent.at(-1)!.headers.authToken)).toBe('true');
  expect(told).not.toHaveBeenCalled();
  expect(player.calls.onUpdateActivityConsumed).not.toHaveBeenCalled();
  await save({ status: true });
  await waitFor(() => expect(player.calls.onBack).toHaveBeenCalledOnce());
  expect(player.calls.onUpdateActivityConsumed).toHaveBeenCalledWith(7, 7, 7);
  expect(told).toHaveBeenCalledOnce();
});

it.each([
  ['closes by itself', 3],
  ['is left without a tracker', 0],
])('saves the open choice once a silent line returns, if the quiz %s', async (_, analyticsId) => {
  server.answer('getActivityById', { metaInformation: '{"quizId":"a"}', analyticsId });
  const { unmount } = render(<Quiz {...player.props()} />);
  await press('themed-quiz-start');
  fireEvent.click((await screen.findAllByTestId('themed-quiz-option-2'))[0]);
  vi.useFakeTimers();
  const mend = server.answer('quiz.test/quiz-learners/', () => {
    return new Promise((_, reject) => setTimeout(() => reject(new TypeError('Aborted')), 60_000));
  });
  if (analyticsId === 0) fireEvent.click(screen.getByTestId('touchable-1706681016586'));
  unmount();
  await vi.advanceTimersByTimeAsync(1000);
  mend();
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  expect(server.sent.filter(({ body }) => body?.questionId === 'q1')).toHaveLength(2);
});

it('reports a result that comes without attempts, also when it is left from the review', async () => {
  const told = vi.fn();
  AppEvents.bind('refreshAfterQuizV2Complete', told);
  const lastQuizResult = { visibilityOfReviewButton: true, quizData: testQuiz() };
  server.answer('processing-status', { lastQuizResult });
  for (const steps of [['themed-quiz-leave'], ['themed-quiz-further', 'touchable-1706681016586']]) {
    player.calls.onBack.mockReset();
    const { unmount } = render(<Quiz {...player.props()} />);
    for (const step of steps) await press(step);
    await waitFor(() => expect(player.calls.onBack).toHaveBeenCalledOnce());
    unmount();
  }
  expect(told).toHaveBeenCalledTimes(2);
});

it('warns of an attempt on another device again after a followed notification has closed the warning', async () => {
  server.answer('processing-status', { isProcessing: true });
  render(<Quiz {...player.props()} />);
  const { anotherDeviceProgressWarning } = CurrentLanguage.Language.quizRevamp.alert;
  await screen.findByText(anotherDeviceProgressWarning);
  act(() => void AppEvents.fire('screen:makeRoom'));
  await waitFor(() => expect(screen.queryByText(anotherDeviceProgressWarning)).toBeNull());
  act(() => void AppEvents.fire('notice:followed', RouteNames.REVAMP_ACTIVITY_VIEW));
  await screen.findByText(anotherDeviceProgressWarning);
});

it('keeps a pasted black answer readable when it is chosen', async () => {
  const quizData = testQuiz();
  quizData.sections![0].questions![0].answers[0].text = '<span style="color: rgb(0, 0, 0)">Pasted</span>';
  server.answer('start-quiz', { quizData, learnerState: { questionId: 'q1', participantRoomId: 'room' } });
  render(<Quiz {...player.props()} />);
  await press('themed-quiz-start');
  const answer = await screen.findByText('Pasted');
  const color = () => ColorHelper(getComputedStyle(answer).color).hex();
  expect(color()).toBe('#000000');
  fireEvent.click(answer);
  await waitFor(() => expect(color()).toBe('#ffffff'));
});
