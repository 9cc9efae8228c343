import { render } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { Video, type VideoHandle } from './video';

it('keeps a video in an iPhone’s full screen until the app pauses it', () => {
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
  // The user pauses with the system's own button, which can also resume.
  film.dispatchEvent(new Event('pause'));
  expect(onPlayingChange).not.toHaveBeenCalledWith(false);
  rerender(show(true));
  expect(webkitExitFullscreen).toHaveBeenCalledOnce();
  expect(onPlayingChange).toHaveBeenLastCalledWith(false);
});
