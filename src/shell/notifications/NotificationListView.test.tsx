import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeTray } from '../../../test/fakeTray';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import type { AlertNotice } from '../../core/notices';
import { registerFeatures } from '../../features';
import { notificationEventTypes as types } from '../../models/notificationEventTypes';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { allFeatures } from '../registry';
import { NotificationListView } from './NotificationListView';
import { useNotifications } from './useNotifications';

interface Row {
  notificationId: string;
  eventType: number;
  notificationText: string;
  isRead?: boolean;
  eventData?: object;
  entityId?: number;
}

const navigation = fakeNavigation({ setOptions: vi.fn(), navigate: vi.fn(), goBack: vi.fn() });
const server = fakeServer({ notificationsMicroServiceAPIUrl: 'https://n.test/' });
const counts: unknown[] = [];
const hearCount = (count: unknown) => counts.push(count);
let rows: Row[];
let failing = '';

const row = (id: number, more: Partial<Row> = {}): Row => ({
  notificationId: `n${id}`,
  eventType: types.TEAM_MEMBER_ACCEPTED,
  notificationText: `<p>News <b>${id}</b></p>`,
  ...more,
});

/** Answers like the server of schools: pages start at a number, and the count is a separate request. */
function serve({ url }: { url: string }) {
  const path = new URL(url).pathname;
  if (failing && path.includes(failing)) return new Response('', { status: 500 });
  const [, skip, take] = path.match(/getNotifications\/(\d+)\/(\d+)/) ?? [];
  if (take) return Response.json(rows.slice(Number(skip), Number(skip) + Number(take)));
  if (path.endsWith('count')) return Response.json(rows.filter(({ isRead }) => !isRead).length);
  const [, id] = path.match(/deleteNotification\/(.+)/) ?? [];
  rows = id ? rows.filter(({ notificationId }) => notificationId !== id) : [];
  return Response.json({ status: true });
}

beforeEach(async () => {
  registerFeatures();
  await allFeatures();
  failing = '';
  counts.length = 0;
  // Every dialog is answered with "Yes".
  server.showAlert.mockImplementation(({ buttons }: AlertNotice) =>
    buttons?.find(({ text }) => text === 'Yes')?.onPress?.(),
  );
  server.answer('', serve);
  signInWith({}, { userId: 7, isK12Segment: () => true });
  AppEvents.bind('inappnotification:refresh', hearCount);
});
afterEach(() => {
  AppEvents.unbind('inappnotification:refresh', hearCount);
  queryClient.clear();
  vi.clearAllMocks();
});

const show = (params?: object) =>
  render(<NotificationListView navigation={navigation} route={{ key: 'k', name: 'n', params }} />);
const title = () => navigation.setOptions.mock.lastCall?.[0].title;
const deleteFirst = () => fireEvent.click(screen.getAllByTestId('notification-delete')[0]);

it('removes a row only after the server has deleted it, and updates the unread count', async () => {
  rows = [row(1), row(2, { isRead: true }), row(3)];
  show();
  await screen.findByText('3');
  await waitFor(() => expect(title()).toBe('Notifications (2)'));

  failing = 'deleteNotification';
  deleteFirst();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(screen.getByText('1')).toBeTruthy();

  failing = '';
  deleteFirst();
  await waitFor(() => expect(screen.queryByText('1')).toBeNull());
  expect(title()).toBe('Notifications (1)');
  deleteFirst();
  await waitFor(() => expect(screen.queryByText('2')).toBeNull());
  expect(title()).toBe('Notifications (1)');
  deleteFirst();
  await screen.findByText('You’re all caught up');
  expect([title(), counts.at(-1)]).toEqual(['Notifications', -1]);
});

it('fills the few lines of a row with words, also where a text has empty lines', async () => {
  rows = [row(1, { notificationText: 'Dear Asha,\n\nyour class begins.' })];
  show();
  await screen.findByText('Dear Asha, your class begins.');
});

it('moves the keyboard’s focus from a deleted row to the one that takes its place', async () => {
  rows = [row(1), row(2), row(3)];
  show();
  await screen.findByText('3');
  for (const [place, next] of [
    [1, 'n3'],
    [1, 'n1'],
  ] as const) {
    const button = screen.getAllByTestId('notification-delete')[place];
    button.focus();
    fireEvent.click(button);
    await waitFor(() => expect(document.activeElement).toBe(screen.getByTestId(`notification-${next}`)));
  }
});

it('takes in new notifications while it is open, but only at its top', async () => {
  rows = [row(1)];
  const { container } = show();
  await screen.findByText('1');
  const arrive = (id: number) => {
    rows = [row(id), ...rows];
    act(() => AppEvents.fire('inappnotification:refresh'));
  };
  arrive(2);
  await screen.findByText('2');

  const list = [...container.querySelectorAll('div')].find(
    (element) => getComputedStyle(element).overflowY === 'auto',
  )!;
  const scrollTo = (top: number) => {
    list.scrollTop = top;
    fireEvent.scroll(list);
  };
  scrollTo(200);
  arrive(3);
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryByText('3')).toBeNull();
  scrollTo(0);
  await screen.findByText('3');
});

