import { act, fireEvent, render, screen } from '@testing-library/react';
import { useImperativeHandle } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { activityPlayer } from '../../../test/activityPlayer';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import type { VideoHandle, VideoProps } from '../../platform/video';
import { holdInteractions } from '../../ui/interactions';
import { queryClient } from '../../ui/lists/queryClient';
import { PageInView } from '../../ui/useInView';
import { VideoActivityView } from './VideoActivityView';

const DURATION = 100;
/** Replaces the real player. The tests move its position. */
const film = vi.hoisted(() => ({
  position: 0,
  isPlaying: false,
  props: {} as VideoProps & { onInterrupted?: () => void },
}));
vi.mock('../../media/players/PlayerVideo', () => ({
  PlayerVideo(props: VideoProps & { isPlaying: boolean }) {
    film.props = props;
    film.isPlaying = props.isPlaying;
    useImperativeHandle(
      props.ref,
      () => ({ seek: (to: number) => void (film.position = to) }) as VideoHandle,
    );
    return null;
  },
}));

const server = fakeServer();
const { calls, props } = activityPlayer();

const question = (questionId: number, second: number) => ({
  questionId,
  questionObject: JSON.stringify({
    timeToProjectQuestion: second * 1000,
    questionObject: JSON.stringify({
      question: { itemText: `Question ${questionId}` },
      options: [{ itemText: 'Wrong' }, { itemText: 'Right' }],
      correctAnswer: 2,
    }),
  }),
});
function answerWith(details: object, visits: unknown[] = []) {
  const { KEY, IV } = AppHelper.EncryptionConstants;
  server.answer('getVideoActivityDetails/7/', {
    analyticsId: 1,
    convertedPagesInfo: [{ pageUrl: 'https://films.test/a.mp4' }],
    learnerUsageAnalytics: StorageHelper.getEncryptedValue(KEY, IV, JSON.stringify(visits)),
    ...details,
  });
}

let canWorkOffline: boolean;
beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(film, { position: 0, isPlaying: false });
  canWorkOffline = false;
  signInWith({}, { userName: 'mila', userId: 5, allowOffline: () => canWorkOffline });
  server.answer('updateAnalytics', {});
  server.answer('submitInteractiveVideoResponse', {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  queryClient.clear();
});

const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
const load = () => act(() => film.props.onLoad?.({ duration: DURATION, width: 16, height: 9 }));
const show = (isInView: boolean) => (
  <PageInView value={isInView}>
    <VideoActivityView {...props()} />
  </PageInView>
);
async function openFilm() {
  render(<VideoActivityView {...props()} />);
  await pass(1);
  load();
  arrive();
}
const arrive = () => act(() => film.props.onSeeked?.());
async function watch(seconds: number) {
  for (let time = 0; time < seconds && film.isPlaying; time += 0.5) {
    await pass(0.5);
    film.position += 0.5;
    const report = { currentTime: film.position, duration: DURATION, bufferedTime: DURATION };
    act(() => film.props.onProgress?.(report));
  }
}
const press = (id: string) => fireEvent.click(screen.getByTestId(id));
function answer(text: string) {
  fireEvent.click(screen.getByText(text));
  press('quiz-go-on');
}
const canComplete = () => screen.getByTestId('activity-next').getAttribute('aria-disabled') !== 'true';
const answersSent = () =>
  server.sent
    .filter(({ path }) => path.includes('submitInteractiveVideoResponse'))
    .map(({ body }) => [body.questionId, JSON.parse(body.userResponseMetadata)]);

it('continues where the last visit ended, and can be completed once 95 per cent were watched', async () => {
  answerWith({}, ['{broken', '[{"start":0,"end":80000}]']);
  await openFilm();
  expect([film.position, film.isPlaying]).toEqual([80, true]);
  await watch(14);
  expect(canComplete()).toBe(false);
  await watch(1);
  expect(canComplete()).toBe(true);
  press('activity-next');
  await pass(1);
  expect(calls.onUpdateActivityConsumed).toHaveBeenCalledTimes(1);
  expect(calls.onNext).toHaveBeenCalledTimes(1);
  const { metaData } = server.bodyOf('updateAnalytics');
  expect(JSON.parse(metaData).at(-1)).toEqual({ start: 80_000, end: 95_000 });
});

