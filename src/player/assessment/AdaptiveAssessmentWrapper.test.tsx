import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { session } from '../../core/session/session';
import { AdaptiveAssessmentWrapper } from './AdaptiveAssessmentWrapper';
import type { AssessmentOutcome } from './records';

vi.mock('../../platform/audio', () => ({ loadSound: () => Promise.reject(new Error('silent')) }));

const server = fakeServer({ lxpSkillServiceAPIUrl: 'https://skills.test/' });
let stack = fakeStack('HomeView', 'AdaptiveAssessment');

beforeEach(() => {
  stack = fakeStack('HomeView', 'AdaptiveAssessment');
  signInWith({}, { dbPointer: 'Nordwind', userId: 5 });
  server.answer('v2/sessions', { id: 's', firstQuestion: question(1) });
});

const question = (id: number) => ({
  id,
  proficiency: 3,
  questionText: { text: `Question ${id}` },
  answerTexts: [{ text: 'One' }, { text: 'Two' }],
});

function open(completeSkillAssessment = async (_: AssessmentOutcome, onDone: () => void) => onDone()) {
  const params = { skillData: { skillId: 14, skillName: 'Blades' }, completeSkillAssessment };
  render(<AdaptiveAssessmentWrapper navigation={stack.navigation} route={{ params } as any} />);
  fireEvent.click(screen.getByTestId('assessment-begin'));
  fireEvent.click(screen.getByTestId('assessment-ready'));
}

const press = async (testID: string) => fireEvent.click(await screen.findByTestId(testID));

it('goes on after each failure, and ends its session once', async () => {
  const complete = vi.fn(async (_: AssessmentOutcome, onDone: () => void) => onDone());
  complete.mockRejectedValueOnce(new Error('not recorded'));
  open(complete);
  await press('assessment-option-2');
  await press('assessment-option-1');
  const mend = server.refuse('submit-answer', 400, { message: 'Too fast' });
  await press('assessment-submit');
  await waitFor(() => expect(server.showSnackbar.mock.lastCall?.[0].text).toBe('Too fast'));
  mend();
  server.answer('submit-answer', { wasPreviousAnswerCorrect: false });
  await press('assessment-submit');
  await waitFor(() =>
    expect(server.lines().filter((line) => line.includes('submit-answer'))).toHaveLength(2),
  );
  expect(server.bodyOf('submit-answer').chosenAnswerNumbers).toEqual([2, 1]);

  // The engine sends no next question, so the rocket ends the assessment.
  server.answer('end-session', {});
  server.answer('completion-metrics', { proficiencyLevel: 2, levelData: [0, 1, 2, 3] });
  const failure = await screen.findByTestId('assessment-failure');
  fireEvent.click(failure.querySelector('[role=button]')!);
  expect((await screen.findByTestId('assessment-level')).textContent).toContain('Emerging');
  expect(complete.mock.lastCall?.[0]).toEqual({ assessmentResult: { score: 30, currentProficiency: 2 } });
  expect(server.lines().filter((line) => line.includes('end-session'))).toHaveLength(1);
});

it('shows the result though the reply to the end was lost and the engine refuses a second end', async () => {
  server.answer('submit-answer', { wasPreviousAnswerCorrect: false });
  server.answer('end-session', () => Promise.reject(new TypeError('The connection was cut')));
  server.answer('completion-metrics', { proficiencyLevel: 2, levelData: [0, 1, 2, 3] });
  const complete = vi.fn(async (_: AssessmentOutcome, onDone: () => void) => onDone());
  open(complete);
  await press('assessment-option-1');
  await press('assessment-submit');
  const failure = await screen.findByTestId('assessment-failure');
  server.refuse('end-session', 400);
  fireEvent.click(failure.querySelector('[role=button]')!);
  await screen.findByTestId('assessment-level');
  expect(complete).toHaveBeenCalledTimes(1);
});

it('sends no answer twice, and can only be left when one may have been lost', async () => {
  open();
  await press('assessment-option-1');
  vi.spyOn(session, 'getOnlineStatus').mockReturnValueOnce(false);
  await press('assessment-submit');
  expect(server.showSnackbar.mock.lastCall?.[0].text).toContain('offline');
  expect(server.lines().join()).not.toContain('submit-answer');

  server.refuse('submit-answer', 504);
  await press('assessment-submit');
  const lost = await screen.findByTestId('assessment-failure');
  expect(screen.queryByTestId('assessment-submit')).toBeNull();
  fireEvent.click(lost.querySelector('[role=button]')!);
  await waitFor(() => expect(stack.open()).toEqual(['HomeView']));
  expect(server.bodyOf('end-session')).toEqual({ reason: 'ENDED_BY_ASSESSEE' });
  expect(server.lines().filter((line) => line.includes('submit-answer'))).toHaveLength(1);
});

it('a press leads from a new level to the next question, and a reload is asked about', async () => {
  const isReloadAsked = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  open();
  expect(isReloadAsked()).toBe(false);
  await press('assessment-option-1');
  server.answer('submit-answer', {
    wasPreviousAnswerCorrect: true,
    nextQuestion: { ...question(2), proficiency: 4 },
  });
  fireEvent.click(await screen.findByRole('button', { name: 'Continue' }));
  await press('assessment-submit');
  fireEvent.click(await screen.findByRole('button', { name: 'Continue' }));
  expect(screen.getByTestId('assessment-submit').closest('[inert]')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  expect(isReloadAsked()).toBe(true);
});

it('closes with the engine’s reason when it cannot begin', async () => {
  server.refuse('v2/sessions', 400, { message: 'No questions yet' });
  open();
  await waitFor(() => expect(stack.open()).toEqual(['HomeView']));
  expect(server.showSnackbar.mock.lastCall?.[0].text).toBe('No questions yet');
});
