import { render } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { Video, type VideoHandle } from './video';

it('gives an iPhone’s whole screen to a film until the app pauses it', () => {
  const handle = createRef<VideoHandle>();
  const onPlayingChange = vi.fn();
  const show = (isPaused: boolean) => (
    <Video ref={handle} source={{ uri: 'a.mp4' }} isPaused={isPaused} onPlayingChange={onPlayingChange} />
  );
  const { container, rerender } = render(show(false));
  const film: HTMLElement = container.querySelector('video')!;
  const webkitExitFullscreen = vi.fn(() => film.dispatchEvent(new Event('webkitendfullscreen')));
  Object.assign(film, {
    requestFullscreen: undefined,
    webkitExitFullscreen,
    webkitSupportsFullscreen: true,
    webkitEnterFullscreen: () => film.dispatchEvent(new Event('webkitbeginfullscreen')),
  });
  handle.current?.enterFullscreen();
  // With the system's own button, which can start it again.
  film.dispatchEvent(new Event('pause'));
  expect(onPlayingChange).not.toHaveBeenCalledWith(false);
  rerender(show(true));
  expect(webkitExitFullscreen).toHaveBeenCalledOnce();
  expect(onPlayingChange).toHaveBeenLastCalledWith(false);
});
