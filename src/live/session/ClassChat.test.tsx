import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ClassChat } from './ClassChat';
import { emptyClass } from './classState';

afterEach(() => void vi.useRealTimers());

it('keeps the unsent text of each chat when the chats close', async () => {
  vi.useFakeTimers();
  signInWith({});
  const people = ['sofia', 'tom'].map((userName) => ({
    userName,
    displayName: userName,
    socketId: userName,
  }));
  const [sofia, tom] = people;
  const chat = (isOpen: boolean, partner: typeof sofia | null = null) => (
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <ClassChat
        state={emptyClass}
        {...{ isOpen, partner }}
        setOpen={vi.fn()}
        setPartner={vi.fn()}
        roomIdOf={({ userName }) => userName}
        onChatMessageSend={vi.fn()}
        onPrivateMessageSend={vi.fn()}
      />
    </SafeAreaInsetsContext>
  );
  const { rerender } = render(chat(false));
  const show = async (...place: Parameters<typeof chat>) => {
    rerender(chat(...place));
    await act(() => vi.advanceTimersByTimeAsync(2000));
  };
  const field = () => screen.getByTestId<HTMLTextAreaElement>('class-chat-text');
  const write = (value: string) => fireEvent.change(field(), { target: { value } });

  await show(true);
  write('Why does');
  await show(false);
  await show(false, sofia);
  write('Can we');
  await show(false);
  await show(false, tom);
  expect(field().value).toBe('');
  await show(false);
  await show(false, sofia);
  expect(field().value).toBe('Can we');
  await show(false);
  await show(true);
  expect(field().value).toBe('Why does');
  fireEvent.click(screen.getByTestId('class-chat-send'));
  await show(false);
  await show(true);
  expect(field().value).toBe('');
});
