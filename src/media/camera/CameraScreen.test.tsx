import { act, render, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { afterInteractions } from '../../ui/interactions';
import { CameraScreen } from './CameraScreen';

it.each([
  ['closes the camera', null],
  ['waits for the end of a film', 3],
])('a followed notification %s', async (_, seconds) => {
  const onClose = vi.fn();
  const openNext = vi.fn();
  const { unmount } = render(
    <CameraScreen isVideo seconds={seconds} isReady onShutter={() => {}} onClose={onClose}>
      {null}
    </CameraScreen>,
  );
  act(() => AppEvents.fire('screen:makeRoom'));
  afterInteractions(openNext);
  // A box takes 250 ms to close.
  await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  const count = seconds === null ? 1 : 0;
  expect([onClose, openNext].map(({ mock }) => mock.calls.length)).toEqual([count, count]);
  unmount();
  await waitFor(() => expect(openNext).toHaveBeenCalledOnce());
});
