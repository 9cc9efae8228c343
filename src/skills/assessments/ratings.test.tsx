import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, cleanup, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { RatingBar } from './RatingBar';
import {
  completeReporteeAssessment,
  getAssessmentRequests,
  getManagerRatingForReportee,
  getPendingAssessments,
  saveUserSelfAssessment,
} from './requests';
import { SkillAssessmentRequestListView } from './SkillAssessmentRequestListView';
import { SkillRatingListView } from './SkillRatingListView';
import { useAssessmentRequests } from './useAssessmentRequests';
import { useSkillMeasurement } from './useSkillMeasurement';

const server = fakeServer({
  lxpSkillServiceAPIUrl: 'https://skills.test/',
  evaluationMicroServiceAPIUrl: 'https://evaluations.test/',
});

const ratings = 'groups/9/reportee-assessments';
const levels = [1, 2, 3].map((level) => ({ level, levelName: `Name ${level}`, levelDescription: '' }));
const skills = [
  { skillId: 1, skillName: 'Climbing' },
  { skillId: 2, skillName: 'Sailing' },
];

const hears = vi.fn();
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const Stack = createStackNavigator();
const navigation = createNavigationContainerRef<any>();

beforeEach(() => {
  signInWith({}, { userId: 7 });
  server.answer('competency-levels', levels);
});
afterEach(() => {
  queryClient.clear();
  hears.mockReset();
});

function Beneath() {
  useAppEvent('refreshPendingAssessment', hears);
  return null;
}

/** Opens the rating screen above the screen named `beneath`. */
function open(beneath: string, params: object) {
  const routes = [{ name: beneath }, { name: RouteNames.SKILL_RATING_LIST_VIEW, params }];
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <NavigationContainer ref={navigation} initialState={{ index: 1, routes }}>
        <Stack.Navigator screenOptions={{ animation: 'none' }}>
          <Stack.Screen name={beneath} component={Beneath} />
          <Stack.Screen name={RouteNames.SKILL_RATING_LIST_VIEW} component={SkillRatingListView as any} />
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaProvider>,
  );
}
const rate = async (skill: string, key: 'ArrowRight' | 'ArrowLeft') =>
  fireEvent.keyDown(await screen.findByRole('slider', { name: skill }), { key });
const press = async (text: string) => fireEvent.click(await screen.findByText(text));
const submit = async () => {
  fireEvent.click(screen.getAllByText('Complete assessment')[0]);
  await press('Yes, Submit');
};
const isOpen = () => screen.queryByRole('slider', { name: 'Climbing' }) !== null;

it('hands the learner’s ratings in, and keeps them on the screen until the server has them', async () => {
  const withdraw = server.refuse('v1/skill-assessments');
  open(RouteNames.PENDING_SKILL_ASSESSMENT, { headerTitle: 'Self-rating', allAssessmentSkills: skills });
  await rate('Climbing', 'ArrowRight');
  fireEvent.click(screen.getAllByText('Complete assessment')[0]);
  expect(screen.queryByText('Yes, Submit')).toBeNull();
  await rate('Sailing', 'ArrowRight');
  await submit();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect([screen.queryByText('Assessment completed'), hears.mock.calls.length]).toEqual([null, 0]);

  withdraw();
  server.answer('v1/skill-assessments', true);
  server.answer('completion-metrics', { pendingAssessmentsCount: 1 });
  await press('Yes, Submit');
  await press('Back to assessments');
  await waitFor(() => expect(isOpen()).toBe(false));
  expect(hears).toHaveBeenCalledTimes(1);
  expect(server.sent.findLast(({ method }) => method === 'POST')?.body).toEqual([
    { skillId: 1, competencyLevel: 1 },
    { skillId: 2, competencyLevel: 1 },
  ]);

  // The server's list may still contain the skills that were just rated.
  const selfRatings = skills.map((skill) => ({ ...skill, assessmentType: 'GROWTH_SIMPLE_SKILL_ASSESSMENT' }));
  server.answer('/pending', [...selfRatings, { ...skills[0], assessmentType: 'QUIZ' }]);
  expect(await getPendingAssessments()).toMatchObject([{ skillId: 1, assessmentType: 'QUIZ' }]);
});

const SELF_RATING = 'GROWTH_SIMPLE_SKILL_ASSESSMENT';

