import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { fakeStack } from '../../../../test/fakeStack';
import { AppEvents } from '../../../core/events/AppEvents';
import { session } from '../../../core/session/session';
import { CachedSkillHelper } from '../../../models/CachedSkillHelper';
import { CorpUser } from '../../../models/user/CorpUser';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import { queryClient } from '../../../ui/lists/queryClient';
import { CreateBuzzView } from './CreateBuzzView';
import type { EditorParams } from './loadEditor';

const server = fakeServer();
let stack = fakeStack('HomeView', 'CreateBuzzView');
let userId = 7;
const refreshFeed = vi.fn();
AppEvents.bind('refreshFeed', refreshFeed);
const onDeleted = vi.fn();
/** Presses the header's close button. */
const close = () => act(() => stack.navigation.setParams.mock.lastCall![0].onClose());
const skills = [{ skillId: 4, name: 'Sea', programId: 2, programName: 'Offshore' }];

const open = (params: EditorParams) =>
  render(
    <CreateBuzzView
      navigation={stack.navigation}
      route={{
        key: 'editor',
        name: 'CreateBuzzView',
        params: { ...params, buzzCreatePreReq: { onDeleted, ...params.buzzCreatePreReq } },
      }}
    />,
  );
const publish = async () => {
  fireEvent.click(screen.getByTestId('post-publish'));
  fireEvent.click(await screen.findByTestId('post-proceed'));
};
const inSea = { buzzCreatePreReq: { buzzPostShareType: 3 } };
const shared = '{"contextId":9}';
const toShare = {
  editBuzzPreReq: {
    buzzPostId: 31,
    buzzPost: { buzzPostId: 31, status: 1, buzzPostContent: 'Have a look.' },
  },
  buzzCreatePreReq: { buzzPostMetaData: shared },
};
const deletions = () => server.lines().filter((line) => line.includes('deleteBuzzPost'));
const settled = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));
const entry = (postAt: number) => ({
  buzzPostId: '31',
  userSkillRoleInfo: { permissions: [{ permissionId: 22, permissionMetaData: JSON.stringify({ postAt }) }] },
});

beforeEach(() => {
  stack = fakeStack('HomeView', 'CreateBuzzView');
  for (const spy of [refreshFeed, onDeleted]) spy.mockReset();
  queryClient.clear();
  CachedSkillHelper.clearCache();
  // Another author for each test: unfinished posts are kept for their author.
  userId += 1;
  session.setAppUser(new CorpUser({ userId, firstName: 'Mila', lastName: 'Andersen' }) as any);
  server.answer('getSkillsForLearner', skills);
  server.answer('getMyTeamNames', []);
  server.answer('generateBuzzPostEntry/0/2/1', entry(1));
});

it('keeps a post that could not be published, for another try', async () => {
  open(inSea);
  fireEvent.change(await screen.findByTestId('post-text'), { target: { value: 'Storm <script>ahead' } });
  await publish();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(screen.getByTestId<HTMLTextAreaElement>('post-text').value).toBe('Storm <script>ahead');
  expect(stack.open()).toHaveLength(2);

  server.answer('saveBuzzPost', { buzzPostId: 31 });
  const proceed = screen.getByTestId('post-proceed');
  await waitFor(() => expect(proceed.getAttribute('aria-disabled')).not.toBe('true'));
  fireEvent.click(proceed);
  await waitFor(() => expect(stack.open()).toHaveLength(1));
  expect(refreshFeed).toHaveBeenCalledTimes(1);
  expect(server.bodyOf('saveBuzzPost')).toMatchObject({
    buzzPostId: 31,
    status: 2,
    buzzPostContent: 'Storm  ahead',
    buzzPostShareType: 3,
    buzzPostContextType: 1,
    buzzPostContextId: 4,
  });
});

