import { expect, it } from 'vitest';
import { QuizViewMode } from './QuizViewMode';
import { readQuiz } from './readQuiz';
import { chooseRecord, type ResumeRecord, readOwnRecord } from './resumeRecord';
import { quizRecord } from './testQuiz';

const { NOT_STARTED, ANSWERING, SUBMITTED } = QuizViewMode;
const copy = (TimeLeftToComplete: number, savedOn?: number): ResumeRecord => ({
  TimeLeftToComplete,
  savedOn,
  currentQuestionToView: 1,
  responseQuestionList: [],
});
const local = copy(120);

it.each([
  ['with less time left', { local, server: copy(150) }, 'local'],
  ['with less time left', { local, server: copy(90) }, 'server'],
  ['written later, of another attempt too', { local: copy(50, 1), server: copy(600, 2) }, 'server'],
  ['written later, without a clock', { local: copy(0, 3), server: copy(0, 2) }, 'local'],
  [
    'with less time left, last answered at the same time',
    { local: copy(50, 2), server: copy(60, 2) },
    'local',
  ],
  ['there is while answering', { local, server: null }, 'local'],
  [
    'there is without a connection',
    { local, server: null, status: NOT_STARTED, isDeviceAhead: true },
    'local',
  ],
  ['of the next attempt', { local, server: null, status: NOT_STARTED }, null],
  ['that was submitted', { local, server: copy(150), status: SUBMITTED }, 'server'],
])('goes on from the copy %s', (_, copies, expected) => {
  const options = { status: ANSWERING, isDeviceAhead: false, ...copies };
  expect(chooseRecord(options)).toBe(expected && options[expected as 'local' | 'server']);
});

it.each([
  [{ local: copy(60, 1), server: copy(240, 2) }, 60],
  [{ local: copy(240, 2), server: copy(60, 1) }, 60],
  [{ local: copy(60, 1), server: copy(30, 2) }, 30],
])('gives back no time that has run down on one of two devices, %j', ({ local: own, server }, left) => {
  const copies = { local: { ...own, attemptCount: 0 }, server, status: ANSWERING, isDeviceAhead: false };
  expect(chooseRecord(copies)?.TimeLeftToComplete).toBe(left);
});

it('keeps another device’s answer, though a page was turned since beside one whose time is unknown', () => {
  const withAnswer = (savedOn: number, option: number, answeredOn?: number) => ({
    ...copy(60, savedOn),
    attemptCount: 0,
    responseQuestionList: [{ questionNumber: 1, participantAnswers: [option], answeredOn }],
  });
  const own = readOwnRecord(JSON.stringify(withAnswer(2, 1)), 0);
  const copies = { local: own, server: withAnswer(3, 2, 1), status: ANSWERING, isDeviceAhead: false };
  expect(chooseRecord(copies)?.responseQuestionList[0].participantAnswers).toEqual([2]);
});

it.each([
  ['has all answers, but more time left', [1, 2], [1, 2], false],
  ['still shows an answer that the last save from here has overwritten', [1, 2], [1], true],
])('knows whether the server lacks answers when it %s', (_, shown, saved, isFromDevice) => {
  const record = (savedOn: number, answered: number[], timeLeft: number) =>
    JSON.stringify({
      ...copy(timeLeft, savedOn),
      attemptCount: 0,
      responseQuestionList: answered.map((questionNumber) => ({
        questionNumber,
        participantAnswers: [1],
        answeredOn: 1,
      })),
    });
  const reply = quizRecord({}, { participantStatus: ANSWERING, metaData: record(2, shown, 90) });
  const own = { saves: [record(3, saved, 80)], attempt: record(3, saved, 70), isDeviceAhead: false };
  expect(readQuiz(reply, own).isFromDevice).toBe(isFromDevice);
});
