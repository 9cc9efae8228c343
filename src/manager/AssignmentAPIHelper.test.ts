import { expect, test } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AssignmentAPIHelper as api } from './AssignmentAPIHelper';

const server = fakeServer({ modularMonolithApiUrl: 'https://api.test/modular/' });

test('a search reaches the server whole', async () => {
  server.answer('', { totalCount: 0 });
  const searchText = 'a&b #1';
  await api.getAssignmentFeedbacks({ isHistory: true, searchText, offset: 10 });
  await api.getDetailedAssignmentFeedback({ assessmentId: 5, isByUser: true, searchText });
  await api.getAssignmentScoreSheet({ assessmentId: 5, searchText });
  const asked = server.sent.map(({ url }) => Object.fromEntries(new URL(url).searchParams));
  const page = { searchText, offset: '0', fetchCount: '10', fetchTotal: 'true', orderBy: '' };
  expect(asked).toEqual([
    { ...page, isHistoryData: 'true', offset: '10', orderByType: 'asc' },
    { ...page, assignmentId: '5', byUser: 'true', orderByType: 'asc' },
    { ...page, assignmentId: '5', orderByType: '' },
  ]);
});

test('whether anything waits: nothing, no answer, a refusal', async () => {
  server.answer('checkexistence', false);
  expect(await api.getPendingFeedbacksCount()).toBe(false);
  server.answer('checkexistence', '');
  await expect(api.getPendingFeedbacksCount()).rejects.toBe(false);
  server.refuse('checkexistence');
  await expect(api.getPendingFeedbacksCount()).rejects.toBe(false);
});

test('an empty answer is a failure where something was asked for, and a success where something was sent', async () => {
  signInWith({}, { userId: 7 });
  server.answer('', '');
  await expect(api.getAssignmentFeedbacks()).rejects.toThrow();
  await expect(api.saveParticipantAssignmentResponse({ assignmentId: 5 })).resolves.toBe('');
  await expect(api.resetAssignmentForReattempt(5)).resolves.toBeNull();
  expect(server.lines().slice(1)).toEqual([
    'POST api/assignment/saveParticipantAssignmentResponse',
    'POST api/assignment/5/reset',
  ]);
});
