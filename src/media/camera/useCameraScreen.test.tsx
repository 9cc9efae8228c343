import { act, renderHook } from '@testing-library/react';
import type { ReactElement } from 'react';
import { expect, it } from 'vitest';
import type { OwnCameraProps } from './CameraScreen';
import { useCameraScreen } from './useCameraScreen';

it('keeps the camera open when the photo of a closed one is late', async () => {
  const { result } = renderHook(() => useCameraScreen(() => null));
  const open = () => act(() => ({ taken: result.current.open({}) }));
  const screen = () => (result.current.view as ReactElement<OwnCameraProps> | null)?.props;
  const photo = { uri: 'file:///photo.jpg' };

  const first = await open();
  const closed = screen()!;
  act(() => closed.onEnd(null));
  expect(await first.taken).toBeNull();
  const second = await open();
  act(() => closed.onEnd(photo));
  act(() => closed.onError(new Error('Camera closed')));
  expect(screen()).toBeDefined();
  act(() => screen()?.onEnd(photo));
  expect(screen()).toBeUndefined();
  expect(await second.taken).toEqual([photo]);
});
