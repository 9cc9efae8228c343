import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { AppHelper } from '../../../core/AppHelper';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { loadedData } from '../../../ui/lists/loadedData';
import { usePerformanceCoaching } from './usePerformanceCoaching';

const server = fakeServer({
  coachingMicroServiceAPIUrl: 'https://coaching.test/',
  metricsMicroServiceAPIUrl: 'https://metrics.test/',
});
const onSent = vi.fn();
/** Each test has its own coach, who has no draft yet. */
let coachId = 100;

beforeEach(() => {
  signInWith({}, { userId: ++coachId });
  onSent.mockReset();
  server.answer('', true);
  server.answer('getAllSkills', [{ skillId: 3, name: 'Ropes' }]);
  server.answer('getSkillAssignmentsForUDFValues', [
    { skillId: 1, skillName: 'Hydraulics' },
    { skillId: 2, name: 'Blades' },
  ]);
  // Module 50 belongs to both skills.
  server.answer('safesearch', ({ body: { skillId } }) =>
    [50, 50 + skillId].map((moduleId) => ({ moduleId, name: 'Module', skillId })),
  );
  server.answer('api/coaching', ({ method, body }) =>
    method === 'POST' ? { coachingId: 5, session: body } : body,
  );
});

async function open() {
  const { result, unmount } = renderHook(() => usePerformanceCoaching(7, onSent));
  const shared = () => result.current.shared;
  await waitFor(() => expect(shared().skillLoadingState).toBe(LoadingState.FETCHED_AND_AVAILABLE));
  const skill = (id: number) => shared().skills.find(({ skillId }) => skillId === id)!;
  const press = async (change: () => unknown) => {
    await act(async () => void change());
    await waitFor(() => expect(result.current.showLoadingMask).toBe(false));
  };
  return { shared, skill, press, unmount };
}

it('drops the picked modules of a skill that is no longer ticked, unless another skill has them, too', async () => {
  const { shared, skill, press } = await open();
  await press(() => shared().onSelectOpportunitySkills(skill(1)));
  await press(() => shared().onSelectOpportunitySkills(skill(2)));
  for (const module of shared().recommendedLearningSkills[0].data[0]) {
    await press(() => shared().onSelectModule(module));
  }
  await press(() => shared().onSelectOpportunitySkills(skill(1)));
  expect(shared().selectedModules.map(({ moduleId, skillId }) => [moduleId, skillId])).toEqual([[50, 2]]);
});

it('keeps the picked modules of a skill whose list fails to load on the next visit', async () => {
  const { shared, skill, press, unmount } = await open();
  await press(() => shared().onSelectOpportunitySkills(skill(1)));
  await press(() => shared().onSelectOpportunitySkills(skill(2)));
  await press(() => shared().onSelectModule(shared().recommendedLearningSkills[0].data[0][1]));
  unmount();
  server.refuse('safesearch');
  const next = await open();
  await waitFor(() => expect(next.shared().recommendedLearningSkills).toHaveLength(2));
  await next.press(() => next.shared().onSelectOpportunitySkills(next.skill(2)));
  expect(next.shared().selectedModules.map(({ moduleId }) => moduleId)).toEqual([51]);
});

it('can load the modules of a skill again after a failure', async () => {
  const { shared, skill, press } = await open();
  const forget = server.refuse('safesearch');
  await press(() => shared().onSelectOpportunitySkills(skill(1)));
  expect(shared().recommendedLearningSkills).toMatchObject([{ title: 'Hydraulics', hasFailed: true }]);
  forget();
  await press(() => shared().retryModules(1));
  expect(shared().recommendedLearningSkills).toHaveLength(1);
  expect(shared().recommendedLearningSkills[0].data[0]).toHaveLength(2);
});

it.each([
  ['the newest result', { summaryItems: [{ metricTimestampId: 81 }] }, { metricTimeStampId: 81, userId: 7 }],
  ['no result at all', { summaryItems: [] }, undefined],
])('links the coaching to %s of the reportee', async (_, results, noted) => {
  vi.spyOn(AppHelper, 'isKpiMetricV2').mockReturnValue(true);
  server.answer('kpi-scores/users/7', results);
  const { shared, skill, press } = await open();
  await press(() => shared().onSelectOpportunitySkills(skill(1)));
  await press(() => shared().onSelectStrengthSkills(skill(2)));
  await press(() => shared().addCoaching(true));
  expect(onSent).toHaveBeenCalledTimes(1);
  expect(server.bodyOf('api/coaching').skillMapping).toEqual([
    { coachingId: 5, skillId: 2, coachingSkillClassification: 'strength' },
    { coachingId: 5, skillId: 1, coachingSkillClassification: 'opportunity' },
  ]);
  const action = server.bodyOf('updateMetricAction');
  if (noted) expect(action).toMatchObject(noted);
  else expect(action).toBeUndefined();
});