it('publishes no insults, and no post without an audience', async () => {
  open({});
  fireEvent.change(await screen.findByTestId('post-text'), { target: { value: 'Hello' } });
  fireEvent.click(screen.getByTestId('post-publish'));
  expect(server.showSnackbar.mock.calls[0][0].text).toContain('who to share');
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  fireEvent.change(screen.getByTestId('post-text'), { target: { value: 'You asshole' } });
  close();
  act(() => alert.mock.lastCall![0].onPositive!());
  expect(alert.mock.lastCall![0].message).toContain('hurt others');
  expect(server.bodyOf('saveBuzzPost')).toBeUndefined();
  alert.mockRestore();
});

it('asks for another audience when the author has left the team that a draft was for', async () => {
  const buzzPost = { buzzPostId: 31, buzzPostContent: 'Hello', buzzPostShareType: 4, buzzPostContextId: 9 };
  open({ editBuzzPreReq: { buzzPostId: 31, buzzPost } });
  fireEvent.click(await screen.findByTestId('post-publish'));
  expect(server.showSnackbar.mock.calls[0][0].text).toContain('who to share');
});

it('keeps the team of a draft when the server refuses to list the author’s teams', async () => {
  server.answer('getMyTeamNames', { status: false });
  const buzzPost = { buzzPostId: 31, buzzPostShareType: 4, buzzPostContextId: 9, contextName: 'Divers' };
  open({ editBuzzPreReq: { buzzPostId: 31, buzzPost } });
  expect((await screen.findByTestId('post-target')).textContent).toContain('Divers');
});

it('offers no program to somebody who may only write to a skill', async () => {
  server.answer('generateBuzzPostEntry/0/2/1', entry(3));
  open({ buzzCreatePreReq: { buzzPostShareType: 1 } });
  await screen.findByTestId('post-share-type');
  expect(screen.queryByTestId('post-target')).toBeNull();
});

it('keeps an unfinished post when its screen is closed by something else, until it is published', async () => {
  const { unmount } = open(inSea);
  fireEvent.change(await screen.findByTestId('post-text'), { target: { value: 'Half a thought' } });
  unmount();
  queryClient.clear();
  const again = open(inSea);
  const field = await screen.findByTestId<HTMLTextAreaElement>('post-text');
  expect(field.value).toBe('Half a thought');
  // The post still has its first entry on the server.
  expect(server.lines().filter((line) => line.includes('generateBuzzPostEntry'))).toHaveLength(1);

  stack.navigation.push('NotificationView');
  server.answer('saveBuzzPost', { buzzPostId: 31 });
  await publish();
  await waitFor(() => expect(stack.open()).toEqual(['HomeView', 'NotificationView']));
  expect(server.bodyOf('saveBuzzPost')).toMatchObject({ buzzPostId: 31, buzzPostContextId: 4 });
  again.unmount();
  queryClient.clear();
  open(inSea);
  expect((await screen.findByTestId<HTMLTextAreaElement>('post-text')).value).toBe('');
});

it('begins a new post after one that was published though its reply got lost', async () => {
  const { unmount } = open(inSea);
  fireEvent.change(await screen.findByTestId('post-text'), { target: { value: 'Storm ahead' } });
  await publish();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  unmount();
  queryClient.clear();
  server.answer('getBuzzPostDetails/31', {
    buzzPost: { buzzPostId: 31, status: 2, buzzPostContent: 'Storm ahead' },
  });
  server.answer('generateBuzzPostEntry/0/2/1', { ...entry(1), buzzPostId: '32' });
  open(inSea);
  const field = await screen.findByTestId<HTMLTextAreaElement>('post-text');
  expect(field.value).toBe('');
  fireEvent.change(field, { target: { value: 'All clear' } });
  server.answer('saveBuzzPost', { buzzPostId: 32 });
  await publish();
  await waitFor(() => expect(stack.open()).toHaveLength(1));
  expect(server.bodyOf('saveBuzzPost')).toMatchObject({ buzzPostId: 32, buzzPostContent: 'All clear' });
});

