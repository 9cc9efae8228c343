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

it('gives the instructor’s picture back its place after a shared screen, and keeps it off for who wants that', () => {
  const of = (streams: any[], isVideoOff = false) =>
    settingsOf(streams, isVideoOff)[webcam.streamId] as { subscribeToVideo: boolean; style: object };
  expect(of([webcam, learner]).style).toEqual(circle);
  expect(of([webcam, screen]).style).toEqual({ width: 0, height: 0 });
  expect(of([webcam, learner], true)).toMatchObject({ subscribeToVideo: false, style: circle });
});

it('hears other learners without seeing them, and takes nothing of their screens', () => {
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
])('says how the instructor is heard and seen', (streams, notice) => {
  expect(noticeOf(streams)).toBe(notice);
});

it('reads a learner’s name from the stream that another one publishes', () => {
  const name = streamNameOf({ userName: 'anna', firstName: 'Anna', lastName: '' });
  expect(name).toBe('Participant~~WebCam~~anna~~Anna ');
  expect(getStudentObject(stream('', { name }))).toEqual({ userName: 'anna', displayName: 'Anna' });
});
