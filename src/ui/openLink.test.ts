import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { dialogs } from './dialogs/dialogs';
import { openLink } from './openLink';

const server = fakeServer();
vi.mock('./dialogs/dialogs', () => ({ dialogs: { show: vi.fn() } }));

it('offers to open a window that the browser has blocked, and gives the new page no access to the app', async () => {
  const page = { opener: window };
  const open = vi.spyOn(window, 'open').mockReturnValueOnce(null);
  await openLink('https://meet.test/1');
  open.mockReturnValueOnce(page as unknown as Window);
  const [{ buttons = [] }] = vi.mocked(dialogs.show).mock.calls[0];
  buttons.find(({ text }) => text === 'Open')?.onPress?.();
  expect(open.mock.calls.map(([url]) => url)).toEqual(['https://meet.test/1', 'https://meet.test/1']);
  expect(page.opener).toBeNull();
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it('shows a notice when no app can open the address', async () => {
  await openLink('nothing:1');
  expect(server.showSnackbar).toHaveBeenCalledOnce();
});
