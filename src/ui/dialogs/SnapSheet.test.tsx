import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { AppText } from '../AppText';
import { BottomSheetHeader } from './BottomSheetHeader';
import { nearestSnapPoint } from './nearestSnapPoint';
import { SnapSheet, type SnapSheetHandle } from './SnapSheet';

it.each([
  { height: 420, speed: 0, index: 0 },
  { height: 700, speed: 0, index: 1 },
  { height: 150, speed: 0, index: -1 },
  { height: 420, speed: -1, index: 1 },
  { height: 780, speed: 1, index: 0 },
  { height: 390, speed: 1, index: -1 },
  { height: 800, speed: -1, index: 1 },
])(
  'a sheet released at height $height with speed $speed rests at index $index',
  ({ height, speed, index }) => {
    expect(nearestSnapPoint([400, 800], height, speed)).toBe(index);
  },
);

it('is shown while presented, changes its height, and calls onDismiss once', async () => {
  const sheet = createRef<SnapSheetHandle>();
  const onChange = vi.fn();
  const onDismiss = vi.fn();
  const handle = <BottomSheetHeader toggleSnapPoint={() => sheet.current?.snapToIndex(1)} />;
  render(
    <SnapSheet ref={sheet} snapPoints={['50%', '100%']} {...{ handle, onChange, onDismiss }}>
      <AppText>Questions</AppText>
    </SnapSheet>,
  );
  expect(screen.queryByText('Questions')).toBeNull();
  act(() => sheet.current?.present());
  expect(screen.getByText('Questions')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Resize' }));
  fireEvent.click(screen.getByRole('button', { name: 'Resize' }));
  expect(onChange.mock.calls).toEqual([[1]]);
  act(() => sheet.current?.dismiss());
  act(() => sheet.current?.close());
  await waitFor(() => expect(screen.queryByText('Questions')).toBeNull());
  expect(onDismiss).toHaveBeenCalledOnce();
});
