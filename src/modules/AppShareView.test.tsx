import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { session } from '../core/session/session';
import { CorpUser } from '../models/user/CorpUser';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { queryClient } from '../ui/lists/queryClient';
import { AppShareView } from './AppShareView';

const forwardMessage = vi.hoisted(() => vi.fn());
vi.mock('../social/chat/ChatConnectionHelper', () => ({ ChatConnectionHelper: { forwardMessage } }));

const server = fakeServer();
const navigate = vi.fn();
const frame = { x: 0, y: 0, width: 390, height: 844 };
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

const permissions = (...ids: (number | string)[]) => ({
  userSkillRoleInfo: { permissions: ids.map((permissionId) => ({ permissionId })) },
});

async function open(...ids: (number | string)[]) {
  server.answer('getBuzzPosts', permissions(...ids));
  server.answer('getUserSkillInfo', permissions(...ids));
  const sheet = createRef<ModalBoxHandle>();
  const metaData = { actionContext: 2, contextId: 9, actionUrl: '', contextMeta: {} } as any;
  render(
    <SafeAreaProvider initialMetrics={{ frame, insets }}>
      <AppShareView
        forwardedRef={sheet}
        navigation={fakeNavigation({ navigate })}
        shareConfig={{ postContent: 'Have a look.', metaData }}
      />
    </SafeAreaProvider>,
  );
  act(() => sheet.current?.open());
  await screen.findByTestId('share-outside');
  return sheet;
}

/** Waits until the row is enabled again: all rows are disabled while something is being shared. */
async function choose(way: string) {
  const row = screen.getByTestId(way);
  await waitFor(() => expect(row.getAttribute('aria-disabled')).not.toBe('true'));
  fireEvent.click(row);
}

beforeEach(() => {
  navigate.mockClear();
  queryClient.clear();
  session.setAppUser(new CorpUser({ userId: 7 }) as any);
});

it.each([
  ['who may write posts', [22], true],
  ['who may write them only as a trainer', [21], false],
  ['who may write posts, where the server sends ids as texts', ['22'], true],
])('offers to post to learners %s: %s', async (_, ids, isOffered) => {
  await open(...ids);
  expect(screen.queryByTestId('share-feed') !== null).toBe(isOffered);
});

it('opens the editor with a draft about the module, even at a second try', async () => {
  await open(22);
  await choose('share-feed');
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  server.answer('createBuzzPost', { buzzPostId: 31 });
  await choose('share-feed');
  await waitFor(() => expect(navigate).toHaveBeenCalledTimes(1));
  expect(server.bodyOf('createBuzzPost')).toMatchObject({ status: 1, buzzPostContent: 'Have a look.' });
  expect(navigate.mock.calls[0][1]).toMatchObject({
    editBuzzPreReq: { buzzPostId: 31, buzzPost: { buzzPostContent: 'Have a look.' } },
    buzzCreatePreReq: { contextId: 9, buzzPostShareType: 0 },
  });
});

it.each([
  ['leaves no draft behind', { buzzPostId: 31 }, ['GET api/buzz/deleteBuzzPost/31']],
  ['says nothing of a failure', null, []],
])(
  'opens no other screen for a learner who has closed the sheet meanwhile, and %s',
  async (_, reply, sent) => {
    const sheet = await open(22);
    const answer = server.hold('createBuzzPost');
    await choose('share-feed');
    act(() => sheet.current?.close());
    await waitFor(() => expect(screen.queryByTestId('share-feed')).toBeNull());
    await act(() => answer(reply));
    await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
    await waitFor(() =>
      expect(server.lines().filter((line) => line.includes('deleteBuzzPost'))).toEqual(sent),
    );
    expect(navigate).not.toHaveBeenCalled();
    expect(server.showSnackbar).not.toHaveBeenCalled();
  },
);

it('sends a message to a chat, and keeps its text when that fails', async () => {
  forwardMessage.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(undefined);
  await open(22);
  const openEditor = async () => {
    await choose('share-chat');
    return screen.findByTestId<HTMLTextAreaElement>('share-chat-text');
  };
  const send = (field: HTMLElement, text: string) => {
    fireEvent.change(field, { target: { value: text } });
    fireEvent.click(screen.getByTestId('share-chat-next'));
  };
  send(await openEditor(), 'Read this.');
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  const field = await openEditor();
  expect(field.value).toBe('Read this.');
  send(field, '');
  await waitFor(() => expect(screen.queryByTestId('share-outside')).toBeNull());
  const sent = forwardMessage.mock.calls.map(([{ currentMessageParams }]) => currentMessageParams);
  expect(sent.map(({ text }) => text)).toEqual(['Read this.', 'Have a look.']);
  expect(sent[1].metaData.contextId).toBe(9);
});

it('keeps what was written for a chat until it is sent: people may come back from choosing whom to send it to', async () => {
  forwardMessage.mockResolvedValue(undefined);
  const sheet = await open(22);
  const writeAnew = async () => {
    await waitFor(() => expect(screen.queryByTestId('share-chat-text')).toBeNull());
    act(() => sheet.current?.open());
    await screen.findByTestId('share-outside');
    await choose('share-chat');
    return screen.findByTestId<HTMLTextAreaElement>('share-chat-text');
  };
  fireEvent.change(await writeAnew(), { target: { value: 'Read this.' } });
  fireEvent.click(screen.getByTestId('share-chat-next'));
  await waitFor(() => expect(screen.queryByTestId('share-outside')).toBeNull());
  expect((await writeAnew()).value).toBe('Read this.');

  fireEvent.click(screen.getByTestId('share-chat-next'));
  await waitFor(() => expect(screen.queryByTestId('share-outside')).toBeNull());
  act(() => forwardMessage.mock.lastCall![0].onSent());
  expect((await writeAnew()).value).toBe('Have a look.');
});
