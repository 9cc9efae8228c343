import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { ApplicationSettingId as Id } from '../../../core/settings/ids';
import type { BatchRecord } from '../../../models/classroom/ModuleBatch';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { queryClient } from '../../../ui/lists/queryClient';
import { ModuleBatchesTabView } from './ModuleBatchesTabView';

vi.mock('../../../ui/lists/List', () => ({
  List: ({ items, renderItem, loadNextPage }: any) => (
    <div>
      {items.map((item: any, index: number) => (
        <div key={index}>{renderItem({ item, index })}</div>
      ))}
      <button type="button" onClick={loadNextPage}>
        more
      </button>
    </div>
  ),
}));

const LIST = 'api/module/getModuleBatchesAndDetail';
const { NOT_ENROLLED } = LearnerModule.EnrollmentStatus;
const json = JSON.stringify;

const server = fakeServer();
const navigation = fakeNavigation({
  goBack: vi.fn(),
  navigate: vi.fn(),
  setParams: vi.fn(),
  getState: () => ({ type: 'stack', key: 'stack' }) as any,
  dispatch: vi.fn(),
});
const enrollToModule = vi.fn();
const enrollToNewSkill = vi.fn();
const rules = [{ minThreshold: 500, maxThreshold: 900, approvalManagerTypes: [1] }];

beforeEach(() => {
  vi.clearAllMocks();
  signInWith(
    { [Id.MODULES_CONFIGURATION]: { classroomModuleConfig: { approvalRules: rules } } },
    { userId: 7, email: 'ann@x.org' },
  );
});

afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
});

const people = (modes: number[], batchId = 1) =>
  modes.map((participantMode, index) => ({
    participantId: index + 50,
    metaInfo: json({ batchId, participantMode }),
  }));
const batch = (settings: object, more: BatchRecord = {}): BatchRecord => ({
  batchId: 1,
  batchName: 'May',
  batchStatus: 2,
  batchMetaData: json(settings),
  ...more,
});

async function draw(batches: BatchRecord[], record: LearnerModuleRecord = {}, more: object = {}) {
  server.answer(LIST, { moduleBatch: batches, totalBatchCount: batches.length, ...more });
  const moduleData = Object.assign(new LearnerModule({ moduleId: 5, moduleType: 4, ...record }), record);
  render(
    <ModuleBatchesTabView
      moduleData={moduleData}
      enrollStatus={NOT_ENROLLED}
      enrolledBatchId={0}
      batchToEnroll={0}
      enrollToModule={enrollToModule}
      enrollToNewSkill={enrollToNewSkill}
      openModule={vi.fn()}
      navigation={navigation}
    />,
  );
  return within(await screen.findByTestId('batch-1'));
}

const [CONFIRMED, WAITING] = [1, 2];
const me = { participantId: 7, metaInfo: json({ batchId: 1, participantMode: CONFIRMED }) };
const meWaiting = { participantId: 7, metaInfo: json({ batchId: 1, participantMode: WAITING }) };
const own = { audienceMeta: json({ batchId: 1 }) };
const full = { capacity: 2, allowWaitList: true, waitlistCapacity: 2 };
const DAY = 86_400_000;
const yesterday = new Date(Date.now() - DAY).toISOString();