it.each([
  ['was listed as waiting for one, and now waits only for a quiz', [SELF_RATING, 'QUIZ'], ['QUIZ'], true],
  ['still waits for one', [SELF_RATING], [SELF_RATING], false],
  ['was never listed', [], [], false],
])('takes a refused self-rating for saved if the skill %s', async (_, before, after, isSaved) => {
  const list = (types: string[]) =>
    server.answer(
      '/pending',
      types.map((assessmentType) => ({ ...skills[0], assessmentType })),
    );
  list(before);
  await getPendingAssessments();
  server.refuse('skill-assessments', 409);
  list(after);
  const saving = saveUserSelfAssessment([{ skillId: 1, competencyLevel: 2 }]);
  expect(
    await saving.then(
      () => true,
      () => false,
    ),
  ).toBe(isSaved);
});

it('sends a self-rating only once if just the reply was lost', async () => {
  server.answer('/pending', [{ ...skills[0], assessmentType: SELF_RATING }]);
  await getPendingAssessments();
  const mend = server.answer('v1/skill-assessments', ({ method }) => {
    if (method === 'POST') server.answer('/pending', []);
    return Promise.reject(new TypeError('Failed to fetch'));
  });
  const save = () => saveUserSelfAssessment([{ skillId: 1, competencyLevel: 2 }]);
  await expect(save()).rejects.toBeDefined();
  mend();
  await save();
  expect(server.lines().filter((line) => line.startsWith('POST'))).toHaveLength(1);
});

it('restores unsent ratings after the session has ended, until the learner gives them up', async () => {
  const given = { headerTitle: 'Self-rating', allAssessmentSkills: skills };
  const level = async () =>
    (await screen.findByRole('slider', { name: 'Climbing' })).getAttribute('aria-valuenow');
  open('Beneath', given);
  await rate('Climbing', 'ArrowRight');
  cleanup();
  open('Beneath', given);
  expect(await level()).toBe('1');
  // Wait until the bar has reported the restored rating.
  await screen.findByText(/^1\D+2/);
  act(() => navigation.goBack());
  await press('Leave');
  await waitFor(() => expect(isOpen()).toBe(false));
  cleanup();
  open('Beneath', given);
  expect(await level()).toBe('0');
});

it('shows a rating in colour, and each level’s number, if there are many levels', () => {
  const competencyLevels = Array.from({ length: 10 }, (_, index) => ({ ...levels[0], level: index + 1 }));
  const props = { name: 'Climbing', competencyLevels, saveSelfRating: () => {} };
  render(<RatingBar {...props} existingRating={8} />);
  const badge = screen.getByText('Level 8').parentElement!;
  expect(getComputedStyle(badge).backgroundColor).toContain('69, 146, 194');
  expect(screen.getByText('10').closest('[aria-label]')?.getAttribute('aria-label')).toBe('Level 10');
});

it('warns before unsent ratings are lost', async () => {
  open('Beneath', { headerTitle: 'Self-rating', allAssessmentSkills: skills });
  await rate('Climbing', 'ArrowRight');
  const goBack = () => act(() => navigation.goBack());
  goBack();
  await press('Stay and finish');
  await waitFor(() => expect(screen.queryByText('Stay and finish')).toBeNull());
  expect(isOpen()).toBe(true);
  goBack();
  await press('Leave');
  await waitFor(() => expect(isOpen()).toBe(false));
});

it('sends a manager’s changes one by one, and "completed" last', async () => {
  const posted = () =>
    server.sent
      .filter(({ method }) => method === 'POST')
      .map(({ body }) => [
        body.status,
        ...body.assessmentResponsesToUpdate.map((one: any) => one.competencyLevel),
      ]);
  server.answer(ratings, [
    { ...skills[0], assessmentId: 31, competencyLevel: 1 },
    { ...skills[1], assessmentId: 32 },
  ]);
  open(RouteNames.SKILL_ASSESSMENT_REQUEST_VIEW, {
    headerTitle: 'Kofi',
    isManagerView: true,
    isFromNotification: true,
    skillAssessmentGroupId: 9,
  });
  await screen.findByRole('slider', { name: 'Climbing' });
  await waitFor(() => expect(posted()).toEqual([['IN_PROGRESS', 1]]));

  const settle = server.hold(ratings);
  await rate('Climbing', 'ArrowLeft');
  await rate('Climbing', 'ArrowRight');
  await rate('Sailing', 'ArrowRight');
  await submit();
  await waitFor(() => expect(posted()).toHaveLength(2));
  expect(isOpen()).toBe(true);
  await settle('');
  await waitFor(() => expect(isOpen()).toBe(false));
  expect(posted()).toEqual([
    ['IN_PROGRESS', 1],
    // A withdrawn rating is sent as level 0.
    ['IN_PROGRESS', 0],
    ['IN_PROGRESS', 1],
    ['IN_PROGRESS', 1, 1],
    ['COMPLETED', 1, 1],
  ]);
});

