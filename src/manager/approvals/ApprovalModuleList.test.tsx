import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { DialogHost } from '../../ui/dialogs/DialogHost';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ApprovalModuleList } from './ApprovalModuleList';
import { ApprovalViewHelper } from './ApprovalViewHelper';

const server = fakeServer({ approvalWorkflowAPIUrl: 'https://approvals.test/' });
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

beforeEach(() => signInWith({}, { userId: 7 }));

const request = (entityId: number, mapping: object = {}): any => ({
  workflowId: 31,
  entityId,
  entityName: `Module ${entityId}`,
  entityType: 'ILT',
  userId: 9,
  userDisplayName: 'Kofi Mensah',
  requestedById: 9,
  age: 2,
  approverMappings: [{ orderNo: 1, approverId: 7, status: 'IN_PROGRESS', ...mapping }],
});

const page = (params = {}) => (
  <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
    <ApprovalModuleList navigation={fakeNavigation()} route={{ key: '', name: '', params } as any} />
    <DialogHost />
  </SafeAreaProvider>
);
const open = (params = {}) => render(page(params));

test.each([
  ['by its status', () => server.refuse('approval-action')],
  ['in its reply', () => server.answer('approval-action', false)],
])(
  'an answer refused %s is not shown as given, keeps the reason and can be sent again',
  async (_, refuse) => {
    const refreshed = vi.fn();
    AppEvents.bind('peopleEvaluation:refresh', refreshed);
    server.answer('workflows/request', { data: [request(5)], isTruncated: false });
    refuse();
    open();
    fireEvent.click(await screen.findByTestId('approval-decline'));
    fireEvent.change(await screen.findByTestId('decline-reason'), { target: { value: 'Too early' } });
    fireEvent.click(screen.getByTestId('decline-confirm'));

    const { module, notification } = CurrentLanguage.Language;
    await screen.findByText(module.approvalActionFailAlert);
    expect(screen.queryByText(notification.declinedText)).toBeNull();
    expect(refreshed).not.toHaveBeenCalled();

    server.answer('approval-action', true);
    fireEvent.click(screen.getByTestId('decline-confirm'));
    await screen.findByText(notification.declinedText);
    expect(server.bodyOf('approval-action')).toMatchObject({ action: 'REJECTED', comments: 'Too early' });
    expect(refreshed).toHaveBeenCalledTimes(1);
  },
);

test('an answered request shows its answer when the user comes back, though the server still lists it as open', async () => {
  const refreshed = vi.fn();
  AppEvents.bind('refreshClassroomBatches', refreshed);
  server.answer('workflows/request', { data: [request(5)], isTruncated: false });
  server.answer('approval-action', true);
  const { unmount } = open();
  fireEvent.click(await screen.findByTestId('approval-approve'));
  fireEvent.click(within(await screen.findByTestId('alert')).getByText('Approve'));
  await screen.findByText('Approved');
  // The learner now has a seat, so the lists of batches have to reload.
  expect(refreshed).toHaveBeenCalledTimes(1);
  unmount();
  open();
  await screen.findByText('Approved');
  expect(screen.queryByTestId('approval-approve')).toBeNull();
});

test('a reason typed for one request does not appear at another', async () => {
  server.answer('workflows/request', { data: [request(5), request(6)], isTruncated: false });
  open();
  const begunFor = async (entityId: number) => {
    const item = within(await screen.findByTestId(`approval-request-${entityId}`));
    fireEvent.click(item.getByTestId('approval-decline'));
    return screen.findByTestId('decline-reason');
  };
  fireEvent.change(await begunFor(5), { target: { value: 'Too early' } });
  fireEvent.click(screen.getByTestId('decline-cancel'));
  await waitFor(() => expect(screen.queryByTestId('decline-reason')).toBeNull());
  expect(await begunFor(6)).toHaveProperty('value', '');
});