it.each([504, 500])('never replaces a draft that was published after a lost reply: %i', async (status) => {
  const { unmount } = open(inSea);
  fireEvent.change(await screen.findByTestId('post-text'), { target: { value: 'Storm' } });
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  close();
  act(() => alert.mock.lastCall![0].onPositive!());
  alert.mockRestore();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  unmount();
  queryClient.clear();
  const buzzPost = { buzzPostId: 31, status: 2, buzzPostContent: 'Storm at noon' };
  server.refuse('getBuzzPostDetails/31', status);
  open(inSea);
  const retry = await screen.findByRole('button', { name: /try again|retry/i });
  server.answer('getBuzzPostDetails/31', { buzzPost });
  server.answer('generateBuzzPostEntry/0/2/1', { ...entry(1), buzzPostId: '32' });
  fireEvent.click(retry);
  fireEvent.change(await screen.findByTestId('post-text'), { target: { value: 'All clear' } });
  server.answer('saveBuzzPost', { buzzPostId: 32 });
  await publish();
  await waitFor(() => expect(stack.open()).toHaveLength(1));
  expect(server.bodyOf('saveBuzzPost')).toMatchObject({ buzzPostId: 32, buzzPostContent: 'All clear' });
});

it('continues an unfinished post even if the server answers with a fault that its entry is gone', async () => {
  const { unmount } = open(inSea);
  fireEvent.change(await screen.findByTestId('post-text'), { target: { value: 'Storm' } });
  unmount();
  queryClient.clear();
  server.refuse('getBuzzPostDetails/31', 500, { errorCode: 1 });
  open(inSea);
  expect((await screen.findByTestId<HTMLTextAreaElement>('post-text')).value).toBe('Storm');
});

it('keeps what was written in a draft after its last text was saved though the reply got lost', async () => {
  const openDraft = (buzzPostContent: string) => {
    queryClient.clear();
    const buzzPost = { buzzPostId: 31, buzzPostContent, buzzPostShareType: 3, buzzPostContextId: 4 };
    return open({ editBuzzPreReq: { buzzPostId: 31, buzzPost } });
  };
  const { unmount } = openDraft('Storm');
  const field = await screen.findByTestId('post-text');
  fireEvent.change(field, { target: { value: 'Storm ahead' } });
  await publish();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  fireEvent.change(field, { target: { value: 'Storm ahead, stay in' } });
  unmount();
  openDraft('Storm ahead');
  const again = await screen.findByTestId<HTMLTextAreaElement>('post-text');
  expect(again.value).toBe('Storm ahead, stay in');
});

it('keeps an unfinished draft, unless another device has saved a newer text', async () => {
  const openDraft = async (buzzPostContent: string) => {
    queryClient.clear();
    const { unmount } = open({
      editBuzzPreReq: { buzzPostId: 31, buzzPost: { buzzPostId: 31, buzzPostContent } },
    });
    return { unmount, field: await screen.findByTestId<HTMLTextAreaElement>('post-text') };
  };
  const first = await openDraft('Storm');
  fireEvent.change(first.field, { target: { value: 'Storm ahead' } });
  first.unmount();
  const second = await openDraft('Storm');
  expect(second.field.value).toBe('Storm ahead');
  second.unmount();
  const third = await openDraft('Calm by now');
  expect(third.field.value).toBe('Calm by now');
  third.unmount();

  // The feed may still have the old text.
  const buzzPost = { buzzPostId: 31, buzzPostContent: 'Sunny' };
  server.answer('getBuzzPostDetails/31/', { buzzPost });
  const fourth = await openDraft('Calm by now');
  expect(fourth.field.value).toBe('Sunny');
  fireEvent.change(fourth.field, { target: { value: 'Sunny again' } });
  fourth.unmount();
  server.refuse('getBuzzPostDetails/31/');
  for (const inFeed of ['Calm by now', 'Sunny']) {
    const again = await openDraft(inFeed);
    expect(again.field.value).toBe('Sunny again');
    again.unmount();
  }
  server.answer('getBuzzPostDetails/31/', { buzzPost });
  expect((await openDraft('Calm by now')).field.value).toBe('Sunny again');
});

