import { renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { navigationRef } from '../../shell/navigation/navigationRef';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { useSkillAssessments } from './useSkillAssessments';

const server = fakeServer({
  lxpSkillServiceAPIUrl: 'https://skills.test/',
  skillLearningServiceAPIUrl: 'https://learning.test/',
});
const navigation = fakeNavigation({ navigate: vi.fn() });
const reload = vi.fn();
const onCompleted = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  signInWith({}, { userId: 7, userName: 'mila' });
});

const start = () =>
  renderHook(() => useSkillAssessments({ navigation, reload, onCompleted })).result.current.cardProps;
const opened = () => navigation.navigate.mock.calls.map(([name, params]) => ({ name, params }));
const adaptive = (skillId: number) => ({ skillId, korvalSkillId: skillId + 100, assessmentType: 4 });
const evaluation = { skillId: 3, assessmentType: 3 };

it('hands in each result with its own skill and assessment', async () => {
  server.answer('/assessments', ({ path }: { path: string }) =>
    path.endsWith('complete') ? { status: 1 } : { assessmentId: path.includes('skills/1/') ? 11 : 22 },
  );
  const { createSkillAssesment } = start();
  for (const [index, skillId] of [1, 2].entries()) {
    createSkillAssesment(adaptive(skillId));
    await waitFor(() => expect(opened()).toHaveLength(index + 1));
  }
  const [first, second] = opened();
  expect(first.name).toBe(RouteNames.ADAPTIVE_ASSESMENT_WEB_VIEW);
  first.params.onAssessmentCompleted({
    data: { assessmentScores: [{ korvalSkillId: '101', skillScore: '64' }] },
  });
  await waitFor(() => expect(onCompleted).toHaveBeenCalledWith(1, 1));
  expect(server.bodyOf('skills/1/user/7/assessments/11/complete')).toEqual({
    assessmentId: 11,
    assessmentResult: { score: 64 },
  });
  second.params.onAssessmentCompleted({ isErrorOccurred: true });
  await waitFor(() => expect(onCompleted).toHaveBeenCalledWith(2, 1));
  expect(server.bodyOf('assessments/22/complete').assessmentResult).toEqual({});
});

it('opens an evaluation only if its run is known', async () => {
  const config = { evaluationId: 5 };
  server.answer('/assessments', { assessmentId: 1, assessmentConfig: JSON.stringify(config) });
  const { createSkillAssesment } = start();
  createSkillAssesment(evaluation);
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(opened()).toEqual([]);

  const whole = { ...config, evaluationRunId: 6 };
  server.answer('/assessments', { assessmentId: 1, assessmentConfig: JSON.stringify(whole) });
  createSkillAssesment(evaluation);
  await waitFor(() => expect(opened()[0]?.params).toMatchObject(whole));
});

it('opens no test that the server has refused within a success', async () => {
  server.answer('/assessments', { status: false });
  await start().createSkillAssesment(adaptive(1));
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(opened()).toEqual([]);
});

it('opens no assessment once the learner has gone on to another screen', async () => {
  server.answer('/assessments', { assessmentId: 11 });
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  const place = vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'list', name: 'a' });
  const { createSkillAssesment } = start();
  await createSkillAssesment(adaptive(1));
  expect(opened()).toHaveLength(1);
  const late = createSkillAssesment(adaptive(1));
  place.mockReturnValue({ key: 'other', name: 'b' });
  await late;
  expect(opened()).toHaveLength(1);
  vi.restoreAllMocks();
});

it('saves the level that learners chose for themselves, also if the first try failed', async () => {
  const { onTakeSkillAssessmentPressed } = start();
  const press = () => onTakeSkillAssessmentPressed({ ...evaluation, name: 'Welding' });
  await press();
  const { params } = opened()[0];
  expect(JSON.parse(params.skill)).toEqual({ skillId: 3, skillName: 'Welding' });
  const answer = (currentCompetencyLevel: number | string) =>
    params.onEvaluationCompleted({ evaluationData: { currentCompetencyLevel } });
  server.refuse('users/7/');
  await answer(4);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(reload).not.toHaveBeenCalled();

  server.answer('users/7/', { status: true });
  await press();
  expect(opened()).toHaveLength(1);
  expect(server.lines().slice(-2)).toEqual([
    'PATCH api/skills/3/users/7/competencyLevel',
    'POST api/skills/3/users/7/skill-progress/update',
  ]);
  expect(server.bodyOf('competencyLevel')).toBe(4);
  await answer('5');
  expect(server.bodyOf('competencyLevel')).toBe(5);
  expect(reload).toHaveBeenCalledTimes(1);
});

it.each([
  ['a self-rating of a skill that the organisation assigned', { assessmentType: 8, enrollmentType: 1 }],
  ['a test of an outside vendor for such a skill', { assessmentType: 1, enrollmentType: 1 }],
])('opens the list of pending assessments for %s', (_what, skill) => {
  start().onTakeSkillAssessmentPressed(skill);
  expect(opened()[0].name).toBe(RouteNames.PENDING_SKILL_ASSESSMENT);
});