it.each<[string, () => Promise<string>]>([
  ['no reply', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['its reply late', async () => ''],
])('sends only the newest of a manager’s waiting changes after one that got %s', async (_, end) => {
  const rated = [...skills, { skillId: 3, skillName: 'Diving' }];
  server.answer(
    ratings,
    rated.map((skill) => ({ ...skill, assessmentId: skill.skillId })),
  );
  open(RouteNames.SKILL_ASSESSMENT_REQUEST_VIEW, { isManagerView: true, skillAssessmentGroupId: 9 });
  await screen.findByRole('slider', { name: 'Climbing' });
  const reply = Promise.withResolvers<string>();
  const mend = server.answer(ratings, reply.promise);
  for (const { skillName } of rated) await rate(skillName, 'ArrowRight');
  const posted = () => server.sent.flatMap(({ method, body }) => (method === 'POST' ? [body] : []));
  await waitFor(() => expect(posted()).toHaveLength(1));
  mend();
  const now = performance.now.bind(performance);
  vi.spyOn(performance, 'now').mockImplementation(() => now() + 35_000);
  reply.resolve(end());
  await waitFor(() => expect(posted()).toHaveLength(2));
  expect(posted()[1].assessmentResponsesToUpdate).toHaveLength(3);
  expect(server.showSnackbar).not.toHaveBeenCalled();
  // Nothing is unsent: the screen closes without a question.
  await waitFor(() => {
    act(() => navigation.goBack());
    expect(isOpen()).toBe(false);
  });
  expect(posted()).toHaveLength(2);
});

it('has a skill rated again if its last rating is higher than the scale is now', async () => {
  server.answer(ratings, [
    { ...skills[0], assessmentId: 31, competencyLevel: 5 },
    { ...skills[1], assessmentId: 32, competencyLevel: 3 },
  ]);
  open(RouteNames.SKILL_ASSESSMENT_REQUEST_VIEW, { isManagerView: true, skillAssessmentGroupId: 9 });
  const slider = await screen.findByRole('slider', { name: 'Climbing' });
  expect(slider.getAttribute('aria-valuenow')).toBe('0');
  await screen.findByText(/^1\D+2/);
  expect(server.bodyOf(ratings).assessmentResponsesToUpdate).toEqual([
    { skillId: 2, assessmentId: 32, competencyLevel: 3 },
  ]);
});

it('does not begin a request anew that was answered on another device since it was listed', async () => {
  server.answer('reportees?skillAssessmentGroupIds=9', { items: [{ status: 'COMPLETED' }] });
  server.answer(ratings, [{ ...skills[0], assessmentId: 31, competencyLevel: 2 }]);
  open(RouteNames.SKILL_ASSESSMENT_REQUEST_VIEW, { isManagerView: true, skillAssessmentGroupId: 9 });
  await screen.findByText('This request has already been answered.');
  expect(server.lines().filter((line) => line.startsWith('POST'))).toEqual([]);
});

it('accepts a manager’s ratings as handed in if the server has them from a try whose reply was lost', async () => {
  const held = skills.map((skill) => ({ ...skill, assessmentId: skill.skillId, competencyLevel: 1 }));
  server.answer(ratings, ({ body }) =>
    body?.status === 'COMPLETED' ? new Response('{}', { status: 400 }) : held,
  );
  server.answer('reportees?skillAssessmentGroupIds=9', { items: [{ status: 'IN_PROGRESS' }] });
  open(RouteNames.SKILL_ASSESSMENT_REQUEST_VIEW, { isManagerView: true, skillAssessmentGroupId: 9 });
  await screen.findByRole('slider', { name: 'Climbing' });
  await waitFor(() => expect(server.lines().filter((line) => line.startsWith('POST'))).toHaveLength(2));
  await submit();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(isOpen()).toBe(true);

  server.answer('reportees?skillAssessmentGroupIds=9', { items: [] });
  await press('Yes, Submit');
  await waitFor(() => expect(isOpen()).toBe(false));
});

it('loads more requests by asking for a larger list, also after a failure, until there are no more', async () => {
  const rows = (count: number) => ({
    items: Array.from({ length: count }, (_, id) => ({ id, status: 'NOT_STARTED' })),
  });
  server.answer('reportees?', ({ url }) =>
    rows(Math.min(50, Number(new URL(url).searchParams.get('pageSize')))),
  );
  const { result } = renderHook(() => useAssessmentRequests(true, null));
  const shows = (count: number) => waitFor(() => expect(result.current.items).toHaveLength(count));
  await shows(20);
  expect(server.lines()).toEqual([
    'GET v1/skill-assessments/reportees?pageSize=20&orderBy=requestedOn&orderByType=asc&assessmentStatus=&assessmentStatus=IN_PROGRESS&assessmentStatus=NOT_STARTED&continuationToken=null&skillAssessmentGroupIds=null',
  ]);
  const withdraw = server.refuse('reportees?');
  await result.current.loadNextPage();
  withdraw();
  await shows(20);
  for (const count of [40, 50, 50]) {
    await waitFor(() => expect(result.current.isLoadingNextPage).toBe(false));
    await result.current.loadNextPage();
    await shows(count);
  }
  expect(server.sent).toHaveLength(4);
});

it('opens requests of people without a name', async () => {
  server.answer('reportees?', { items: [{ id: 9, skillAssessmentGroupId: 9, reporteeDisplayName: null }] });
  const push = vi.fn();
  render(<SkillAssessmentRequestListView navigation={fakeNavigation({ navigate: push })} />);
  fireEvent.click(await screen.findByTestId('skill-assessment-row-item'));
  expect(push.mock.lastCall?.[1]).toMatchObject({ skillAssessmentGroupId: 9, headerTitle: '' });
});

it('shows a request as answered, with its new ratings, though the server’s lists lag behind', async () => {
  const given = [{ ...skills[0], assessmentId: 31, competencyLevel: 1 }];
  server.answer(ratings, ({ method }) => (method === 'POST' ? '' : given));
  server.answer('reportees?', {
    items: [8, 9].map((id) => ({ id, skillAssessmentGroupId: id, status: 'IN_PROGRESS' })),
  });
  await completeReporteeAssessment({
    skillAssessmentGroupId: 9,
    assessmentResponsesToUpdate: [{ skillId: 1, assessmentId: 31, competencyLevel: 3 }],
  });
  expect(await getManagerRatingForReportee(9)).toMatchObject([{ competencyLevel: 3 }]);
  const listed = await getAssessmentRequests({
    pageSize: 20,
    orderBy: '',
    orderByType: 'asc',
    assessmentStatuses: [],
  });
  expect(listed.map(({ status }) => status)).toEqual(['IN_PROGRESS', 'COMPLETED']);
});

it('leaves the handed-in ratings when a notification takes the place of the message about them', async () => {
  open(RouteNames.PENDING_SKILL_ASSESSMENT, { headerTitle: 'Self-rating', allAssessmentSkills: skills });
  server.answer('v1/skill-assessments', true);
  await rate('Climbing', 'ArrowRight');
  await rate('Sailing', 'ArrowRight');
  await submit();
  await screen.findByText('Back to assessments');
  act(() => AppEvents.fire('screen:makeRoom'));
  await waitFor(() => expect(isOpen()).toBe(false));
});

it('leaves the ratings once they are in, though a notification has closed the sheet before', async () => {
  open(RouteNames.PENDING_SKILL_ASSESSMENT, { headerTitle: 'Self-rating', allAssessmentSkills: skills });
  const settle = server.hold('v1/skill-assessments');
  await rate('Climbing', 'ArrowRight');
  await rate('Sailing', 'ArrowRight');
  await submit();
  act(() => AppEvents.fire('screen:makeRoom'));
  await waitFor(() => expect(screen.queryByText('Yes, Submit')).toBeNull());
  server.hold('completion-metrics');
  await settle(true);
  await waitFor(() => expect(isOpen()).toBe(false));
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
});

it.each(['changedSkills', 'enrolled'] as const)(
  'counts the assessments again once the learner may have other skills (%s)',
  async (change) => {
    server.answer('completion-metrics', { pendingAssessmentsCount: 2 });
    const { result } = renderHook(useSkillMeasurement);
    await waitFor(() => expect(result.current.assessmentMetric?.pendingAssessmentsCount).toBe(2));
    server.answer('completion-metrics', { pendingAssessmentsCount: 1 });
    act(() => fireRefreshEvents(change));
    await waitFor(() => expect(result.current.assessmentMetric?.pendingAssessmentsCount).toBe(1));
  },
);