it('loads the next rows when all loaded ones have been deleted', async () => {
  rows = Array.from({ length: 11 }, (_, index) => row(index));
  const { result } = renderHook(() => useNotifications(vi.fn()));
  await waitFor(() => expect(result.current.items).toHaveLength(10));
  await act(async () => {
    for (const { notificationId } of [...result.current.items]) await result.current.dismiss(notificationId);
  });
  await waitFor(() => expect(result.current.items.map((item) => item.notificationId)).toEqual(['n10']));
  expect(counts).not.toContain(-1);
});

it.each([
  ['deleteNotifications', 'News', 1],
  ['', 'You’re all caught up', 0],
])('clears all, or shows the list again (failing: "%s")', async (broken, text, messages) => {
  rows = [row(1)];
  show();
  await screen.findByText('1');
  failing = broken;
  fireEvent.click(screen.getByTestId('notification-clear-all'));
  await waitFor(() => expect(screen.queryByText('1')).toBeNull());
  await screen.findByText(text, { exact: false });
  expect(server.showSnackbar).toHaveBeenCalledTimes(messages);
});

it('shows the rows that could not be cleared without waiting for another reply', async () => {
  rows = [row(1)];
  show();
  await screen.findByText('1');
  failing = 'deleteNotifications';
  server.hold('getNotifications');
  fireEvent.click(screen.getByTestId('notification-clear-all'));
  await waitFor(() => expect(screen.queryByText('1')).toBeNull());
  await screen.findByText('1');
});

it.each([
  ['one', 'deleteNotification/', deleteFirst, ['2', 'chat', 'unknown']],
  [
    'all',
    'deleteNotifications',
    () => fireEvent.click(screen.getByTestId('notification-clear-all')),
    ['chat', 'unknown'],
  ],
])(
  'removes notifications from the phone, too, once the server has deleted them: %s',
  async (_, path, press, left) => {
    const invitation = types.TEAM_INVITATION;
    rows = [
      row(1, { eventType: invitation, entityId: 1 }),
      row(2, { eventType: invitation, entityId: 2 }),
      row(3),
    ];
    const tray = fakeTray(
      { name: '1', eventType: String(invitation), entityId: '1' },
      { name: '2', eventType: invitation, entityId: 2 },
      { name: 'chat', eventType: types.CHAT, entityId: 1 },
      { name: 'unknown', eventType: types.TEAM_MEMBER_ACCEPTED },
    );
    show();
    await screen.findByText('3');
    failing = path;
    press();
    await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
    expect(tray.shown).toHaveLength(4);
    failing = '';
    await screen.findByText('3');
    press();
    await waitFor(() => expect(tray.shown.map((one) => 'name' in one && one.name)).toEqual(left));
  },
);

const training = { ojtName: 'Yaw brake', result: 'FAIL', score: 40, conductedBy: null };

it.each<[string, boolean]>([
  ['a tapped row', false],
  ['a push message, which has no id', true],
])(
  'shows a failed training for %s, and deletes the notification when that is closed',
  async (_, isPushed) => {
    rows = [row(1), row(2, { eventType: types.OJT_COMPLETE, eventData: training })];
    const { notificationId: __, ...pushed } = rows[1];
    show(isPushed ? { fromOjtCompleteModule: true, notification: pushed } : undefined);
    await screen.findByText('2');
    if (!isPushed) fireEvent.click(screen.getByTestId('notification-n2'));
    expect((await screen.findByTestId('result')).textContent).toBe('FAIL');
    expect(screen.getByText('You’ve completed')).toBeTruthy();
    expect(screen.queryByText('Congratulations!')).toBeNull();
    // The trainer has left the company.
    expect(screen.queryByText(/^Conducted by/)).toBeNull();
    expect(rows).toHaveLength(2);
    failing = 'deleteNotification';
    fireEvent.click(screen.getByTestId('ojt-completed-close'));
    await waitFor(() =>
      expect([server.showSnackbar.mock.calls.length, screen.queryByTestId('result')]).toEqual([1, null]),
    );
    failing = '';
    fireEvent.click(screen.getByTestId('notification-n2'));
    await screen.findByTestId('result');
    fireEvent.click(screen.getByTestId('ojt-completed-close'));
    await waitFor(() => expect(rows.map(({ notificationId }) => notificationId)).toEqual(['n1']));
  },
);

it('deletes the notification of a push message that was closed before the list had loaded', async () => {
  rows = [row(1), row(2, { eventType: types.OJT_COMPLETE, eventData: training })];
  const { notificationId: _, ...pushed } = rows[1];
  const release = server.hold('getNotifications/');
  show({ fromOjtCompleteModule: true, notification: pushed });
  fireEvent.click(await screen.findByTestId('ojt-completed-close'));
  await release(rows);
  await waitFor(() => expect(rows.map(({ notificationId }) => notificationId)).toEqual(['n1']));
  await waitFor(() => expect(screen.queryByText('2')).toBeNull());
});
