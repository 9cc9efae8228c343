import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it } from 'vitest';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { type ActivityInfoHandle, ActivityInfoModal } from './ActivityInfoModal';

it('runs `onDone` only after the button was pressed, and only once', async () => {
  const calls: string[] = [];
  const note = createRef<ActivityInfoHandle>();
  const log = (name: string) => () => void calls.push(name);
  render(
    <ActivityInfoModal
      ref={note}
      title="Note"
      message="Read all of it."
      button="Got it"
      onOpen={log('open')}
      onClose={log('close')}
    />,
  );
  act(() => note.current!.open(log('done')));
  fireEvent.click(await screen.findByTestId('activity-info-done'));
  await waitFor(() => expect(screen.queryByText('Note')).toBeNull());
  act(() => note.current!.open());
  act(() => note.current!.close());
  expect(calls).toEqual(['open', 'done', 'close', 'open', 'close']);
});

it('waits while another screen is in front', async () => {
  const note = createRef<ActivityInfoHandle>();
  let isInFront = false;
  let tell = () => {};
  const navigation = fakeNavigation({
    isFocused: () => isInFront,
    addListener: (_: string, notify: () => void) => {
      tell = notify;
      return () => {};
    },
  });
  render(
    <NavigationContext value={navigation as any}>
      <ActivityInfoModal
        ref={note}
        title="Note"
        message="Read all of it."
        button="Got it"
        onOpen={() => {}}
      />
    </NavigationContext>,
  );
  act(() => note.current!.open());
  expect(screen.queryByText('Note')).toBeNull();
  isInFront = true;
  act(() => tell());
  expect(await screen.findByText('Note')).toBeTruthy();
});