it('shows a saved draft while the server still sends its old text, but not instead of a newer one', async () => {
  const buzzPost = { buzzPostId: 31, buzzPostContent: 'Storm' };
  server.answer('getBuzzPostDetails/31/', () => ({ buzzPost }));
  server.answer('saveBuzzPost', { buzzPostId: 31 });
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  const openDraft = () => {
    cleanup();
    queryClient.clear();
    open({ editBuzzPreReq: { buzzPostId: 31, buzzPost: { ...buzzPost } } });
    return screen.findByTestId<HTMLTextAreaElement>('post-text');
  };
  for (const [index, value] of ['Calm', 'Sunny', 'Storm', 'Calm'].entries()) {
    fireEvent.change(await openDraft(), { target: { value } });
    close();
    act(() => alert.mock.lastCall![0].onPositive!());
    await waitFor(() => expect(refreshFeed).toHaveBeenCalledTimes(index + 1));
  }
  expect((await openDraft()).value).toBe('Calm');
  buzzPost.buzzPostContent = 'From elsewhere';
  expect((await openDraft()).value).toBe('From elsewhere');
  alert.mockRestore();
});

it('offers a draft all audiences that its author may write to, not only those of the draft’s own skill or team', async () => {
  const { userSkillRoleInfo } = entry(3);
  server.answer('getBuzzPostDetails/31/', { buzzPost: { buzzPostId: 31 }, userSkillRoleInfo });
  const forget = server.refuse('getSkillsForLearner');
  open({ editBuzzPreReq: { buzzPostId: 31, buzzPost: { buzzPostId: 31 } } });
  const retry = await screen.findByRole('button', { name: /try again|retry/i });
  forget();
  fireEvent.click(retry);
  fireEvent.click(await screen.findByTestId('post-share-type'));
  await screen.findByText('term_conditional_program');
});

it('can be closed before it has loaded, and then deletes the post’s entry on the server', async () => {
  const answer = server.hold('generateBuzzPostEntry');
  open({});
  close();
  expect(stack.open()).toHaveLength(1);
  server.answer('deleteBuzzPost/31', true);
  await answer({ buzzPostId: 31 });
  await waitFor(() => expect(server.lines()).toContain('GET api/buzz/deleteBuzzPost/31'));
});

it.each([
  ['deletes what was to be shared', {}, 1],
  ['deletes it also from a server that keeps no text', { buzzPostContent: null, attachments: null }, 1],
  ['keeps what was shared already', { status: 2 }, 0],
  ['keeps what its author has written', { buzzPostContent: 'Storm' }, 0],
  ['keeps its author’s files', { attachments: [{ attachmentId: 5, fileUrl: 'storm.jpg' }] }, 0],
  ['keeps a draft of the feed', {}, 0, ''],
])('closed before it has loaded, %s', async (_, stored, count, buzzPostMetaData = shared) => {
  const { editBuzzPreReq } = toShare;
  server.hold('getBuzzPostTypes');
  server.answer('getBuzzPostDetails/31/', { buzzPost: { ...editBuzzPreReq.buzzPost, ...stored } });
  server.answer('deleteBuzzPost/31', true);
  open({ editBuzzPreReq, buzzCreatePreReq: { buzzPostMetaData } });
  close();
  await settled();
  await waitFor(() => expect(deletions()).toHaveLength(count));
  expect(stack.open()).toHaveLength(1);
});

it('closed before it has loaded, keeps a shared draft with a text that the server doesn’t show yet', async () => {
  // The server still sends the proposed text, even after another one was saved.
  server.answer('getBuzzPostDetails/31/', { buzzPost: toShare.editBuzzPreReq.buzzPost });
  server.answer('saveBuzzPost', { buzzPostId: 31 });
  const openAnew = () => {
    queryClient.clear();
    stack = fakeStack('HomeView', 'CreateBuzzView');
    return open(toShare);
  };
  const closeEarly = async () => {
    server.hold('getBuzzPostTypes');
    const { unmount } = openAnew();
    close();
    await settled();
    expect(deletions()).toHaveLength(0);
    unmount();
    server.answer('getBuzzPostTypes', []);
  };
  const { unmount } = openAnew();
  fireEvent.change(await screen.findByTestId('post-text'), { target: { value: 'Storm' } });
  unmount();
  await closeEarly();

  const again = openAnew();
  await screen.findByTestId('post-text');
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  close();
  act(() => alert.mock.lastCall![0].onPositive!());
  await waitFor(() => expect(stack.open()).toHaveLength(1));
  alert.mockRestore();
  again.unmount();
  await closeEarly();
});

