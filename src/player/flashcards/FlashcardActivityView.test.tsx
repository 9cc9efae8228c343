import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { activityPlayer } from '../../../test/activityPlayer';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { type Clip, openClip } from '../../media/players/openClip';
import { queryClient } from '../../ui/lists/queryClient';
import { PageInView } from '../../ui/useInView';
import { FlashcardActivityView } from './FlashcardActivityView';

vi.mock('../../media/players/openClip', () => ({ openClip: vi.fn() }));

const server = fakeServer();
const { calls, props } = activityPlayer();
const HEIGHT = 800;

const text = (htmlContent: string, more = {}) => ({ itemType: 1, itemContent: { htmlContent, ...more } });
const option = (group: string) => ({
  ...text(group, { type: 'option', group }),
  pageItemId: group.charCodeAt(0),
});
const question = (questionConfig: object, questionResponse?: object) => ({
  pageId: 2,
  pageSequence: 2,
  pageItems: [option('a'), option('b')],
  pageMetaData: {
    isQuizTemplate: true,
    questionId: 22,
    questionConfig: { correctOption: 'b', score: 5, negativeScore: -2, ...questionConfig },
    questionResponse,
  },
});

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  signInWith({}, { userName: 'mila', allowOffline: () => false, clientSegment: 'Corporate' });
  vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(HEIGHT);
  window.dispatchEvent(new Event('resize'));
  server.answer('updateAnalytics', {});
  server.answer('saveQuestionResponse', { status: true });
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
});

async function open(...questions: object[]) {
  server.answer('getFlashCardActivity/7/false?isHostedModule=false&moduleId=4', {
    activityId: 7,
    analyticsId: 1,
    flashcardPages: [{ pageId: 1, pageSequence: 1, pageItems: [text('Look')] }, ...questions],
  });
  const deck = <FlashcardActivityView {...props({ activityType: 12 })} />;
  const { rerender } = render(<PageInView value>{deck}</PageInView>);
  await screen.findByText('Look');
  await pass(1200);
  return async (isInView: boolean) => {
    rerender(<PageInView value={isInView}>{deck}</PageInView>);
    await pass(500);
  };
}
const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));

/** Happy DOM doesn't scroll by itself, so this sets the offset and fires the event. */
async function turnTo(card: number) {
  const scroller = screen.getByTestId('carousel-scroller');
  scroller.scrollTop = card * (HEIGHT - 10);
  fireEvent.scroll(scroller);
  await pass(1200);
}
async function answer(letter: string) {
  fireEvent.click(screen.getByTestId(`flashcard-option-${letter}`));
  fireEvent.click(screen.getByTestId('flashcard-submit'));
  await pass(100);
}
const sentAnswer = () => server.bodyOf('saveQuestionResponse/22');

it('stops a card’s sound behind another screen', async () => {
  const sound = { play: vi.fn(), pause: vi.fn(), subscribe: () => () => {} };
  vi.mocked(openClip).mockResolvedValue({ sound, close: vi.fn() } as unknown as Clip);
  const audio = { itemType: 4, itemContent: {}, consumableMediaResourceUrl: 'https://a.test/wind.mp3' };
  const show = await open({ pageId: 2, pageSequence: 2, pageItems: [audio] });
  await turnTo(1);
  expect(sound.play).toHaveBeenCalledTimes(1);
  sound.pause.mockClear();
  await show(false);
  await show(true);
  expect([sound.play.mock.calls.length, sound.pause.mock.calls.length]).toEqual([1, 1]);
});

it('is complete once every card was seen and the question answered', async () => {
  await open(question({}));
  await turnTo(1);
  await answer('B');
  expect(sentAnswer()).toMatchObject({ answerState: 2, isCorrect: true, score: 5, answer: '["b"]' });
  // The time on the first card must not count as time for the question.
  expect(sentAnswer().timeSpent).toBeLessThan(1500);
  await pass(4000);
  await turnTo(2);
  fireEvent.click(screen.getByTestId('activity-next'));
  await vi.waitFor(() => expect(calls.onNext).toHaveBeenCalledTimes(1));
  expect(calls.onUpdateActivityConsumed).toHaveBeenCalledWith(7, 7, 7);
  const [first, second] = JSON.parse(server.bodyOf('updateAnalytics').metaData);
  expect(Math.min(first, second)).toBeGreaterThan(1000);
});

it.each([500, 200])('keeps the choice when an answer is refused with %i', async (status) => {
  await open(question({}));
  await turnTo(1);
  const takeBack = server.refuse('saveQuestionResponse', status, { status: false });
  await answer('B');
  expect(server.showSnackbar).toHaveBeenCalledTimes(2);
  takeBack();
  fireEvent.click(screen.getByTestId('flashcard-submit'));
  await screen.findByText('That’s right!');
});

it('counts an answer as wrong when its time runs out, whatever was chosen', async () => {
  await open(question({ duration: 5 }));
  await turnTo(1);
  fireEvent.click(screen.getByTestId('flashcard-option-B'));
  await pass(6000);
  expect(sentAnswer()).toMatchObject({ answerState: 3, isCorrect: false, score: -2, answer: '' });
  screen.getByText('Time’s up');
});

it('offers another attempt while it is in front; without it, the last answer stays', async () => {
  const show = await open(question({ reattemptCount: 2 }));
  await turnTo(1);
  await answer('A');
  await show(false);
  expect(screen.queryByRole('button', { name: 'Yes' })).toBeNull();
  await show(true);
  fireEvent.click(screen.getByRole('button', { name: 'Yes' }));
  await pass(500);
  await answer('A');
  expect(sentAnswer()).toMatchObject({ isCorrect: false, pastAttemptsCount: 1 });
  fireEvent.click(screen.getByRole('button', { name: 'No' }));
  await pass(500);
  expect(sentAnswer()).toMatchObject({ answerState: 2, answer: '["a"]', pastAttemptsCount: 2 });
});