test.each([
  ['DECLINED', 'Declined', false],
  ['ACCEPTED', 'Approved', true],
])(
  'after a refused answer, the request shows the decision that the server has: %s',
  async (status, text, isTold) => {
    server.answer('workflows/request', { data: [request(5)], isTruncated: false });
    server.answer('workflows/history', { data: [request(4), request(5, { status })], isTruncated: false });
    server.refuse('approval-action', 404);
    open();
    fireEvent.click(await screen.findByTestId('approval-decline'));
    fireEvent.change(await screen.findByTestId('decline-reason'), { target: { value: 'Too early' } });
    fireEvent.click(screen.getByTestId('decline-confirm'));
    await screen.findByText(text);
    const { approvalAlreadyGiven } = CurrentLanguage.Language.module;
    await waitFor(() => expect(screen.queryByText(approvalAlreadyGiven) !== null).toBe(isTold));
  },
);

test('the search for an earlier answer ends when the server repeats the same page of the history', async () => {
  server.answer('workflows/request', { data: [request(5)], isTruncated: false });
  server.answer('workflows/history', { data: [request(4)], isTruncated: true });
  server.refuse('approval-action', 404);
  open();
  fireEvent.click(await screen.findByTestId('approval-decline'));
  fireEvent.change(await screen.findByTestId('decline-reason'), { target: { value: 'Too early' } });
  fireEvent.click(screen.getByTestId('decline-confirm'));
  await screen.findByText(CurrentLanguage.Language.module.approvalActionFailAlert);
});

test('a notification finds its request on a later page', async () => {
  server.answer('offset=0', { data: [request(1), request(2)], isTruncated: true });
  server.answer('offset=10', { data: [request(3), request(4)], isTruncated: true });
  open({ isLearner: true, filterEntityId: 3 });
  await screen.findByText('Module 3');
  expect(screen.queryByText('Module 4')).toBeNull();
  await waitFor(() => expect(server.sent).toHaveLength(2));

  // A search without results must not switch to the history.
  server.answer('SearchText=z', { data: [], isTruncated: false });
  fireEvent.change(screen.getByTestId('approval-search'), { target: { value: 'z' } });
  fireEvent.keyDown(screen.getByTestId('approval-search'), { key: 'Enter' });
  await screen.findByText(CurrentLanguage.Language.module.noRequests);
  expect(screen.getByTestId('approval-search')).toHaveProperty('value', 'z');
  expect(server.lines().join()).not.toContain('history');
});

test.each([
  ['ACCEPTED', 'Approved'],
  ['DECLINED', 'Declined'],
  ['IN_PROGRESS', 'Pending Response'],
  ['', 'Approved'],
])('the history calls "%s" %s', (status, text) => {
  const rows = ApprovalViewHelper.approverCardItem(request(1, { status }), true, true);
  expect(rows.at(-1)).toMatchObject({ value: text, shouldHide: false });
});

test('what a later level has declined is declined for the learner; approvers see their own answer', () => {
  const approverMappings = [{ status: 'ACCEPTED' }, { status: 'DECLINED' }];
  const statusFor = (isLearner: boolean) =>
    ApprovalViewHelper.approverCardItem({ ...request(1), approverMappings }, isLearner, true).at(-1)?.value;
  expect(statusFor(true)).toBe('Declined');
  expect(statusFor(false)).toBe('Approved');
});

test('a notification about a decided request opens the history, the next one the open requests', async () => {
  server.answer('workflows/request', { data: [request(4)], isTruncated: false });
  server.answer('workflows/history', { data: [request(4), request(5)], isTruncated: false });
  const { rerender } = open({ isLearner: true, filterEntityId: 5 });
  expect(await screen.findByText('Module 5')).toBeTruthy();
  expect(screen.queryByText('Module 4')).toBeNull();

  rerender(page({ isLearner: true, filterEntityId: 4 }));
  expect(await screen.findByText('Module 4')).toBeTruthy();
  const { requests } = CurrentLanguage.Language.peopleEvaluation;
  expect(screen.getByRole('tab', { name: requests }).getAttribute('aria-selected')).toBe('true');
});