it('saves what is written after a browser’s Forward has opened a deleted draft again', async () => {
  server.answer('getBuzzPostDetails/31/', { buzzPost: toShare.editBuzzPreReq.buzzPost });
  server.answer('deleteBuzzPost/31', true);
  server.hold('getBuzzPostTypes');
  const { unmount } = open(toShare);
  close();
  await waitFor(() => expect(deletions()).toHaveLength(1));
  unmount();

  server.refuse('getBuzzPostDetails/31/');
  server.answer('getBuzzPostTypes', []);
  server.answer('generateBuzzPostEntry/0/2/1', { ...entry(1), buzzPostId: '32' });
  server.answer('saveBuzzPost', { buzzPostId: 32 });
  queryClient.clear();
  stack = fakeStack('HomeView', 'CreateBuzzView');
  open(toShare);
  await screen.findByTestId('post-text');
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  close();
  act(() => alert.mock.lastCall![0].onPositive!());
  await waitFor(() => expect(stack.open()).toHaveLength(1));
  alert.mockRestore();
  expect(server.bodyOf('saveBuzzPost')).toMatchObject({ buzzPostId: 32, buzzPostContent: 'Have a look.' });
});

it('deletes a shared draft only once, although the server still shows it when its editor is closed again', async () => {
  server.answer('getBuzzPostDetails/31/', { buzzPost: toShare.editBuzzPreReq.buzzPost });
  server.answer('deleteBuzzPost/31', true);
  server.hold('getBuzzPostTypes');
  server.hold('generateBuzzPostEntry');
  for (let time = 0; time < 2; time++) {
    stack = fakeStack('HomeView', 'CreateBuzzView');
    const { unmount } = open(toShare);
    close();
    await settled();
    await waitFor(() => expect(deletions()).toHaveLength(1));
    unmount();
  }
});

it('keeps a shared draft that is open again before its early closing has deleted it', async () => {
  const answer = server.hold('getBuzzPostDetails/31/');
  open(toShare);
  close();
  stack.navigation.push('CreateBuzzView', toShare);
  await answer({ buzzPost: toShare.editBuzzPreReq.buzzPost });
  await settled();
  expect(deletions()).toHaveLength(0);
});

it.each([
  ['is deleted', () => server.answer('deleteBuzzPost/31', true), 1, 1],
  ['is kept by the server', () => server.answer('deleteBuzzPost/31', false), 0, 0],
  ['cannot be reached', () => server.refuse('deleteBuzzPost/31'), 1, 0],
])('closes an empty draft that %s', async (_, prepare, timesBack, timesDeleted) => {
  prepare();
  open({ editBuzzPreReq: { buzzPostId: 31, buzzPost: { buzzPostId: 31 } } });
  await screen.findByTestId('post-text');
  close();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  await waitFor(() => expect(stack.open()).toHaveLength(2 - timesBack));
  expect(onDeleted).toHaveBeenCalledTimes(timesDeleted);
});

it.each([
  ['doesn’t wait long for a silent server to delete a new post', {}, 1],
  [
    'waits until a draft of the feed is deleted',
    { editBuzzPreReq: { buzzPostId: 31, buzzPost: { buzzPostId: 31 } } },
    2,
  ],
])('%s', async (_, params, screens) => {
  const answer = server.hold('deleteBuzzPost/31');
  open(params);
  await screen.findByTestId('post-text');
  vi.useFakeTimers();
  close();
  await act(() => vi.advanceTimersByTimeAsync(2900));
  expect(stack.open()).toHaveLength(2);
  await act(() => vi.advanceTimersByTimeAsync(200));
  expect(stack.open()).toHaveLength(screens);
  vi.useRealTimers();
  await act(() => answer(true));
  await waitFor(() => expect(stack.open()).toHaveLength(1));
  await settled();
  // By now, the author may have published another post: "Nothing was posted" would be wrong.
  expect(server.showSnackbar).toHaveBeenCalledTimes(screens - 1);
});