it('keeps the input until the server has it, also when the session ends', async () => {
  const { shared, skill, press, unmount } = await open();
  await press(() => shared().setFeedbackText('Half-written'));
  await press(() => shared().onSelectStrengthSkills(skill(2)));
  await press(() => shared().onSelectOpportunitySkills(skill(1)));
  await press(() => shared().onSelectModule(shared().recommendedLearningSkills[0].data[0][1]));
  unmount();
  const next = await open();
  expect(next.shared()).toMatchObject({ feedbackText: 'Half-written', disableSubmitButton: false });
  await waitFor(() => expect(next.shared().recommendedLearningSkills).toHaveLength(1));
  await next.press(() => next.shared().addCoaching(true));
  const { skillMapping, moduleMapping } = server.bodyOf('api/coaching');
  expect(skillMapping.map(({ skillId }: { skillId: number }) => skillId)).toEqual([2, 1]);
  expect(moduleMapping).toEqual([{ coachingId: 5, skillId: 1, moduleId: 51 }]);
  next.unmount();
  expect((await open()).shared().feedbackText).toBe('');
});

it('restores the chosen skills after the session has ended, even if the learner’s skills have changed', async () => {
  const { shared, skill, press, unmount } = await open();
  await press(() => shared().onAddSkillToRate({ skillId: 3, name: 'Ropes' }));
  await press(() => shared().onSelectOpportunitySkills(skill(1)));
  await press(() => shared().onSelectOpportunitySkills(skill(3)));
  unmount();
  await loadedData.forget();
  const forget = server.refuse('getSkillAssignmentsForUDFValues');
  const last = Promise.withResolvers<object[]>();
  server.answer('safesearch', ({ body }) => (body.skillId === 1 ? [] : last.promise));
  const { result } = renderHook(() => usePerformanceCoaching(7, onSent));
  const next = () => result.current.shared;
  await waitFor(() => expect(next().skillLoadingState).toBe(LoadingState.OFFLINE_NOT_AVAILABLE));
  // The mask stays until the modules of all skills have loaded.
  expect(result.current.showLoadingMask).toBe(true);
  last.resolve([]);
  await waitFor(() => expect(result.current.showLoadingMask).toBe(false));
  forget();
  server.answer('getSkillAssignmentsForUDFValues', [{ skillId: 3, name: 'Ropes' }]);
  await act(async () => next().retrySkills());
  await waitFor(() => expect(next().skills.map(({ skillId }) => skillId)).toEqual([3, 1]));
});

it('keeps no draft when nothing was entered', async () => {
  const first = renderHook(() => usePerformanceCoaching(7, onSent));
  act(() => first.result.current.setCoachingReasonId(2));
  first.unmount();
  const next = renderHook(() => usePerformanceCoaching(7, onSent));
  expect(next.result.current.coachingReasonId).toBe(1);
});

it.each([
  ['on the same page', false],
  ['after the session has ended', true],
])('keeps the input after a failure, and creates no second coaching: %s', async (_, isOpenedAnew) => {
  const { shared, press, unmount } = await open();
  await press(() => shared().setFeedbackText('Well done'));
  const forget = server.refuse('updateMetricAction');
  server.answer('getMetricsSummary', { summaryItems: [{ managerId: 0, metricTimeStampId: 81 }] });
  await press(() => shared().addCoaching(true));
  expect(onSent).not.toHaveBeenCalled();
  expect(shared()).toMatchObject({ feedbackText: 'Well done', disableSubmitButton: false });
  forget();
  if (isOpenedAnew) unmount();
  const next = isOpenedAnew ? await open() : { shared, press };
  await next.press(() => next.shared().addCoaching(true));
  expect(onSent).toHaveBeenCalledTimes(1);
  expect(server.lines().filter((line) => line === 'POST api/coaching')).toHaveLength(1);
});
