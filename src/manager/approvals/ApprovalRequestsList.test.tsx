import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { DialogHost } from '../../ui/dialogs/DialogHost';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ApprovalRequestsList } from './ApprovalRequestsList';
import type { ApprovalListOptions } from './ApprovalWorkflowAPIHelper';

vi.mock('../../ui/lists/List', () => ({
  List: ({ items, renderItem, loadNextPage }: any) => (
    <>
      {items.map((item: any) => (
        <div key={item.entityId}>{renderItem({ item })}</div>
      ))}
      <button type="button" onClick={loadNextPage}>
        End
      </button>
    </>
  ),
}));

const server = fakeServer({ approvalWorkflowAPIUrl: 'https://approvals.test/' });
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

it('skips no request after an answer and a reload that fails on the way', async () => {
  signInWith({}, { userId: 7 });
  server.answer('approval-action', true);
  const ask = vi.fn(async ({ offset }: ApprovalListOptions) => ({
    data: [
      {
        workflowId: 31,
        entityId: offset,
        entityType: 'ILT',
        userId: 9,
        approverMappings: [{ approverId: 7 }],
      } as any,
    ],
    isTruncated: true,
  }));
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <ApprovalRequestsList
        approvalRequestsApi={ask}
        setModalDetails={() => {}}
        navigation={fakeNavigation()}
      />
      <DialogHost />
    </SafeAreaProvider>,
  );
  const first = within(await screen.findByTestId('approval-request-0'));
  fireEvent.click(screen.getByText('End'));
  await screen.findByTestId('approval-request-1');
  fireEvent.click(first.getByTestId('approval-approve'));
  fireEvent.click(within(await screen.findByTestId('alert')).getByText('Approve'));
  await screen.findByText('Approved');

  const answer = ask.getMockImplementation()!;
  ask.mockImplementationOnce(answer).mockRejectedValueOnce(new Error('down'));
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledOnce());
  fireEvent.click(screen.getByText('End'));
  await waitFor(() => expect(ask).toHaveBeenCalledTimes(5));
  // Two requests are listed, and one of them has left the server's list.
  expect(ask.mock.lastCall?.[0].offset).toBe(1);
});