it('neither deletes nor unpublishes a draft that was published on another device', async () => {
  open({ editBuzzPreReq: { buzzPostId: 31, buzzPost: { buzzPostId: 31, buzzPostContent: 'Storm' } } });
  const field = await screen.findByTestId<HTMLTextAreaElement>('post-text');
  server.answer('getBuzzPostDetails/31/', { buzzPost: { buzzPostId: 31, status: 2 } });
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  close();
  act(() => alert.mock.lastCall![0].onPositive!());
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(server.showSnackbar.mock.calls[0][0].text).toContain('has been published');
  expect(field.value).toBe('Storm');

  close();
  act(() => alert.mock.lastCall![0].onNeutral!());
  await waitFor(() => expect(stack.open()).toHaveLength(1));
  expect(refreshFeed).toHaveBeenCalledTimes(1);
  expect(server.lines().join()).not.toMatch(/saveBuzzPost|deleteBuzzPost/);
  alert.mockRestore();
});

it('publishes an unchanged draft, even if its first reply got lost, but not over one that is out already', async () => {
  const buzzPost = { buzzPostId: 31, buzzPostContent: 'Storm', buzzPostShareType: 3, buzzPostContextId: 4 };
  const proceed = async (failures: number) => {
    const button = screen.getByTestId('post-proceed');
    await waitFor(() => expect(button.getAttribute('aria-disabled')).not.toBe('true'));
    fireEvent.click(button);
    await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(failures));
  };
  const sent = () => server.lines().filter((line) => line.includes('saveBuzzPost'));
  server.answer('getBuzzPostDetails/31/', { buzzPost });
  open({ editBuzzPreReq: { buzzPostId: 31, buzzPost } });
  await screen.findByTestId('post-text');
  const isOut = { buzzPost: { ...buzzPost, status: 2, buzzPostContent: 'Calm' } };
  const putBack = server.answer('getBuzzPostDetails/31/', isOut);
  await publish();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(server.showSnackbar.mock.calls[0][0].text).toContain('has been published');
  expect(sent()).toHaveLength(0);

  putBack();
  await proceed(2);
  expect(sent()).toHaveLength(1);
  server.answer('getBuzzPostDetails/31/', isOut);
  server.answer('saveBuzzPost', { buzzPostId: 31 });
  await proceed(2);
  await waitFor(() => expect(stack.open()).toHaveLength(1));
  expect(sent()).toHaveLength(2);
});

it.each([
  ['is closed, and not sent: another device may have saved it since', true, 1],
  ['stays open when the server has it no more', false, 2],
])('an unchanged draft %s', async (_, isStored, screens) => {
  const buzzPost = { buzzPostId: 31, buzzPostContent: 'Storm' };
  if (isStored) server.answer('getBuzzPostDetails/31/', { buzzPost });
  open({ editBuzzPreReq: { buzzPostId: 31, buzzPost } });
  const field = await screen.findByTestId<HTMLTextAreaElement>('post-text');
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  close();
  await act(async () => alert.mock.lastCall![0].onPositive!());
  await waitFor(() =>
    expect([refreshFeed, server.showSnackbar].flatMap((spy) => spy.mock.calls)).toHaveLength(1),
  );
  expect(stack.open()).toHaveLength(screens);
  expect(server.lines().some((line) => line.includes('saveBuzzPost'))).toBe(!isStored);
  expect(field.value).toBe('Storm');
  alert.mockRestore();
});

it('creates only one entry on the server, even if other data has to be loaded again', async () => {
  const forget = server.refuse('getSkillsForLearner');
  open(inSea);
  const retry = await screen.findByRole('button', { name: /try again|retry/i });
  forget();
  fireEvent.click(retry);
  await screen.findByTestId('post-text');
  expect(server.lines().filter((line) => line.includes('generateBuzzPostEntry'))).toHaveLength(1);
});
