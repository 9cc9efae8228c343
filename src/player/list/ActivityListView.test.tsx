import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { session } from '../../core/session/session';
import { ApplicationSettingId } from '../../core/settings/ids';
import { LearnerModule } from '../../models/module/LearnerModule';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { PageInView } from '../../ui/useInView';
import { ActivityListView, type ActivityListViewProps } from './ActivityListView';

vi.mock('../../modules/AppShareView', () => ({ AppShareView: () => null }));

const server = fakeServer();
const calls = {
  onActivitySelected: vi.fn(),
  onAnimationComplete: vi.fn(),
  onVersionSelect: vi.fn(),
  onBackPress: vi.fn(),
};

beforeEach(() => {
  vi.clearAllMocks();
  const appEntitlements = { isVersionEnabled: true, enableAutoStartActivity: true };
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } },
    { allowOffline: () => true },
  );
});
afterEach(() => session.setOnlineStatus(true));

const activities = [
  { activityId: 1, name: 'Ropes', activityType: 1, volume: 3, isCompleted: true },
  { activityId: 2, name: 'Knots', activityType: 6, isMandatory: false },
  { activityId: 3, name: 'Exam', activityType: 3 },
];
const page = (more: Partial<ActivityListViewProps> = {}, record: object = {}) => {
  const moduleData = new LearnerModule({
    moduleId: 9,
    moduleType: 1,
    name: 'Climbing',
    activities,
    ...record,
  });
  return (
    <ActivityListView
      {...calls}
      navigation={fakeNavigation({ navigate: vi.fn() })}
      moduleData={moduleData}
      activityCollection={moduleData.activities}
      moduleImageUrl=""
      containerWidth={390}
      isLandscape={false}
      swiperViewIndex={1}
      currentActivityIndex={-1}
      activityIndexToTrigger={-1}
      canLearnerAccessActivity={(index) => index < 2}
      onCheckActivityCompletion={(index) => index === 0}
      onCheckActivityProgress={() => true}
      onClickSurvey={vi.fn()}
      onShare={vi.fn()}
      canShowSurveyPopup
      canShowCertificate={false}
      isEsignCompleted
      fromOfflineModule={false}
      uniqueLanguageForActivities={['en']}
      moduleCompletionModalRef={{ current: null }}
      {...more}
    />
  );
};

it.each([
  ['opens an activity', 'Ropes', true, null],
  ['keeps a locked activity closed', 'Exam', true, 'complete the activities before'],
  ['opens a document offline', 'Ropes', false, null],
  ['opens no activity offline that needs the network', 'Knots', false, 'needs an internet connection'],
])('%s', (_, name, isOnline, message) => {
  session.setOnlineStatus(isOnline);
  render(page());
  fireEvent.click(screen.getByText(name));
  expect(calls.onActivitySelected).toHaveBeenCalledTimes(message ? 0 : 1);
  if (message) expect(server.showAlert.mock.calls[0][0].message).toContain(message);
});

it('shows each activity’s state, and offers the survey unless the module is a downloaded copy', () => {
  const { rerender } = render(page());
  for (const text of ['Completed', 'In progress', 'Optional', /How was this/]) screen.getByText(text);
  expect(screen.getAllByLabelText('Locked')).toHaveLength(1);
  rerender(page({ fromOfflineModule: true }));
  expect(screen.queryByText(/How was this/)).toBeNull();
});

const done = activities.map((activity) => ({ ...activity, isCompleted: true }));
it.each([
  ['a module under way', {}, true],
  ['a module whose last activity has just been completed', { activities: done }, false],
  ['a class', { moduleType: 4 }, false],
])('offers to leave %s: $2', (_, record, isOffered) => {
  render(page({}, { audienceMeta: '{"enrollmentType":2}', ...record }));
  expect(screen.queryByTestId('module-options') !== null).toBe(isOffered);
  expect(screen.queryByTestId('module-share') !== null).toBe(!isOffered);
});

it('creates a certificate, and again when the learner presses once more', async () => {
  render(page({ canShowCertificate: true }));
  const press = () => fireEvent.click(screen.getByText(/certificate is ready/));
  press();
  expect(screen.queryByText(/certificate is ready/)).toBeNull();
  await screen.findByText(/certificate is ready/);
  // The button gets its new handler only after the next effects.
  await act(async () => undefined);
  press();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(2));
  expect(server.bodyOf('generateCertificateForUser')).toEqual({ courseId: 9 });
});

// Animations end at once in tests, so an activity that starts by itself does so immediately.
it.each([
  ['starts an activity by itself', false, true, 1],
  ['starts no activity after the learner has touched the page', true, true, 0],
  ['starts no activity while another screen covers the list', false, false, 0],
])('%s', (_, isTouched, isInView, starts) => {
  const list = (more = {}) => (
    <PageInView value={isInView}>{page({ activityIndexToTrigger: 0, ...more })}</PageInView>
  );
  const { rerender } = render(list());
  if (isTouched) fireEvent.mouseDown(screen.getByText('Climbing'), { button: 0, buttons: 1 });
  rerender(list({ swiperViewIndex: 2 }));
  expect(calls.onAnimationComplete).toHaveBeenCalledTimes(starts);
});

it('starts no activity that only a reload chooses while the list is open', () => {
  const { rerender } = render(page({ swiperViewIndex: 2 }));
  rerender(page({ swiperViewIndex: 2, activityIndexToTrigger: 0 }));
  expect(calls.onAnimationComplete).not.toHaveBeenCalled();
});

it('shows the share button only online, and starts no activity by itself offline', () => {
  session.setOnlineStatus(false);
  const { rerender } = render(page());
  expect(screen.queryByTestId('module-share')).toBeNull();
  act(() => session.setOnlineStatus(true));
  screen.getByTestId('module-share');
  act(() => session.setOnlineStatus(false));
  expect(screen.queryByTestId('module-share')).toBeNull();
  rerender(page({ activityIndexToTrigger: 0, swiperViewIndex: 2 }));
  expect(calls.onAnimationComplete).not.toHaveBeenCalled();
});

it('leads from an old version of the module to the newest one', () => {
  const versions = [2, 1].map((number) => ({
    versionNumber: number,
    versionName: `${number}.0`,
    moduleId: number,
  }));
  const record = { versionNumber: 1, versionDetail: { versionNumber: 1 }, versionList: versions };
  render(page({}, record));
  screen.getByText(/older version/);
  fireEvent.click(screen.getByText('Version 1.0'));
  fireEvent.click(screen.getByText('2.0'));
  expect(calls.onVersionSelect).toHaveBeenCalledWith(2);
});

it('takes the learner out of a partner’s course, although its record doesn’t name the partner', async () => {
  const audienceMeta = { enrollmentType: LearnerModule.ModuleEnrollmentTypes.SELF };
  server.answer('', { status: true });
  const { navigation } = fakeStack('Home', 'Module');
  render(page({ isHostedModule: true, navigation }, { moocModuleId: 4, audienceMeta }));
  fireEvent.click(screen.getByTestId('module-options'));
  fireEvent.click(await screen.findByTestId('module-options-unenroll'));
  act(() => server.showAlert.mock.calls[0][0].buttons[1].onPress());
  await waitFor(() => expect(server.sent).not.toEqual([]));
  expect(server.lines()[0]).toBe('POST api/module/unEnrollLearner?isHostedModule=true');
  expect(server.sent[0].body.moduleId).toBe(4);
});
