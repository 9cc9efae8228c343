import { render, renderHook, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { ApplicationSettingId } from '../../core/settings/ids';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { getAssessmentAction } from './assessmentAction';
import { MySkillsProgressCard } from './MySkillsProgressCard';
import type { ProficiencySkill } from './requests';
import { byRecommendation, chooseForStrip } from './skillOrder';
import { useProficiencyAssessments } from './useProficiencyAssessments';

const server = fakeServer({
  lxpSkillServiceAPIUrl: 'https://skills.test/',
  skillLearningServiceAPIUrl: 'https://learning.test/',
});
const signIn = (...clientProducts: string[]) =>
  signInWith({ [ApplicationSettingId.SYSTEM_CONFIGURATION]: { clientProducts } }, { userId: 7 });
beforeEach(() => signIn('lxpessentials'));

const skill = (skillName: string, more: Partial<ProficiencySkill> = {}): ProficiencySkill => ({
  skillId: 4,
  skillName,
  ...more,
});
const names = (skills: ProficiencySkill[]) => skills.map(({ skillName }) => skillName).join(' ');

it('sorts skills in the organisation’s order for the row, and recommended ones first on the page', () => {
  const skills = [
    skill('A', { skillDisplayOrder: 2 }),
    skill('B', { skillDisplayOrder: 1 }),
    skill('C', { skillDisplayOrder: 1 }),
  ];
  expect(names(chooseForStrip(skills))).toBe('C B A');
  const page = [skill('beta'), skill('Alpha'), skill('gamma', { isAIRecommendedSkill: true })];
  expect(names(page.sort(byRecommendation))).toBe('gamma Alpha beta');
});

const open = { skillAssessmentDetails: { assessmentId: 9, allowSelfEnrollment: true } };
const closed = { skillAssessmentDetails: { assessmentId: 9, allowSelfEnrollment: false } };
const missing = { skillAssessmentDetails: { assessmentId: 0, allowSelfEnrollment: false } };
it.each<[what: string, more: Partial<ProficiencySkill>, products: string[], action: string | null]>([
  ['no details', {}, [], 'completed'],
  ['a closed assessment', { ...closed, korvalSkillId: 0 }, ['lxpessentials'], 'completed'],
  ['a first assessment', { ...open, currentProficiencyLevel: null }, ['lxpessentials'], 'take'],
  ['an unknown level', open, ['lxpessentials'], 'retake'],
  ['no assessment', missing, ['lxpessentials'], 'notConfigured'],
  ['the organisation’s own skill', { ...open, korvalSkillId: 0 }, ['lxpessentials'], null],
  ['another edition', open, [], null],
])('for %s, offers the assessment action that fits', (_what, more, products, action) => {
  signIn(...products);
  expect(getAssessmentAction(skill('A', more))).toBe(action);
});

it('shows the learning time of a skill, with its assessment also when the reply names no library skill', () => {
  const learned = { proficiency: { current: 0 }, learningMinutes: { completed: 75, target: 300 } };
  const skillData = { skillName: 'A', description: '', ...open, ...learned };
  render(
    <MySkillsProgressCard skillData={skillData} onAssessmentClicked={vi.fn()} onProgressClicked={vi.fn()} />,
  );
  expect(screen.getByRole('progressbar').textContent).toBe('1.3/5\nhrs');
  expect(screen.getByTestId('skill-progress-assessment')).toBeTruthy();
});

it('resumes an assessment that is in progress, and tells it whether its result was stored', async () => {
  const navigation = fakeNavigation({ navigate: vi.fn() });
  const refreshed = vi.fn();
  AppEvents.bind('refreshSkillData', refreshed);
  server.refuse('learners/assign', 409, [{ errorCode: 'LSS_SKILLASSESSMENT_021' }]);
  const { result } = renderHook(() => useProficiencyAssessments(navigation));
  await result.current.createSkillAssesment(skill('A'));
  const [name, { completeSkillAssessment }] = navigation.navigate.mock.calls[0];
  expect(name).toBe(RouteNames.ADAPTIVE_ASSESSMENT_VIEW);

  const onDone = vi.fn();
  const outcome = { assessmentResult: { currentProficiency: 3, score: 50 } };
  await expect(completeSkillAssessment(outcome, onDone)).rejects.toMatchObject({ status: 404 });
  expect([onDone, refreshed].map((call) => call.mock.calls.length)).toEqual([0, 0]);

  server.answer('learners/complete', null);
  await completeSkillAssessment(outcome, onDone);
  expect([onDone, refreshed].map((call) => call.mock.calls.length)).toEqual([1, 1]);
  expect(server.bodyOf('learners/complete')).toEqual({ currentProficiencylevel: 3, skillId: 4, score: 50 });
  AppEvents.unbind('refreshSkillData', refreshed);
});

it('shows an error when an assessment cannot be started', async () => {
  const navigation = fakeNavigation({ navigate: vi.fn() });
  server.refuse('learners/assign', 409, [{ errorCode: 'OTHER' }]);
  const { result } = renderHook(() => useProficiencyAssessments(navigation));
  await result.current.createSkillAssesment(skill('A'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(navigation.navigate).not.toHaveBeenCalled();
});
