import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import type { PhotoViewProps } from '../../media/viewers/PhotoView';
import { files } from '../../platform/files';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { OrientationHelper, type OrientationListener } from '../../ui/OrientationHelper';
import { AppSharePreviewView } from '../AppSharePreviewView';
import { downloadAttachment } from './attachmentFiles';
import { ChatAttachmentView } from './ChatAttachmentView';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { MessageAttachment } from './MessageAttachment';
import { toRows } from './messageRows';
import { runningUploads, sendAttachment } from './sendAttachment';

const server = fakeServer();
const photo = vi.hoisted(() => ({ props: {} as PhotoViewProps, mounts: 0 }));
vi.mock('../../media/viewers/PhotoView', async () => {
  const { useEffect } = await import('react');
  return {
    PhotoView: (props: PhotoViewProps) => {
      photo.props = props;
      useEffect(() => void photo.mounts++, []);
      return null;
    },
  };
});
beforeEach(() => {
  photo.mounts = 0;
});

const navigation = fakeNavigation({ navigate: vi.fn(), goBack: vi.fn(), setParams: vi.fn() });
const screenOf = (params: any) => (
  <ChatAttachmentView navigation={navigation} route={{ key: 'a', name: 'ChatAttachmentView', params }} />
);

it('tapping a picture hides the header; turning the device does too, and resets the picture', () => {
  let turn: OrientationListener = () => {};
  vi.spyOn(OrientationHelper, 'addOrientationListener').mockImplementation((listener) => {
    turn = listener;
  });
  const params = { messageItem: { type: 'image', imageUrl: 'https://x.example/a.png' } };
  navigation.setParams.mockImplementation((changed) => rerender(screenOf(Object.assign(params, changed))));
  const { rerender } = render(screenOf(params));
  act(() => photo.props.onTap?.());
  act(() => turn('LANDSCAPE'));
  act(() => turn('PORTRAIT'));
  expect(navigation.setParams.mock.calls.flat()).toEqual([
    { hideHeader: true },
    { hideHeader: false },
    { hideHeader: true },
  ]);
  expect(photo.mounts).toBe(3);
});

it('says that a picture could not be loaded, and can try again', () => {
  render(screenOf({ messageItem: { type: 'image', imageUrl: 'https://x.example/a.png' } }));
  expect(screen.getByRole('progressbar')).toBeTruthy();
  act(() => photo.props.onError?.());
  expect(screen.queryByRole('progressbar')).toBeNull();
  fireEvent.click(screen.getByText('Try again'));
  act(() => photo.props.onLoadEnd?.());
  expect(screen.queryByRole('progressbar')).toBeNull();
  expect(photo.mounts).toBe(2);
});

it.each([
  {
    props: { actionContext: 1, contextId: 42, viewSource: 'buzz', screenParams: { clientSkillId: 7 } },
    opened: [
      'ArtifactView',
      { artifact: { moduleId: 42, name: 'Valves' }, viewSource: 'buzz', clientSkillId: 7 },
    ],
  },
  {
    props: { actionContext: 2, contextId: '9' },
    opened: [expect.any(String), { moduleData: { moduleId: '9' }, isFromNotification: true }],
  },
  { props: { actionContext: 2 }, opened: undefined },
  { props: { contextId: 9 }, opened: undefined },
])('a shared item with $props opens $opened', ({ props, opened }) => {
  navigation.navigate.mockClear();
  render(<AppSharePreviewView title="Valves" navigation={navigation} {...props} />);
  fireEvent.click(screen.getByText('Valves'));
  expect(navigation.navigate.mock.calls[0]?.slice(0, 2)).toEqual(opened);
});

it('downloads a member’s file without the session, as its address may delete something', async () => {
  signInWith({}, { dbPointer: 'acme' });
  AppHelper.storeUserToken('token');
  server.answer('', 'photo');
  const place = { conversationId: 'conv_team_1', messageKey: 'm' };
  await downloadAttachment(place, 'https://api.test/api/team/deleteTeam/3', () => {});
  expect(server.lines()).toEqual(['GET api/team/deleteTeam/3']);
  expect(server.sent[0].headers).not.toHaveProperty('Access-Token');
});

it('says that a member’s photo could not be downloaded', async () => {
  signInWith({}, { dbPointer: 'acme' });
  server.refuse('photos/');
  const record = {
    sentBy: 9,
    sentOn: 1,
    messageId: 'm',
    type: 'image',
    imageUrl: 'https://x.test/photos/a.jpg',
  };
  const [message] = toRows({ m: record }, [], 'conv_team_2');
  const nothing = () => {};
  render(
    <MessageAttachment
      message={message}
      upload={null}
      uploadProgress={-1}
      isSilent
      onPlay={nothing}
      onOpen={nothing}
      onLongPress={nothing}
    />,
  );
  fireEvent.click(screen.getByTestId('chat-download'));
  await vi.waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(await screen.findByTestId('chat-download')).toBeTruthy();
});

it('a file that was being sent at a logout no longer counts as on its way', async () => {
  signInWith({}, { userId: 101, dbPointer: 'acme' });
  AppHelper.storeUserToken('token');
  vi.spyOn(files, 'info').mockResolvedValue({ size: 1 } as any);
  vi.spyOn(files, 'copy').mockReturnValue(new Promise(() => {}));
  vi.spyOn(ChatConnectionHelper, 'sendChatMessage').mockReturnValue({ record: { key: 'm' } } as any);
  void sendAttachment({
    path: '/photos/a.jpg',
    conversation: { itemId: 112, isTeam: true, name: 'Harbour' },
    onProgressChange: () => {},
  });
  await vi.waitFor(() => expect(runningUploads.get()).toHaveLength(1));
  AppHelper.forgetUserToken();
  expect(runningUploads.get()).toEqual([]);
});
