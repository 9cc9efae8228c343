import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { createRef, useEffect, useImperativeHandle } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppEvents } from '../../../core/events/AppEvents';
import { provideNotices } from '../../../core/notices';
import type { CameraProps } from '../../../media/camera/Camera';
import { appState } from '../../../platform/appState';
import { files } from '../../../platform/files';
import { RouteNames } from '../../../shell/RouteNames';
import type { LearnerCameraHandle } from '../QuizAttempt';
import { QuizParticipantApi } from '../QuizParticipantApi';
import { warningOf } from './faceValidationMessages';
import { LearnerCameraView } from './LearnerCameraView';
import { QuizProctoring } from './QuizProctoring';

vi.mock('../../../media/camera/Camera', () => ({
  Camera({ cameraRef, onCameraReady }: CameraProps) {
    useImperativeHandle(cameraRef, () => ({
      takePictureAsync: async () => ({ uri: 'blob:1', width: 1, height: 1 }),
    }));
    // biome-ignore lint/correctness/useExhaustiveDependencies: a camera is ready once
    useEffect(() => onCameraReady?.(), []);
    return null;
  },
}));

const handle = createRef<LearnerCameraHandle>();
const onTerminate = vi.fn();
let changeAppState: (state: string) => void;

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.spyOn(QuizParticipantApi, 'validateFace').mockResolvedValue({ response_dict: { faceMatched: true } });
  vi.spyOn(files, 'delete').mockResolvedValue();
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    changeAppState = listener;
    return () => undefined;
  });
  render(
    <LearnerCameraView
      ref={handle}
      quizId={5}
      onCameraPermissionUnavailable={vi.fn()}
      onTerminate={onTerminate}
    />,
  );
});
afterEach(() => vi.useRealTimers());

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const pictures = () => vi.mocked(QuizParticipantApi.validateFace).mock.calls.length;

it.each([
  [{ faceMatched: true }, null],
  [{}, null],
  [undefined, null],
  [{ book: true }, 'Warning: Please put your books away | We can’t recognize your face'],
  [{ faceMatched: true, multiplePerson: true }, 'Warning: More than one person is in view'],
])('a check that finds %j says %j', (result, text) => expect(warningOf(result)).toBe(text));

it('takes a picture every five seconds, also after a check that failed, and keeps none', async () => {
  await pass(0);
  expect(pictures()).toBe(1);
  vi.mocked(QuizParticipantApi.validateFace).mockRejectedValueOnce(new Error('no network'));
  await pass(5000);
  await pass(5000);
  expect(pictures()).toBe(3);
  expect(vi.mocked(files.delete).mock.calls).toEqual([['blob:1'], ['blob:1'], ['blob:1']]);
});

it.each([
  ['10 s', 10_000, 0],
  ['more than 10 s', 10_001, 1],
])('after %s away, the camera goes on; quizzes ended: %#', async (_, absence, ends) => {
  await pass(0);
  act(() => changeAppState('background'));
  await pass(absence);
  expect([pictures(), screen.queryByTestId('quiz-camera')]).toEqual([1, null]);
  act(() => changeAppState('active'));
  await pass(0);
  expect([pictures(), onTerminate.mock.calls.length]).toEqual([2, ends]);
});

it('the camera stays off while the quiz is handed in, and comes back if that fails', async () => {
  await pass(0);
  act(() => handle.current!.stopCapturing(true));
  act(() => changeAppState('background'));
  await pass(60_000);
  act(() => changeAppState('active'));
  await pass(0);
  expect([pictures(), onTerminate.mock.calls.length]).toEqual([1, 0]);
  act(() => handle.current!.startCapturing());
  await pass(0);
  expect(pictures()).toBe(2);
});

it('warns no more once the quiz is over, though a check was still under way', async () => {
  const showSnackbar = vi.fn();
  provideNotices({ showAlert: vi.fn(), showSnackbar });
  let answer = (_: object) => {};
  vi.mocked(QuizParticipantApi.validateFace).mockImplementation(
    () => new Promise((resolve) => void (answer = resolve as typeof answer)),
  );
  await pass(5000);
  cleanup();
  answer({ response_dict: { book: true } });
  await pass(0);
  expect(showSnackbar).not.toHaveBeenCalled();
  provideNotices(null);
});

it('says again that the quiz has ended after a followed notification has closed the message', async () => {
  render(<QuizProctoring cameraRef={createRef()} quizId={5} boxes={[]} onLeave={vi.fn()} />);
  const isShown = () => screen.queryByTestId('quiz-terminated-close') !== null;
  await pass(0);
  act(() => changeAppState('background'));
  await pass(10_001);
  act(() => changeAppState('active'));
  await pass(0);
  expect(isShown()).toBe(true);
  act(() => void AppEvents.fire('screen:makeRoom'));
  await pass(1000);
  expect(isShown()).toBe(false);
  act(() => void AppEvents.fire('notice:followed', RouteNames.REVAMP_ACTIVITY_VIEW));
  await pass(0);
  expect(isShown()).toBe(true);
  // Not again while the quiz is being left.
  fireEvent.click(screen.getByTestId('quiz-terminated-close'));
  await pass(2000);
  expect(isShown()).toBe(false);
});
