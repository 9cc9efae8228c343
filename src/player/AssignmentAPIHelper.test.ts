import { expect, test } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AssignmentAPIHelper as api } from './AssignmentAPIHelper';

const server = fakeServer({ modularMonolithApiUrl: 'https://api.test/modular/' });

test('special characters in a search reach the server unchanged', async () => {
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

test('tells whether answers wait for an evaluation, and rejects when the server does not say', async () => {
  server.answer('checkexistence', false);
  expect(await api.getPendingFeedbacksCount()).toBe(false);
  server.answer('checkexistence', '');
  await expect(api.getPendingFeedbacksCount()).rejects.toBe(false);
  server.refuse('checkexistence');
  await expect(api.getPendingFeedbacksCount()).rejects.toBe(false);
});

test('an empty reply is a failure when loading, and a success when saving', async () => {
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
