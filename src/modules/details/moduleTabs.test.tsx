import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { LearnerModule } from '../../models/module/LearnerModule';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { PageInView } from '../../ui/useInView';
import {
  type ModuleDetailsContext,
  ModuleDetailsViewContext,
  type OnEnrolled,
} from './ModuleDetailsViewContext';
import { tabsOfModule } from './moduleTabs';

vi.mock('../../ui/lists/List', () => ({
  List: ({ items, renderItem }: any) =>
    items.map((item: any, index: number) => (
      <div key={item.batchId ?? index}>{renderItem({ item, index })}</div>
    )),
}));

const server = fakeServer({ analyticsMicroServiceAPIUrl: 'https://analytics.test/' });

it.each([
  ['moves to another batch without paying again', true, { batchInfo: { batchId: 1 } }, false],
  ['moves, also where the module does not tell of their batch', true, {}, false],
  ['has to stay where others decide', false, { batchInfo: { batchId: 1 } }, false],
  ['joins another one, too, where that is allowed', false, { batchInfo: { batchId: 1 } }, true],
])('a learner who is in a batch %s', async (_, isSelfEnrollmentAllowed, batch, mayBeInSeveral) => {
  const classroomModuleConfig = { multiBatchSupportForLearners: mayBeInSeveral };
  signInWith({ [Id.MODULES_CONFIGURATION]: { classroomModuleConfig } }, { userId: 7 });
  const moduleData = new LearnerModule({
    moduleId: 8,
    moduleType: 4,
    modulePrice: 60,
    audienceMeta: JSON.stringify({ batchId: 1, enrollmentType: 2 }),
    ...batch,
    discoverabilityData: { isSelfEnrollmentAllowed },
  });
  const batches = [1, 2].map((batchId) => ({ batchId, batchMetaData: '{}' }));
  server.answer('getModuleBatchesAndDetail', { moduleBatch: batches, totalBatchCount: 2 });
  server.answer('selfChangeBatch', { status: true });
  const pay = vi.fn(async (_batch: object, onEnrolled: OnEnrolled) => onEnrolled(0, 2));
  const page = { moduleData, enrolledBatchId: 1, batchToEnroll: 1, enrollStatus: 3, enrollToModule: pay };
  const Batches = tabsOfModule(moduleData).find(({ route }) => route === 'MODULE_DETAILS_BATCHES')!.view;
  render(
    <ModuleDetailsViewContext.Provider value={page as unknown as ModuleDetailsContext}>
      <Batches navigation={{}} route={{ key: '', name: '' }} />
    </ModuleDetailsViewContext.Provider>,
  );
  await screen.findByText('Learn now');
  const move = screen.queryByText('Enroll now');
  expect(move !== null).toBe(isSelfEnrollmentAllowed || mayBeInSeveral);
  if (!move) return;
  fireEvent.click(move);
  if (mayBeInSeveral) {
    await waitFor(() => expect(screen.getAllByText('Learn now')).toHaveLength(2));
    expect(server.lines().join()).not.toContain('selfChangeBatch');
    return;
  }
  await waitFor(() =>
    expect(server.bodyOf('selfChangeBatch')).toMatchObject({ batchId: 2, currentBatchId: 1 }),
  );
  expect(pay).not.toHaveBeenCalled();
});

const person = (participantId: number, batchId: number, participantMode: number) => ({
  participantId,
  metaInfo: JSON.stringify({ batchId, participantMode }),
});
/** The learner's own batch, in which they have a seat or wait for one, and another with one participant. */
const batches = (place: 'seat' | 'waitlist', settings: object) => [
  { batchId: 1, batchMetaData: '{}', batchParticipants: [person(7, 1, place === 'seat' ? 1 : 2)] },
  {
    batchId: 2,
    batchName: 'May',
    batchMetaData: JSON.stringify(settings),
    batchParticipants: [person(8, 2, 1)],
  },
];
const full = { capacity: 1, allowWaitList: true };
const free = { capacity: 2, allowWaitList: true };
const nominations = { isNominationBatch: true };
const ofWaitlist = 'May only has places on the waitlist';

