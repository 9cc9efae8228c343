import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { ApplicationSettingId } from '../../core/settings/ids';
import { Module } from '../../models/module/Module';
import type { ModuleRecord } from '../../models/module/ModuleFields';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ExploreModuleItemView, type ExploreModuleItemViewProps } from './ExploreModuleItemView';

const navigation = fakeNavigation({
  navigate: vi.fn(),
  goBack: vi.fn(),
  canGoBack: () => true,
  isFocused: () => true,
});
const server = fakeServer();

beforeEach(() => {
  vi.clearAllMocks();
  server.answer('', { status: true });
  signInWith({}, { userId: 7 });
});

const show = (record: ModuleRecord, props: Partial<ExploreModuleItemViewProps> = {}) => {
  const module = new Module({ moduleId: 5, skillId: 9, name: 'Knots', moduleType: 1, ...record });
  render(<ExploreModuleItemView moduleData={module} navigation={navigation} showEnrollButton {...props} />);
  return module;
};
const press = (text: string) => act(async () => void fireEvent.click(screen.getByText(text)));

const MAP = 'api/skill/mapSpecificSkillsToUser';
const ENROL = 'api/module/enrolltoSelfPacedModule/5';

it('adds a new skill before it enrols, and then offers to learn', async () => {
  const answer = server.hold(ENROL);
  const module = show({});
  await press('Enroll now');
  expect(server.lines()).toEqual([`POST ${MAP}`, `GET ${ENROL}`]);
  await press('Enrolling…');
  expect(server.lines()).toHaveLength(2);
  await act(async () => answer(''));
  expect(screen.getByText('Learn now')).toBeTruthy();
  expect(module).toMatchObject({ enrolledAlready: true, isEnrolledInSkill: true });
});

it('updates all cards of a module when the learner enrols, completes it or leaves', async () => {
  show({});
  show({ name: 'Knots again' });
  expect(screen.getAllByText('Enroll now')).toHaveLength(2);
  await act(async () => void fireEvent.click(screen.getAllByText('Enroll now')[0]));
  expect(screen.getAllByText('Learn now')).toHaveLength(2);
  expect(screen.getAllByText('Enrolled')).toHaveLength(2);
  act(() => AppEvents.fire('moduleCompleted', 5));
  expect(screen.getAllByText('Completed')).toHaveLength(2);
  act(() => AppEvents.fire('removeUnEnrolledModule', { moduleId: 5 }));
  expect(screen.getAllByText('Enroll now')).toHaveLength(2);
});

it('no longer says “Enrolled” once the learner has left a class', () => {
  show({ moduleType: 4, isEnrolledAlready: true, batchInfo: { batchId: 1, batchStatus: 2 } });
  expect(screen.getByText('Enrolled')).toBeTruthy();
  act(() => AppEvents.fire('removeUnEnrolledModule', { moduleId: 5 }));
  expect(screen.queryByText('Enrolled')).toBeNull();
});

function signInWithCoins(coins: number) {
  const updateWalletBalance = vi.fn((walletBalance: number) =>
    Object.assign(AppHelper.getAppUser(), { walletBalance }),
  );
  const appEntitlements = { hasLearningWallet: true };
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } },
    { userId: 7, walletBalance: coins, updateWalletBalance },
  );
  return updateWalletBalance;
}

it('asks before it spends coins, shows the newest balance, and takes the price once', async () => {
  const updateWalletBalance = signInWithCoins(20);
  server.answer('getLearnerWalletHighlights', { closingBalance: 100 });
  show({ modulePrice: 40 });
  await press('Enroll now');
  const buy = await screen.findByText('Enroll');
  await screen.findByText('60');
  expect(server.lines()).toHaveLength(1);
  fireEvent.click(buy);
  fireEvent.click(buy);
  await screen.findByText('Learn now');
  expect(server.lines().slice(1)).toEqual([`POST ${MAP}`, `GET ${ENROL}`]);
  expect(updateWalletBalance.mock.calls).toEqual([[100], [60]]);
});

it('ignores a late balance from before the purchase', async () => {
  const updateWalletBalance = signInWithCoins(100);
  const answer = server.hold('getLearnerWalletHighlights');
  show({ modulePrice: 40 });
  await press('Enroll now');
  fireEvent.click(await screen.findByText('Enroll'));
  await screen.findByText('Learn now');
  await act(async () => answer({ closingBalance: 100 }));
  expect(updateWalletBalance.mock.calls).toEqual([[60]]);
});

it.each([
  ['the skill', MAP, new Response('', { status: 500 }), 0],
  ['the enrolment', ENROL, new Response('', { status: 500 }), 1],
  ['an enrolment that the server refuses', ENROL, new Response('{"status":false}'), 1],
])('can be tried again after a failure of %s', async (_, path, reply, stepsBack) => {
  const recover = server.answer(path, reply);
  const hearOfSkill = vi.fn();
  AppEvents.bind('updateSkillProgress', hearOfSkill);
  onTestFinished(() => AppEvents.unbind('updateSkillProgress', hearOfSkill));
  show({});
  await press('Enroll now');
  // If only the enrolment has failed, the learner has the skill by now, and perhaps the module.
  expect(hearOfSkill).toHaveBeenCalledTimes(stepsBack);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(navigation.goBack).toHaveBeenCalledTimes(stepsBack);
  recover();
  await press('Enroll now');
  expect(screen.getByText('Learn now')).toBeTruthy();
});

it('leaves the choice of a classroom batch to the module’s page', async () => {
  show({ moduleType: 4 });
  await press('Enroll now');
  expect(server.lines()).toEqual([]);
  expect(navigation.navigate.mock.calls[0][0]).toBe(RouteNames.MODULE_DETAILS_VIEW);
});

it('logs a click on a recommended card, but on no other', async () => {
  const module = show({}, { recommended: true, category: 'likes' });
  await press('Knots');
  expect(server.lines()).toEqual(['POST api/module/logModuleAction']);
  expect(module.recommended).toBe(true);
  show({ name: 'Ropes' });
  await press('Ropes');
  expect(server.lines()).toHaveLength(1);
  expect(navigation.navigate).toHaveBeenCalledTimes(2);
});

const over = { batchId: 1, batchStatus: 3, batchMetaData: '{}' };
it.each<[record: ModuleRecord, label: string | null]>([
  [{}, null],
  [{ isEnrolledAlready: true }, 'Enrolled'],
  [{ isComplete: true }, 'Completed'],
  [{ moduleType: 4, batchInfo: { ...over, batchStatus: 2 } }, 'Enrolled'],
  [{ moduleType: 4, batchInfo: over }, 'Enrolled'],
  [{ moduleType: 4, batchInfo: over, participationLog: '{"attendance":0}' }, 'Completed'],
  [{ moduleType: 4, batchInfo: over, participationLog: '{"attendance":1}' }, null],
])('says where the learner stands: %j', (record, label) => {
  show(record);
  expect(screen.queryByText(/^(Enrolled|Completed)$/)?.textContent ?? null).toBe(label);
});
