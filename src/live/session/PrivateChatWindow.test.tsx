import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { ClassChatInput } from './ClassChatInput';
import type { ChatRecord } from './classState';
import { PrivateChatWindow } from './PrivateChatWindow';

afterEach(() => void vi.useRealTimers());

it('tells screen readers who has written what, and keeps the focus in the field after sending', () => {
  signInWith({});
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  const chatMessages: ChatRecord[] = [
    { messageId: '1', displayName: 'Tom', message: 'Can you hear me?', time: 1, otherUserMessage: true },
    { messageId: '2', displayName: 'Mila', message: 'Now I can.', time: 2 },
  ];
  const sendMessage = vi.fn();
  render(
    <PrivateChatWindow
      title="Tom"
      {...{ chatMessages, sendMessage }}
      draft={{ current: '' }}
      close={vi.fn()}
    />,
  );
  expect(screen.getByTestId('class-private-chat').textContent).toBe('Tom:Can you hear me?Mila:Now I can.');

  const field = screen.getByTestId('class-chat-text');
  fireEvent.change(field, { target: { value: 'Thanks' } });
  screen.getByTestId('class-chat-send').focus();
  fireEvent.click(screen.getByTestId('class-chat-send'));
  expect(sendMessage).toHaveBeenCalledWith('Thanks');
  expect(document.activeElement).toBe(field);
});

it('sends the last word as iPhones correct it when the field loses the focus, and leaves the field empty', () => {
  vi.useFakeTimers();
  signInWith({});
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  const send = vi.fn();
  render(<ClassChatInput draft={{ current: '' }} onSend={send} />);
  const field = screen.getByTestId<HTMLTextAreaElement>('class-chat-text');
  const write = (value: string) => fireEvent.change(field, { target: { value } });
  field.addEventListener('blur', () => write('I see the rotor'), { once: true });
  field.focus();
  write('I see the rotpr');
  fireEvent.click(screen.getByTestId('class-chat-send'));
  act(() => void vi.runAllTimers());
  expect(send.mock.calls).toEqual([['I see the rotor']]);
  expect(field.value).toBe('');
});

it('Enter sends nothing once the instructor has blocked the chat', () => {
  signInWith({});
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  const send = vi.fn();
  const input = (isDisabled: boolean) => (
    <ClassChatInput draft={{ current: 'Wait' }} onSend={send} isDisabled={isDisabled} />
  );
  const { rerender } = render(input(true));
  const pressEnter = () => fireEvent.keyDown(screen.getByTestId('class-chat-text'), { key: 'Enter' });
  pressEnter();
  expect(send).not.toHaveBeenCalled();
  rerender(input(false));
  pressEnter();
  expect(send).toHaveBeenCalledWith('Wait');
});