it.each<[string, BatchRecord, LearnerModuleRecord, texts: (string | RegExp)[], buttons: string[]]>([
  ['no limit', batch({}), {}, ['Seats available: Unlimited'], ['Enroll now']],
  [
    'one seat',
    batch({ capacity: '2' }, { batchParticipants: people([CONFIRMED]) }),
    {},
    ['Seats available: 1'],
    ['Enroll now'],
  ],
  [
    'no seat',
    batch({ capacity: 1 }, { batchParticipants: people([CONFIRMED]) }),
    {},
    ['No seats available'],
    [],
  ],
  [
    'no seat, where the batch has its id as a text',
    batch({ capacity: 1 }, { batchId: '1' as any, batchParticipants: people([CONFIRMED]) }),
    {},
    ['No seats available'],
    [],
  ],
  [
    'the own place on a waitlist, where all ids are texts',
    batch({}, { batchId: '1' as any, batchParticipants: [{ ...meWaiting, participantId: '7' as any }] }),
    { audienceMeta: json({ batchId: '1' }) },
    ['Waitlisted'],
    [],
  ],
  [
    'a waitlist',
    batch(full, { batchParticipants: people([CONFIRMED, CONFIRMED, WAITING]) }),
    {},
    ['Seats: Full', 'Places on the waitlist: 1'],
    ['Enroll now'],
  ],
  [
    'a full waitlist',
    batch(full, { batchParticipants: people([CONFIRMED, CONFIRMED, WAITING, WAITING]) }),
    {},
    ['No seats available'],
    [],
  ],
  [
    'seats to be allocated',
    batch({ allowedEnrollmentType: 1 }, { availableEnrollmentMode: WAITING }),
    {},
    ['Seats: Waiting to be allocated', 'Places on the waitlist: Unlimited'],
    ['Enroll now'],
  ],
  ['closed registration', batch({ registrationClosingDate: yesterday }), {}, ['No seats available'], []],
  [
    'the own batch',
    batch({ capacity: 1 }, { batchParticipants: [me] }),
    own,
    ['No seats available'],
    ['Learn now'],
  ],
  [
    'a nomination',
    batch({ isNominationBatch: true }, { batchParticipants: [meWaiting] }),
    own,
    ['Nominated', /^You can nominate/],
    ['Decline'],
  ],
])('shows %s', async (_, record, module, texts, buttons) => {
  const row = await draw([record], module);
  for (const text of texts) expect(row.getByText(text)).toBeTruthy();
  expect(row.queryAllByRole('button').map((button) => button.textContent)).toEqual(buttons);
});

it.each<[string, settings: object, batchEndDate: string, isOpen: boolean]>([
  ['ended last night', {}, new Date(2026, 2, 5, 23).toISOString(), false],
  ['ended on a day without a time', {}, '2026-03-05', false],
  ['ended earlier today', {}, new Date(2026, 2, 6, 8).toISOString(), true],
  ['has no end', {}, '0001-01-01T00:00:00', true],
  ['takes nominations', { isNominationBatch: true }, '2026-03-05', true],
])('offers no batch whose last day is over: one that %s', async (_, settings, batchEndDate, isOpen) => {
  vi.useFakeTimers({ now: new Date(2026, 2, 6, 9), toFake: ['Date'] });
  const row = await draw([batch(settings, { batchEndDate })]);
  expect(row.queryByText('Enroll now') !== null).toBe(isOpen);
  expect(row.queryByText('No seats available') === null).toBe(isOpen);
});

it('stops offering a batch at the end of its last day', async () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 23, 30), shouldAdvanceTime: true });
  const row = await draw([batch({}, { batchEndDate: new Date(2026, 2, 5, 17).toISOString() })]);
  expect(row.getByText('Enroll now')).toBeTruthy();
  act(() => vi.advanceTimersByTime(DAY / 24));
  expect(row.queryByText('Enroll now')).toBeNull();
});

it('shows no button while an approval is pending', async () => {
  const pending = { approvalPendingsList: [{ batchId: 1, isApprovalPending: true }] };
  const row = await draw([batch({})], {}, pending);
  expect(row.getByText('Pending')).toBeTruthy();
  expect(row.queryAllByRole('button')).toEqual([]);
});