it('asks its last question again once the learner is back from a notification', async () => {
  answerWith({ interactiveQuestions: [question(1, DURATION)] });
  const { rerender } = render(show(true));
  await pass(1);
  load();
  act(() => film.props.onEnd?.());
  screen.getByText('Question 1');
  act(() => void AppEvents.fire('screen:makeRoom'));
  rerender(show(false));
  await pass(1);
  expect(screen.queryByText('Question 1')).toBeNull();
  rerender(show(true));
  await pass(1);
  screen.getByText('Question 1');
  // The question also comes back after a link that opens nothing.
  act(() => void AppEvents.fire('screen:makeRoom'));
  await pass(0.5);
  expect(screen.queryByText('Question 1')).toBeNull();
  await pass(1);
  screen.getByText('Question 1');
  // It also comes back after a notification that is read in a box.
  act(() => void AppEvents.fire('screen:makeRoom'));
  const closeNotification = holdInteractions();
  await pass(5);
  expect(screen.queryByText('Question 1')).toBeNull();
  closeNotification();
  await pass(1.5);
  screen.getByText('Question 1');
});

it.each([
  ['another screen', (show: (isInView: boolean) => void) => show(false)],
  ['unplugged headphones or another sound', () => film.props.onInterrupted?.()],
])('shows its controls once %s has paused it', async (_, pause) => {
  answerWith({});
  const { rerender } = render(show(true));
  await pass(1);
  load();
  await watch(5);
  const label = () => screen.getByTestId('video-area').getAttribute('aria-label');
  expect(label()).toBe('Show controls');
  act(() => pause((isInView) => rerender(show(isInView))));
  await pass(10);
  rerender(show(true));
  await pass(10);
  expect([label(), film.isPlaying]).toEqual(['Hide controls', false]);
  press('video-play');
  await watch(5);
  expect(label()).toBe('Show controls');
});

it('neither plays nor counts time if it loads behind another screen, and waits for a press then', async () => {
  answerWith({}, ['[{"start":0,"end":80000}]']);
  const { rerender } = render(show(false));
  await pass(1);
  load();
  arrive();
  await pass(30);
  rerender(show(true));
  expect([film.position, film.isPlaying]).toEqual([80, false]);
  press('activity-back');
  await pass(1);
  expect(server.bodyOf('updateAnalytics').actualTimeSpent).toBe(0);
});

it.each([
  ['ios', 20],
  ['android', 19.5],
])('stops for a question on %s until it is answered correctly', async (platform, cue) => {
  vi.spyOn(PlatformHelper, 'isAndroid').mockReturnValue(platform === 'android');
  answerWith({ interactiveQuestions: [question(1, 10), question(2, 20)], userAnsweredQuestionIds: [1] });
  await openFilm();
  await watch(60);
  expect([film.position, film.isPlaying]).toEqual([cue, false]);

  answer('Wrong');
  press('video-rewatch');
  arrive();
  expect(film.position).toBeCloseTo(10);
  await watch(60);
  answer('Right');
  expect(answersSent()).toEqual([
    [
      2,
      [
        { answer: 1, isCorrect: false, isRewatched: false },
        { answer: 2, isCorrect: true, isRewatched: true },
      ],
    ],
  ]);
  await pass(4);
  await watch(5);
  expect(film.position).toBeGreaterThan(24);
});