it.each([
  ['asks before they give up a seat for a waitlist', 9, batches('seat', full), null, ofWaitlist],
  ['asks before they give up a seat for a nomination', 10, batches('seat', nominations), null, 'nominations'],
  ['moves them from one waitlist to another', 11, batches('waitlist', full), null, ''],
  ['asks, too, once the last seat is taken', 12, batches('seat', free), batches('seat', full), ofWaitlist],
  ['asks, too, once they have a seat', 13, batches('waitlist', full), batches('seat', full), ofWaitlist],
])('for a learner in a batch, %s', async (_, moduleId, listed, changed, question) => {
  signInWith({}, { userId: 7 });
  const ask = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  const moduleData = new LearnerModule({
    moduleId,
    moduleType: 4,
    audienceMeta: JSON.stringify({ batchId: 1, enrollmentType: 2 }),
    discoverabilityData: { isSelfEnrollmentAllowed: true },
  });
  server.answer('getModuleBatchesAndDetail', { moduleBatch: listed, totalBatchCount: 2 });
  server.answer('selfChangeBatch', { status: true });
  const page = { moduleData, enrolledBatchId: 1, batchToEnroll: 1, enrollStatus: 3 };
  const Batches = tabsOfModule(moduleData).find(({ route }) => route === 'MODULE_DETAILS_BATCHES')!.view;
  render(
    <ModuleDetailsViewContext.Provider value={page as unknown as ModuleDetailsContext}>
      <Batches navigation={{}} route={{ key: '', name: '' }} />
    </ModuleDetailsViewContext.Provider>,
  );
  const move = await screen.findByText('Enroll now');
  if (changed) server.answer('getModuleBatchesAndDetail', { moduleBatch: changed, totalBatchCount: 2 });
  fireEvent.click(move);
  if (question) {
    await waitFor(() => expect(ask).toHaveBeenCalledTimes(1));
    expect(server.lines().join()).not.toContain('selfChangeBatch');
    expect(ask.mock.calls[0][0].message).toContain(question);
    ask.mock.calls[0][0].onNegative?.();
  }
  await waitFor(() => expect(server.bodyOf('selfChangeBatch')).toMatchObject({ batchId: 2 }));
  expect(ask).toHaveBeenCalledTimes(question ? 1 : 0);
});

it.each([
  [
    'activities',
    'MODULE_DETAILS_ACTIVITIES',
    'getActivitiesUnderModuleForLearner',
    (name: string) => [{ activityId: 1, activityType: 1, mappingType: 1, isValid: true, name }],
  ],
  [
    'learners',
    'MODULE_DETAILS_USERS',
    'getLearnerModuleAnalytics',
    (userDisplayName: string) => [{ userId: 9, userDisplayName, totalCount: 1 }],
  ],
  [
    'batches',
    'MODULE_DETAILS_BATCHES',
    'getModuleBatchesAndDetail',
    (batchName: string) => ({ moduleBatch: [{ batchId: 2, batchName }], totalBatchCount: 1 }),
  ],
])('shows the newest %s after a long absence', async (_, tab, path, replyWith) => {
  signInWith({}, { userId: 7, allowOffline: () => false });
  const moduleData = new LearnerModule({ moduleId: 21, moduleType: 4 });
  const Tab = tabsOfModule(moduleData).find(({ route }) => route === tab)!.view;
  server.answer(path, replyWith('Last night'));
  render(
    <ModuleDetailsViewContext.Provider value={{ moduleData } as unknown as ModuleDetailsContext}>
      <Tab navigation={{ setParams: () => {} }} route={{ key: '', name: '' }} />
    </ModuleDetailsViewContext.Provider>,
  );
  await screen.findByText('Last night');
  server.answer(path, replyWith('This morning'));
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await screen.findByText('This morning');
});

it('loads the activities again only once they are seen, however often an open one is saved', async () => {
  signInWith({}, { userId: 7, allowOffline: () => false });
  const moduleData = new LearnerModule({ moduleId: 22, moduleType: 1 });
  const Activities = tabsOfModule(moduleData).find(
    ({ route }) => route === 'MODULE_DETAILS_ACTIVITIES',
  )!.view;
  server.answer('getActivitiesUnderModuleForLearner', []);
  const page = (isInView: boolean) => (
    <ModuleDetailsViewContext.Provider value={{ moduleData } as unknown as ModuleDetailsContext}>
      <PageInView value={isInView}>
        <Activities navigation={{}} route={{ key: '', name: '' }} />
      </PageInView>
    </ModuleDetailsViewContext.Provider>
  );
  const { rerender } = render(page(false));
  await waitFor(() => expect(server.sent).toHaveLength(1));
  for (let times = 1; times <= 2; times++) act(() => fireRefreshEvents('savedProgress'));
  expect(server.sent).toHaveLength(1);
  rerender(page(true));
  await waitFor(() => expect(server.sent).toHaveLength(2));
});
