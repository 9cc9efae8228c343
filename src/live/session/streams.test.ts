import { expect, it } from 'vitest';
import { getStudentObject, noticeOf, settingsOf, streamNameOf } from './streams';

const stream = (name: string, more = {}) => ({
  streamId: name,
  name: `x ${name}~~anna~~Anna `,
  hasAudio: true,
  hasVideo: true,
  width: 640,
  height: 480,
  ...more,
});
const webcam = stream('Instructor~~WebCam');
const screen = stream('Instructor~~ScreenShare');
const learner = stream('Participant~~WebCam');
const learnersScreen = stream('Participant~~ScreenShare');
const circle = { width: 115, height: 115 };

it('shows the instructor’s picture again after a shared screen, and keeps it off if the learner has turned it off', () => {
  const of = (streams: any[], isVideoOff = false) =>
    settingsOf(streams, isVideoOff)[webcam.streamId] as { subscribeToVideo: boolean; style: object };
  expect(of([webcam, learner]).style).toEqual(circle);
  expect(of([webcam, screen]).style).toEqual({ width: 0, height: 0 });
  expect(of([webcam, learner], true)).toMatchObject({ subscribeToVideo: false, style: circle });
});

it('plays other learners’ sound, but not their cameras and screens', () => {
  const settings = settingsOf([learner, learnersScreen], false);
  expect(Object.values(settings)).toMatchObject([
    { subscribeToAudio: true, subscribeToVideo: false },
    { subscribeToAudio: false, subscribeToVideo: false },
  ]);
});

const silent = stream('Instructor~~WebCam', { hasAudio: false });
it.each([
  [[webcam], null],
  [[silent], 'instructorMutedAudio'],
  [[stream('Instructor~~WebCam', { hasVideo: false })], 'instructorMutedVideo'],
  [[stream('Instructor~~WebCam', { hasAudio: false, hasVideo: false })], 'instructorMutedBoth'],
  [[webcam, screen, learner], 'instructorSharingScreen'],
  [[silent, screen], 'instructorMutedAudio'],
  [[], null],
])('tells whether the instructor’s sound or picture is off', (streams, notice) => {
  expect(noticeOf(streams)).toBe(notice);
});

it('reads a learner’s name from the name of their stream', () => {
  const name = streamNameOf({ userName: 'anna', firstName: 'Anna', lastName: '' });
  expect(name).toBe('Participant~~WebCam~~anna~~Anna ');
  expect(getStudentObject(stream('', { name }))).toEqual({ userName: 'anna', displayName: 'Anna' });
});
