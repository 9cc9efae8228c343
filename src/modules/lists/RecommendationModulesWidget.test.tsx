import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { session } from '../../core/session/session';
import { ApplicationSettingId } from '../../core/settings/ids';
import { RouteNames } from '../../shell/RouteNames';
import { queryClient } from '../../ui/lists/queryClient';
import { RecommendationModulesWidget } from './RecommendationModulesWidget';

const focus = vi.fn();
const navigation = {
  navigate: vi.fn(),
  addListener: (_: string, handler: () => void) => {
    focus.mockImplementation(handler);
    return () => {};
  },
};

/** What was asked, by the last part of its address, and the answers; absent ones fail. */
let asked: string[];
let answers: Record<string, unknown>;

beforeEach(() => {
  vi.clearAllMocks();
  asked = [];
  answers = { getAllProviders: [], rolebased: true, checkIfManagerHasLearnerContext: true };
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  session.storeMoocProviders([]);
  vi.stubGlobal('fetch', async (url: string) => {
    const path = url.split('/').at(-1)!;
    asked.push(path);
    return path in answers ? new Response(JSON.stringify(answers[path])) : new Response('', { status: 500 });
  });
});
afterEach(() => {
  queryClient.clear();
  session.storeMoocProviders(null);
  vi.unstubAllGlobals();
});

const recommend = (name: string) => ({
  learningItems: [{ id: 1 }],
  modules: [{ moduleId: 1, moduleType: 1, name }],
  artefacts: [],
});

function show(ids: number[], defaultCategory?: number) {
  const getRecommendedCategories = Object.fromEntries(ids.map((id) => [`c${id}`, { enabled: true, id }]));
  const appEntitlements = {
    getRecommendedCategories,
    dashboardConfig: { recommended: { enabled: true, defaultCategory } },
  };
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } }, { userId: 7 });
  render(<RecommendationModulesWidget navigation={navigation} />);
}
const press = async (text: string | RegExp) => void fireEvent.click(await screen.findByText(text));

it('draws nothing where recommendations are not set up', () => {
  show([]);
  expect(document.body.textContent).toBe('');
  expect(asked).toEqual([]);
});

it('offers what applies to the learner, begins with it and shows its cards', async () => {
  answers.checkIfManagerHasLearnerContext = false;
  answers.getRecommendationBasedOnUserSkills = recommend('Knots');
  show([4, 6, 7], 6);
  expect(await screen.findByText('Knots')).toBeTruthy();
  expect(screen.getAllByRole('radio').map((chip) => chip.textContent)).toEqual(['Trending in your skills']);
});

it('keeps the cards while other skills are chosen, and asks anew on coming back', async () => {
  answers.getRecommendationBasedOnUserSkills = recommend('Knots');
  show([4], 4);
  await screen.findByText('Knots');
  answers['getRecommendationBasedOnUserSkills?enrollmentType=2'] = recommend('Ropes');
  await press('Interest-based');
  expect(screen.getByText('Knots')).toBeTruthy();
  await screen.findByText('Ropes');

  act(() => focus());
  expect(screen.getByRole('progressbar')).toBeTruthy();
  await screen.findByText('Ropes');
  expect(asked.filter((path) => path.endsWith('=2'))).toHaveLength(2);
});

it.each([
  ['the recommendations', [1], 1, 'getRecommendationBasedOnRecentSearch'],
  ['the check of the categories', [6], undefined, 'checkIfManagerHasLearnerContext'],
])('lets the learner ask again after a failure of %s', async (_, ids, chosen, path) => {
  answers.getRecommendationBasedOnRecentSearch = recommend('Knots');
  answers.getRecommendationBasedOnManagerContent = recommend('Knots');
  const answer = answers[path];
  delete answers[path];
  show(ids, chosen);
  const retry = await screen.findByText('Try again');
  expect(screen.queryByRole('progressbar')).toBeNull();
  answers[path] = answer;
  fireEvent.click(retry);
  expect(await screen.findByText('Knots')).toBeTruthy();
});

it('leads to the assessment that unlocks the skill gap', async () => {
  answers['skill-gap'] = { learningItems: [], isSkillAssessmentTaken: false };
  show([8], 8);
  await press(/^Take .* assessment$/);
  expect(navigation.navigate.mock.calls[0].slice(0, 2)).toEqual([
    RouteNames.MAXED_SINGLE_WIDGET_VIEW,
    { key: 17 },
  ]);
});