it.each([
  [true, enrollToModule, enrollToNewSkill],
  [false, enrollToNewSkill, enrollToModule],
])(
  'enrols once, however often it is pressed (with the skill: %s)',
  async (isEnrolledInSkill, asked, other) => {
    let finish = () => {};
    asked.mockReturnValue(
      new Promise<void>((resolve) => {
        finish = resolve;
      }),
    );
    const row = await draw([batch({})], { isEnrolledInSkill });
    const button = row.getByRole('button', { name: 'Enroll now' });
    fireEvent.click(button);
    fireEvent.click(button);
    expect(asked).toHaveBeenCalledTimes(1);
    expect(other).not.toHaveBeenCalled();
    expect(button.getAttribute('aria-disabled')).toBe('true');
    await act(async () => finish());
    expect(row.getByRole('button', { name: 'Enroll now' }).getAttribute('aria-disabled')).not.toBe('true');
  },
);

it('asks the manager to approve an expensive batch, and says why that failed', async () => {
  const show = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  server.answer('requestEnrollmentApproval/5/1/7/2', { errorCode: 6 });
  const row = await draw([batch({ costperlearner: '500' })]);
  fireEvent.click(row.getByText('Enroll now'));
  expect(navigation.goBack).toHaveBeenCalledTimes(1);
  await act(async () => show.mock.calls[0][0].onPositive?.());
  expect(show.mock.calls[1][0].message).toContain('Your manager has no email address');
  expect(enrollToModule).not.toHaveBeenCalled();
});

it('notifies the lists behind when a nomination was declined', async () => {
  const show = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  const heard = vi.fn();
  AppEvents.bind('removeUnEnrolledModule', heard);
  AppEvents.bind('refreshTodo', heard);
  server.answer('updateInviteeStatus/5?batchId=1', { status: true });
  const row = await draw([batch({ isNominationBatch: true }, { batchParticipants: [meWaiting] })], own);
  fireEvent.click(row.getByText('Decline'));
  await act(async () => show.mock.calls[0][0].onNegative?.());
  expect(heard.mock.calls).toEqual([[{ moduleId: 5 }], []]);
  expect(navigation.dispatch).toHaveBeenCalledTimes(1);
});

it('searches, goes on after a failed page, and offers a retry when nothing has loaded', async () => {
  server.refuse(LIST);
  render(
    <ModuleBatchesTabView
      {...({ moduleData: new LearnerModule({ moduleId: 6 }), enrollStatus: NOT_ENROLLED } as any)}
      navigation={navigation}
    />,
  );
  const ten = Array.from({ length: 10 }, (_, index) => batch({}, { batchId: index + 1 }));
  const retry = await screen.findByText('Try again');
  server.answer(LIST, { moduleBatch: ten, totalBatchCount: 11 });
  fireEvent.click(retry);
  await screen.findByTestId('batch-10');
  const recover = server.refuse(LIST);
  await act(async () => fireEvent.click(screen.getByText('more')));
  recover();
  server.answer(LIST, { moduleBatch: [batch({}, { batchId: 11 })], totalBatchCount: 11 });
  await act(async () => fireEvent.click(screen.getByText('more')));
  expect(server.lines().at(-1)).toContain('offset=10&totalCount=11');

  const count = server.sent.length;
  const field = screen.getByTestId('batch-search');
  fireEvent.change(field, { target: { value: '  ' } });
  fireEvent.keyDown(field, { key: 'Enter' });
  expect(server.sent).toHaveLength(count);
});

it.each([
  ['the own batch', own, [me], true],
  ['another batch', {}, [], false],
])('lets the learner join the sessions of %s: $3', async (_, module, batchParticipants, isOpen) => {
  signInWith(
    { [Id.SYSTEM_CONFIGURATION]: { clientDefaults: { enableHybridClassroom: true } } },
    { userId: 7 },
  );
  const now = new Date().toISOString();
  const session = {
    sessionStartDate: now,
    sessionEndDate: now,
    liveProviderDetail: { providerType: 50001 },
  };
  const row = await draw([batch({}, { batchParticipants, iltBatchSessions: [session] as any })], module);
  fireEvent.click(row.getByText('Sessions'));
  expect(row.queryByText('Join now') !== null).toBe(isOpen);
});