it('asks the questions that were skipped, and explains that once', async () => {
  answerWith({ interactiveQuestions: [question(1, 10), question(2, 99.9)] });
  await openFilm();
  const jump = () => fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  await watch(8);
  jump();
  expect([film.position, film.isPlaying]).toEqual([8, false]);
  press('video-info-done');
  await pass(1);
  jump();
  arrive();
  expect([film.position, film.isPlaying]).toEqual([13, true]);
  await watch(1);
  answer('Right');
  await pass(4);
  act(() => film.props.onEnd?.());
  expect(screen.getByText('Question 2')).toBeTruthy();
});

it('sends an answer again that did not arrive, before the learner leaves', async () => {
  answerWith({ interactiveQuestions: [question(1, 1)] });
  const recover = server.refuse('submitInteractiveVideoResponse');
  await openFilm();
  await watch(2);
  answer('Right');
  await pass(4);
  recover();
  press('activity-back');
  await pass(1);
  expect(answersSent().map(([id]) => id)).toEqual([1, 1]);
});

it('isn’t held up by an answer that the server refuses, and doesn’t store it for later', async () => {
  const queue = vi.spyOn(OfflineHelper, 'persistSyncData').mockResolvedValue(true);
  answerWith({ interactiveQuestions: [question(1, 1), question(2, 5)] });
  server.refuse('submitInteractiveVideoResponse', 400);
  await openFilm();
  await watch(2);
  answer('Right');
  await pass(4);
  canWorkOffline = true;
  await watch(5);
  answer('Right');
  await pass(4);
  expect(answersSent().map(([id]) => id)).toEqual([1, 2]);
  expect(queue).not.toHaveBeenCalled();
});

it('stores an answer for later if the learner may work offline', async () => {
  canWorkOffline = true;
  const queue = vi.spyOn(OfflineHelper, 'persistSyncData').mockResolvedValue(true);
  answerWith({ interactiveQuestions: [question(1, 1)] });
  await openFilm();
  await watch(2);
  server.refuse('submitInteractiveVideoResponse', 503);
  answer('Right');
  await pass(1);
  expect(queue).toHaveBeenCalledTimes(1);
  expect(JSON.parse(queue.mock.calls[0][0].dataToSave!)).toMatchObject({ questionId: 1, correctOption: 2 });
});

it('on a silent line, stores the answers that wait behind the first one with it', async () => {
  canWorkOffline = true;
  const queue = vi.spyOn(OfflineHelper, 'persistSyncData').mockResolvedValue(true);
  answerWith({ interactiveQuestions: [question(1, 1), question(2, 5), question(3, 9)] });
  const fail = server.hold('submitInteractiveVideoResponse');
  await openFilm();
  for (const _ of [1, 2, 3]) {
    await watch(5);
    answer('Right');
    await pass(4);
  }
  await act(() => fail(new Response('', { status: 504 })));
  await pass(1);
  expect(answersSent().map(([id]) => id)).toEqual([1]);
  expect(queue.mock.calls.map(([{ dataToSave }]) => JSON.parse(dataToSave!).questionId)).toEqual([1, 2, 3]);
});

it('continues from its copy when the connection is lost, and without one tries the same address again', async () => {
  canWorkOffline = true;
  answerWith({ originalUrl: 'https://films.test/5/a.mp4' });
  await openFilm();
  const source = () => (film.props as unknown as { url: string }).url;
  const tryAgain = async () => {
    act(() => film.props.onError?.({ message: 'gone' }));
    press('video-play');
    await pass(1);
    return source();
  };
  AppHelper.setOnlineStatus(false);
  expect(await tryAgain()).toBe('https://films.test/a.mp4');
  vi.spyOn(AppHelper, 'getOfflineVideoUrl').mockResolvedValue('file:///5/a.mp4');
  expect(await tryAgain()).toBe('file:///5/a.mp4');
  AppHelper.setOnlineStatus(true);
});

it('continues after an error at the position where it stopped', async () => {
  answerWith({});
  await openFilm();
  await watch(30);
  act(() => film.props.onError?.({ message: 'gone' }));
  film.position = 0;
  press('video-play');
  load();
  arrive();
  expect([film.position, film.isPlaying]).toEqual([30, true]);
});
