import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { CameraPreviewProps } from '../../platform/camera';
import { permissions } from '../../platform/permissions';
import { Camera } from './Camera';
import { hasCamera } from './hasCamera';

vi.mock('./hasCamera', () => ({ hasCamera: vi.fn(async () => false) }));
vi.mock('../../platform/camera', () => ({
  CameraPreview: ({ facing, onError }: CameraPreviewProps) => (
    <button type="button" onClick={() => onError?.({ message: 'No such camera' })}>
      {facing}
    </button>
  ),
}));

it('tells the user and its owner that the device has no camera', async () => {
  const onMissing = vi.fn();
  render(<Camera onMissing={onMissing} />);
  expect(await screen.findByText(/find a camera/)).toBeTruthy();
  expect(onMissing).toHaveBeenCalledTimes(1);
});

it('turns back to the only camera within the same preview: on Android, the end of another would stop it', async () => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(true);
  vi.spyOn(permissions, 'request').mockResolvedValue('granted');
  vi.mocked(hasCamera).mockResolvedValue(true);
  const { rerender } = render(<Camera type="back" />);
  const preview = await screen.findByText('back');
  rerender(<Camera type="front" />);
  fireEvent.click(screen.getByText('front'));
  expect(screen.getByText('back')).toBe(preview);
});
