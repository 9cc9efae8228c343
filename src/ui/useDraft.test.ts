import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { session } from '../core/session/session';
import { restoreDraft, stopAskingAbout, useDraft } from './useDraft';

const isReloadAsked = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
const open = (place: string, isAsked = true) => renderHook(() => useDraft(place, isAsked));

it('asks before a reload loses a text whose screen is closed, until it is sent or its writer signs out', () => {
  signInWith({}, { userId: 7 });
  session.storeUserToken('token');
  const form = open('form', false);
  act(() => form.result.current.write('{}'));
  expect(isReloadAsked()).toBe(false);

  const chat = open('chat');
  act(() => chat.result.current.write('Hello'));
  chat.unmount();
  expect(isReloadAsked()).toBe(true);

  const again = open('chat');
  act(() => {
    again.result.current.write('');
    again.unmount();
  });
  expect(isReloadAsked()).toBe(false);

  restoreDraft('chat', 'Hello');
  expect(isReloadAsked()).toBe(true);
  session.forgetUserToken();
  expect(isReloadAsked()).toBe(false);
});

it('does not ask about a text whose chat is gone, unless the chat opens again', () => {
  restoreDraft('team', 'Hello');
  stopAskingAbout('team');
  expect(isReloadAsked()).toBe(false);
  const chat = open('team');
  expect(isReloadAsked()).toBe(true);
  act(() => chat.result.current.write(''));
  expect(isReloadAsked()).toBe(false);
});
