import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ChatRowItem } from './ChatRowItem';
import { UploadStatus } from './chatTypes';

it.each([
  [UploadStatus.FAILED, 0],
  [UploadStatus.UPLOADING, 0],
  [UploadStatus.UPLOADED, 1],
])('marks the user’s own voice note in upload state %i as sent: %i', (uploadStatus, count) => {
  signInWith({}, { userId: 1 });
  const conversationId = 'conv_private_1_2';
  const lastMessage = {
    sentBy: 1,
    conversationId,
    sentOn: 1,
    messageId: 'a',
    type: 'audio',
    status: 'S',
    uploadStatus,
  };
  const place = { conversationId, itemId: 2, isTeam: false, isHighlighted: false, isPinned: false };
  const nothing = () => {};
  render(
    <ChatRowItem
      chat={{ ...place, name: 'Two', lastMessage }}
      userList={[]}
      openChat={nothing}
      onPin={nothing}
    />,
  );
  expect(screen.queryAllByRole('img', { name: 'Sent' })).toHaveLength(count);
});
