import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { CreateMessageView } from './CreateMessageView';

it('a refused message returns to its field, before newer text, even after the chat was closed', async () => {
  signInWith({});
  let refuse = (_: boolean) => {};
  const stored = new Promise<boolean>((resolve) => {
    refuse = resolve;
  });
  vi.spyOn(ChatConnectionHelper, 'sendChatMessage').mockReturnValue({ record: {} as any, stored });
  const open = () => {
    const view = render(
      <CreateMessageView
        conversationDetails={{ itemId: 112, isTeam: true, name: 'Harbour' }}
        conversationId="conv_team_112"
        onProgressChange={() => {}}
      />,
    );
    return { ...view, field: screen.getByTestId<HTMLTextAreaElement>('chat-text') };
  };
  const { field, unmount } = open();
  fireEvent.change(field, { target: { value: 'See you at six' } });
  fireEvent.click(screen.getByTestId('chat-send'));
  expect(field.value).toBe('');
  fireEvent.change(field, { target: { value: 'or seven' } });
  unmount();
  await act(async () => refuse(false));
  expect(open().field.value).toBe('See you at six\nor seven');
});
