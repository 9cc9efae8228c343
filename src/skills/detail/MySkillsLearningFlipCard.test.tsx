import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { makeDeck } from './learningDeck';
import { MySkillsLearningFlipCard } from './MySkillsLearningFlipCard';

const server = fakeServer({ approvalWorkflowAPIUrl: 'https://flow.test/' });
const navigation = fakeNavigation({ navigate: vi.fn(), setParams: vi.fn(), isFocused: () => true });
const item = (id: number | string, more: object = {}) => ({
  id,
  title: `Item ${id}`,
  learningContentType: 'mooc',
  learningItemType: 'module' as const,
  durationInSeconds: 60,
  ...more,
});

beforeEach(() => {
  signInWith({});
  navigation.navigate.mockReset();
});

const draw = (recommendedModules: ReturnType<typeof item>[]) =>
  render(
    <MySkillsLearningFlipCard
      navigation={navigation}
      route={{ key: 'deck', name: 'Deck', params: { recommendedModules, activeModuleId: 1, title: '' } }}
    />,
  );

it('starts with the item that was pressed and ends with the one before it', () => {
  const deck = makeDeck(
    [1, 2, 3, 4, 5].map((id) => item(id)),
    3,
  );
  expect(deck.map(({ id }) => id)).toEqual([3, 4, 5, 1, 2]);
});

it('lets the learner retry an enrolment that failed', async () => {
  draw([item(1), item(2)]);
  const button = (id: number) => screen.getByTestId(`learning-card-${id}`);
  const refuse = server.hold('enrolltoMoocModule/1');
  fireEvent.click(button(1));
  await waitFor(() => expect(button(2).textContent).toBe('Enrolling…'));
  await refuse(new Response('{}', { status: 500 }));
  await waitFor(() => expect(button(1).textContent).toBe('Enroll now'));
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);

  server.answer('enrolltoMoocModule/1', { status: true });
  // Let the button become enabled again.
  await act(async () => {});
  fireEvent.click(button(1));
  await waitFor(() => expect(button(1).textContent).toBe('Learn now'));
  expect(button(2).textContent).toBe('Enroll now');
  expect(navigation.navigate).not.toHaveBeenCalled();
});

it('enrols nobody without a required approval, and shows no refused enrolment as done', async () => {
  vi.spyOn(ApplicationSettingsHelper, 'isApprovalWorkflowEnabled', 'get').mockReturnValue(true);
  server.answer('entity-mappings', { status: 'ACTIVE', workflowId: 6 });
  server.answer('raise-request', '"RAISED_REQUEST"');
  draw([item(1)]);
  const button = screen.getByTestId('learning-card-1');
  fireEvent.click(button);
  await waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(1));
  expect(server.lines().join()).not.toContain('enrollto');

  server.answer('entity-mappings', { status: 'IN_ACTIVE' });
  server.answer('enrolltoMoocModule/1', { status: false });
  await waitFor(() => expect(button.textContent).toBe('Enroll now'));
  await act(async () => {});
  fireEvent.click(button);
  await waitFor(() => expect(navigation.navigate).toHaveBeenCalledTimes(1));
  await waitFor(() => expect(button.textContent).toBe('Enroll now'));
});

it('opens content items at once, without an enrolment', () => {
  draw([item(1, { learningItemType: 'artifact', learningContentType: 'article' })]);
  fireEvent.click(screen.getByTestId('learning-card-1'));
  expect(navigation.navigate.mock.calls[0].slice(0, 2)).toMatchObject([
    RouteNames.ARTIFACT_VIEW,
    { key: '1', artifact: { moduleId: 1 }, isFromFlip: true },
  ]);
  expect(server.lines().filter((line) => line.includes('enroll'))).toEqual([]);
});

it.each([
  ['opens the page of a module that costs coins', { moduleData: { modulePrice: '40' } }, false],
  ['opens the page of a module that it knows nothing of', { errorCode: 'MODULE_NOT_ACCESSIBLE' }, false],
  ['enrols in a free module', { moduleData: { modulePrice: 0 } }, true],
])('%s', async (_, reply, isEnrolled) => {
  vi.spyOn(ApplicationSettingsHelper, 'hasLearningWallet', 'get').mockReturnValue(true);
  server.answer('getSharedModuleForExploration/1', reply);
  server.answer('enrolltoMoocModule/1', { status: true });
  draw([item(1)]);
  const button = screen.getByTestId('learning-card-1');
  fireEvent.click(button);
  await waitFor(() => expect(button.textContent).toBe(isEnrolled ? 'Learn now' : 'Enroll now'));
  expect(server.lines().join().includes('enrollto')).toBe(isEnrolled);
  expect(navigation.navigate.mock.calls.map(([route]) => route)).toEqual(
    isEnrolled ? [] : [RouteNames.MODULE_DETAILS_VIEW],
  );
});
